/*
 * Plays the lord's fashions against a test server without opening a screen. Purchases,
 * strengthening and saves go through the dress object or its proxy, game time passes so that the
 * answers arrive, and then the lord's record, the bag and the worn outfit are compared. The second
 * test starts from a prepared server state and checks which pieces the client leaves out in
 * another edition.
 */
#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "game/lord/LordGame.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "net/ProxyManager.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

/// Weapon, clothes and wings.
std::vector<int> outfit() {
    const auto worn = _GPHC<HLordFashionCommand>()->getLordFashion();
    return {worn->weapon, worn->fashion, worn->wing};
}

}  // namespace

TEST(LordDress, BothScreensFillOneRecordAndThreePiecesCompleteASuit) {
    LordGame game;
    LordDress& dress = gLordMgr->fashion;
    int completed = 0;
    dress.college_suit_fashion.connect(game.scope, [&] { ++completed; });
    game.give("FS4", 900);
    game.give("FS2", 50);
    _GPHP<HLordFashionProxy>()->buyMassage({"1203"});
    game.wait();
    EXPECT_EQ(lordInfo()["fashionNum"].whole(), 2);
    EXPECT_THAT(dress.getHasAndUnlockSuit(), ElementsAre(1, 2));

    dress.buyLordFashion(1103);
    dress.intensifyFashion(1003);
    game.wait();
    EXPECT_EQ(completed, 1);
    EXPECT_EQ(lordInfo()["suitNum"].whole(), 1);
    EXPECT_THAT(outfit(), ElementsAre(1103, 1003, 1201)) << "bought and worn";
    EXPECT_EQ(inBag("FS4"), 50);
    EXPECT_EQ(inBag("FS2"), 10);
    EXPECT_EQ(dress.getAllAttrByFashion().t_wisdom, 130 + 5 + 40 + 80)
        << "the clothes, their level, the weapon, the suit";
    EXPECT_THAT(dress.getHasAndUnlockSuit(), ElementsAre(1, 2, 3));

    // A save replaces the whole outfit: the list names wings alone, so the weapon falls from 1103
    // back to 1101 and the clothes to 1001.
    dress.setLordFashion({1203});
    dress.setFashionDressOnOnlyChangeLocal(1004, true);
    game.wait();
    EXPECT_THAT(outfit(), ElementsAre(1101, 1001, 1203)) << "he doesn't own the second choice";
    EXPECT_EQ(lordInfo()["dressWing"].whole(), 1203);

    const auto end = double(changeTimeToSec("2017-01-05 00:00:00"));
    // The last second still counts: suit 6 is listed at exactly this time and gone one second
    // later.
    gServerClock->resetServerTime(end);
    EXPECT_THAT(dress.getHasAndUnlockSuit(), ElementsAre(1, 2, 3, 6));
    gServerClock->resetServerTime(end + 1);
    EXPECT_THAT(dress.getHasAndUnlockSuit(), ElementsAre(1, 2, 3));
}

TEST(LordDress, ASwitchedOffSuitStaysAwayAfterALordView) {
    LordGame game("guest", {.edition = "Russia", .system = "android"});
    game.onServer([](Data state) {
        state["lord"]["dress"]["8"].set("1007", Data::map({{"strength", 2}}));
        state["lord"]["dress"]["8"].set("1999", Data::map({{"strength", 0}}));
        state["lord"]["dressOn"].set("8", "1007");
    });
    game.loginAgain();
    // The request at the end of the first pass is what the second pass checks, so a fresh lord
    // record must not bring 1007 back.
    for (const char* when : {"after the login", "after the lord view"}) {
        EXPECT_THAT(outfit(), ElementsAre(1101, 1001, 1201)) << when;
        EXPECT_FALSE(gLordMgr->fashion.bolHaveLordFashion(1007)) << when;
        EXPECT_EQ(gLordMgr->fashion.getFashionNum(), 1) << when << ": the robe 1003, but no unknown piece";
        gLordMgr->updateLordInfo();
        game.wait();
    }
}
