/*
 * Checks the session's registered modules: a message finds its receiver before any login, and the
 * modules outside the tests have distinct rows from 1 to 47.
 */
#include "core/messages/PushNoticeMessages.h"
#include "core/messages/Questions.h"
#include "core/player/Modules.h"
#include "game/TestGame.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

TEST(Session, ItsModulesObeyBeforeAnybodyHasLoggedIn) {
    TestGame game;
    EXPECT_TRUE(tell(CancelAllNotices{}));
}

TEST(Session, ModulesHaveRowsOfTheirOwnAndOnlyTheAgreedOnesHoldUpTheLogin) {
    constexpr int lastRow = 47;
    const std::set<int> atLogin{1,  2,  3,  5,  6,  8,  9,  10, 13, 14, 15,
                                16, 17, 18, 22, 26, 27, 28, 33, 34, 36, 37};
    std::set<int> rows;
    for (const auto& [name, module] : Modules::all()) {
        if (module.path.starts_with("tests.")) continue;
        SCOPED_TRACE(name);
        EXPECT_THAT(module.row, testing::AllOf(testing::Ge(1), testing::Le(lastRow)));
        EXPECT_TRUE(rows.insert(module.row).second);
        // Compared in both directions: a module that holds up the login without being listed
        // fails, and so does a listed one that does not.
        EXPECT_EQ(module.atLogin == AtLogin::Yes, atLogin.contains(module.row));
    }
}
