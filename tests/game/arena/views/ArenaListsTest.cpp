/*
 * Drives the ranking, the battle log, the formation views and the cross-server reward through a
 * TestGame: taps and drags go in, and the expectations read the screen, the managers and the
 * requests that the local server received. The fixture logs in and asks for the arena once, so a
 * test only has to open its own view. A manager call for data comes before the view that shows it,
 * with a short pass between them for the answer.
 */
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/formation/FormationMgr.h"
#include "game/formation/views/HeroDrag.h"
#include "game/items/UserItemMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "localserver/arena/ArenaOffer.h"

#include <gtest/gtest.h>

namespace {

constexpr auto ranks = "AttackArenaAction.arenaRank", preInfo = "AttackAction.attackPreInfo";

/// The screens around the arenas, without those from which they open.
class ArenaLists : public testing::Test {
protected:
    ArenaLists() {
        game.login("marshal");
        gArenaMgr->openArenaView({}, /*noOpen=*/true);
        game.pass(0.3s);
    }
    static BaseScene& scene() { return gSceneMgr->getScene(); }
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(0.7s);
    }
    void look(const char* state) { expectSoundScreen(game, state); }
    // Polls in steps of 0.1 s, at most 200 of them, so a battle that never starts fails after 20 s
    // of game time instead of hanging. The fatal assertion needs a function that returns void.
    void waitForBattle() {
        for (int tries = 0; tries < 200 && !gBattleMgr->runningBattle(); ++tries) game.pass(0.1s);
        ASSERT_TRUE(gBattleMgr->runningBattle());
    }

    // Declared before the game, so it is set up first and torn down last.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(ArenaLists, TheRankingGrowsByPagesAndCountsAdmirationsInTheirRow) {
    gArenaMgr->openRankList();
    game.pass(0.3s);
    scene().openView(ArenaRank{});
    game.pass(1s);
    look("ranking");
    EXPECT_FALSE(game.has("rank20.btnInspect")) << "a robot has no profile";
    // Copied before the tap, because the row and the item count are compared with their values
    // from before.
    const int admired = gArenaMgr->ranking().rank.at(1).gain_admired;
    const double prizes = gItemMgr->getItemById("PW1");
    tap("rank1.btnAdmire");
    game.pass(6s);
    EXPECT_EQ(game.text("rank1.admired"), text::of("Admired: ", admired + 1));
    EXPECT_EQ(gItemMgr->getItemById("PW1"), prizes + 1);
    EXPECT_FALSE(gArenaMgr->bolAdmiredTimes()) << "the dot goes out";

    // Each pull may or may not reach the end of the list, so it goes on until the second ranking
    // request arrives, but for no more than eight pulls.
    for (int pull = 0; pull < 8 && game.server.received(ranks).size() < 2; ++pull) {
        game.drag("ranks.list", {0, 330}, 0.5s);
        game.pass(1s);
    }
    EXPECT_EQ(game.server.received(ranks).back()["page"].whole(), 2);
    EXPECT_TRUE(game.has("rank22")) << "the list goes on with the new page";
    look("ranking2");

    tap("btnRewards");
    look("rewards");
    EXPECT_TRUE(game.has("band101.own")) << "the player's band is in view";
}

TEST_F(ArenaLists, ABattleOfTheBestIsReadAndWatched) {
    gArenaMgr->OpenArenaLog();
    game.pass(0.5s);
    scene().openView(ArenaBattles{});
    game.pass(1s);
    EXPECT_FALSE(game.has("btnReplay"));
    tap("word_three");
    look("logs");
    tap("btnReplay");
    waitForBattle();
    EXPECT_EQ(game.server.received("AttackAction.playBack").back()["type"].whole(), 3);
}

TEST_F(ArenaLists, AChangedFormationGoesWithTheChallengeAndStaysTheArenas) {
    // The challenge further down names rank 60, so that place has to be on offer first.
    offerArenaPlaces(game.server, {60});
    scene().openViewEx(FormationArena{});
    game.pass(1s);
    moveHero(game, "head_H1", game.box("place5").centre());
    tap("btnReturn");
    EXPECT_TRUE(game.has("btn1")) << "a change isn't dropped unasked";
    tap("btn1");
    game.pass(1s);
    EXPECT_EQ(game.server.received("AttackAction.setFormation").back()["form"].whole(), 200);

    scene().openViewEx(FormationArenaPre{{.rank = 60, .sword = 1e6}});
    game.pass(1s);
    look("challenge");
    moveHero(game, "head_H2", game.box("place1").centre());
    tap("btnChallenge");
    if (game.has("btn1")) tap("btn1");  // heroes stand by
    waitForBattle();
    const Data sent = game.server.received(preInfo).back();
    EXPECT_EQ(sent["rank"].whole(), 60);
    EXPECT_TRUE(sent["form_json"]);
    // The store is asked under the arena's type for the same form 200 that was saved above; it
    // holds two heroes after both moves.
    const FormationStore* store = gFormationMgr->findStore(FORMATION_PROXY_TYPE::ARENA);
    EXPECT_EQ(store->orderOf(200).size(), 2u);
}

TEST_F(ArenaLists, TheRewardOfTheCrossServerArenaIsCollectedOnce) {
    // The server's state is changed before the cross-server arena is asked for, so the client's
    // first answer already carries the open reward.
    game.server.with([](localserver::World& world) {
        Data part = localserver::mapAt(world.accounts.begin()->second.state["more"], "crossArena");
        part.set("reward_fn", 1);
        part.set("settled", 20);
    });
    gCrossArenaMgr->openCrossArenaView({}, /*noOpen=*/true);
    game.pass(0.3s);
    const double scrolls = gItemMgr->getItemById("CALL_REEL1");
    scene().openView(CrossArenaGetReward{});
    game.pass(1s);
    look("getReward");
    tap("btnReceive");
    EXPECT_GT(gItemMgr->getItemById("CALL_REEL1"), scrolls);
    EXPECT_FALSE(gCrossArenaMgr->info().reward_fn || scene().getView<CrossArenaGetReward>());
}
