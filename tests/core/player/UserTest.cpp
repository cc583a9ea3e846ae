/*
 * Checks the player's object as the holder of modules, of records from the server and of
 * currencies. Modules are made when first asked for, by name or by type, and kept until forgotten.
 * Records are refilled in place, so that whoever holds one sees the new values.
 */
#include "core/player/User.h"

#include "base/LoggedErrors.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class CountingMgr : public ModuleBase {
public:
    void init() override {
        // Counted before the throw, so that a failed start counts as well.
        ++made;
        throw std::runtime_error("half built");
    }
    static inline int made = 0;
};
// The row ties the type to two names: the short one finds the module, the long one forgets it.
const ModuleRow<CountingMgr> row{900, "countingMgr", "tests.CountingMgr"};

class UserTest : public testing::Test {
protected:
    UserTest() { services_.make<User>(); }

    Services services_;
    Scope scope_;
    LoggedErrors errors_;
};

}  // namespace

TEST_F(UserTest, MakesAModuleOnceAndAgainAfterItWasForgotten) {
    // The counter is static and would carry over into a repeated run.
    CountingMgr::made = 0;
    ModuleBase* module = gUser->getModule("countingMgr");
    EXPECT_EQ(module, &gUser->getModule<CountingMgr>());
    EXPECT_EQ(CountingMgr::made, 1);
    EXPECT_THAT(errors_.take(), ElementsAre("CountingMgr: half built")) << "and it stands all the same";

    gUser->forgetModule("tests.CountingMgr");
    gUser->getModule("countingMgr");
    EXPECT_EQ(CountingMgr::made, 2);
    // Drops the error of the second start, so that the last check sees only its own.
    errors_.take();

    EXPECT_EQ(gUser->getModule("mailMgr2"), nullptr);
    EXPECT_THAT(errors_.take(), ElementsAre("nothing is called \"mailMgr2\""));
}

TEST_F(UserTest, ANewRecordFillsTheOneThatScreensAreBoundTo) {
    gUser->updateModuleData("clientData", Data::map({{"old", 1}, {"task", "a"}}));
    // Taken before the update, yet it must show "b" afterwards and have lost "old".
    const Data shown = gUser->getModuleData("clientData");
    gUser->updateModuleData("clientData", Data::map({{"task", "b"}}));
    EXPECT_EQ(shown, Data::map({{"task", "b"}}));
}

TEST_F(UserTest, CountsCurrencies) {
    gUser->updateItem(Data::map({{"D", 5}}));  // before the login nothing is there to write to
    EXPECT_EQ(gUser->getItem("D"), 0);

    gUser->updateModuleData("actorInfo",
                            Data::map({{"user_info", Data::map({{"score", Data::map({{"D", "500"}})}})}}));
    const Data score = gUser->getUserInfo()["score"];
    int changes = 0;
    score.bindUpdate(scope_, [&](const auto&, const Data&) { ++changes; });
    // D was "500" as text and equals 500, so only W reports a change.
    gUser->updateItem(Data::map({{"D", 500}, {"W", "12"}}));
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(gUser->getItem("W"), 12);

    gUser->setItem("X", 3);  // the player has no such thing
    // Unlike updateItem with W above, setItem adds no new key.
    EXPECT_FALSE(score.has("X"));
    EXPECT_TRUE(gUser->checkItem("D", 500));
    EXPECT_FALSE(gUser->checkItem("D", 501));
}
