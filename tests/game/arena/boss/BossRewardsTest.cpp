/*
 * Follows the boss rewards from the player's taps to what the test server receives and stores:
 * chests handed out in the guild, mails after a fight, the live ranking of harm and the view of a
 * locked formation. Tests about the guild begin with enter, which logs in and gives the player his
 * status there; the others log in alone. Views and answers need game time to arrive, so game.pass
 * stands between a step and its check.
 */
#include "core/language/LangManager.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/arena/boss/BossRewardMessages.h"
#include "game/arena/boss/BossRewardMgr.h"
#include "game/arena/boss/views/WorldBossRankView.h"
#include "game/guild/GuildGame.h"
#include "localserver/arena/BossFight.h"
#include "localserver/state/Goods.h"

#include <gtest/gtest.h>

namespace {

/// The player alone has fought the first boss, and has struck last.
const localserver::Action endFight("Test.endFight", [](localserver::Caller& caller, const Data&) {
    const std::string uid = caller.account->state["uid"].text();
    localserver::BossFight(caller, 1).end(
        Data::map({{"lv", 2}, {"seconds", 60}, {"killer", uid}, {"harm", Data::map({{uid, 5000}})}}));
    return localserver::Answer(Data::map());
});
// The client's side of the action above. The two meet by name, so both strings must stay equal;
// the empty Answer matches the empty map sent back.
struct EndFight {
    static constexpr auto action = "Test.endFight";
    struct Answer {};
};

class BossRewards : public testing::Test {
protected:
    void enter(G_M_Status status) {
        game.login();
        joinGuild(game, status);
    }
    // The second gives a view opened by the tap time to appear before the next part is looked for.
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    void look(const char* state) { expectSoundScreen(game, state); }

    // Declared before the game, so it is built first and destroyed last.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(BossRewards, ThePresidentHandsOutAChestAndTheLogTellsIt) {
    enter(G_M_Status::Leader);
    gBossRewardMgr->openFightLog(2);
    game.pass(1s);
    look("fight");
    EXPECT_EQ(game.text("myRank.value"), "Not ranked");
    tap("btnDistribute");
    look("chests");
    tap("member_u3.btnDistribute");
    tap("box_WBBOX1.icon");
    look("chosen");
    tap("btnOk");
    EXPECT_EQ(game.text("prompt"), _T("WB_tips37").text);
    EXPECT_EQ(game.server.received("WorldBossAction.rewardAllot").back()["uid_w"], "u3");

    // The first chest has used up the choice of a member. A chest alone is not enough for btnOk to
    // send anything, so the count stays at one.
    tap("box_WBBOX1.icon");
    tap("btnOk");
    EXPECT_EQ(game.server.received("WorldBossAction.rewardAllot").size(), 1u) << "nothing was chosen";
    gSceneMgr->getScene().closeAllOpenView();
    gSceneMgr->getScene().openView(WorldBossRewards{2, 3});
    game.pass(1s);
    tap("log");
    look("log");
    EXPECT_TRUE(game.has("line4"));
}

TEST_F(BossRewards, AnOrdinaryMemberHandsOutNothing) {
    enter(G_M_Status::Member);
    gBossRewardMgr->openDistribution(2);
    game.pass(1s);
    EXPECT_TRUE(game.has("member_u3") && !game.has("member_u3.btnDistribute"));
    // Goes past the missing button straight to the manager, which must refuse by itself and not
    // rely on the view.
    gBossRewardMgr->handOut(2, "u3", "WBBOX1");
    game.pass(0.3s);
    EXPECT_EQ(game.text("prompt"), _T("world_boss_not_allowed").text);
}

TEST_F(BossRewards, AFightThatEndsIsTheLastOneAndPaysByMail) {
    enter(G_M_Status::Member);
    gNetwork->request(gBossRewardMgr->scope(), EndFight{});
    game.pass(0.3s);
    gBossRewardMgr->openFightLog(1);
    game.pass(1s);
    EXPECT_EQ(game.text("myRank.value") + " " + game.text("myHarm.value"), "1 5000");
    game.server.with([](localserver::World& world) {
        std::int64_t diamonds = 0;
        // Only mails with this key count, so that other mails in the box cannot change the sum of
        // 220 + 110 = 330.
        for (const Data& mail : world.accounts.begin()->second.state["more"]["mails"]["0"].values())
            if (mail["preview1"]["key"] == "word_WORLDBOSS") diamonds += mail["reward"]["D"].whole();
        EXPECT_EQ(diamonds, (200 + 20) + (100 + 10)) << "for the first rank and the last hit";
    });
}

TEST_F(BossRewards, TheLiveRankingKeepsItsRowsAndSlidesAway) {
    game.login();
    auto& panel = gSceneMgr->getScene().getUILayer().make<WorldBossRankView>();
    panel.setPosition({665, 200});
    panel.setName("live");
    panel.setTitle("WB_tips33");
    panel.setIsPercentHarm(true);
    // The list comes out of order and with a gap at 3, and the player's own guild is given once
    // more in info.
    panel.update({.list = {{2, "Hollow Men", "18"}, {1, "Ravens of the Pass", "61"}, {4, "Silver Tide", "3"}},
                  .info = {1, "Ravens of the Pass", "61"}});
    game.pass(0.1s);
    look("live");
    // Compared by address below: an update has to refill the row and not build a new one.
    const Node* first = &game.part("live.row1");
    panel.update({.list = {{1, "Hollow Men", "50"}, {2, "Ravens of the Pass", "49"}},
                  .info = {2, "Ravens of the Pass", "49"}});
    EXPECT_EQ(&game.part("live.row1"), first);
    // Two texts run together, "No.2" and "49%".
    EXPECT_EQ(game.text("live.own.rank") + game.text("live.own.harm"), "No.249%");

    const float left = game.box("live.title").x;
    // The second tap comes one second after the first and must not turn the panel round. After 2.5
    // seconds in all the title stands 295 further right, and the third tap brings it back.
    game.tap("live.btnSlide");
    game.pass(1s);
    game.tap("live.btnSlide");
    game.pass(1.5s);
    EXPECT_NEAR(game.part("live.title").screenPosition().x, left + 295, 1) << "the second tap did nothing";
    game.tap("live.btnSlide");
    game.pass(2.5s);
    EXPECT_NEAR(game.box("live.title").x, left, 1);
}

TEST_F(BossRewards, ALockedFormationCanOnlyBeLookedAt) {
    game.login();
    gSceneMgr->getScene().openViewEx(WorldBossFormation{.isLocked = true});
    game.pass(1s);
    look("locked");
    EXPECT_TRUE(game.has("tab1") && !game.has("btnSave") && !game.has("heroList"));
    // The locked formation is asked of the server, under type 6.
    EXPECT_EQ(game.server.received("AttackAction.viewFormation").back()["type"].whole(), 6);
}
