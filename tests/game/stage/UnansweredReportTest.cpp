/*
 * Fights battles to their end while the server spoils the answers to their reports, and checks
 * that the player learns the reason and gets back to where he began. A table describes the kinds
 * of battle by how each begins and how its screen is recognised, and one loop runs through them in
 * a single game. Each round therefore has to leave the scene empty for the next.
 */
#include "battle/BattleBase.h"
#include "core/language/LangManager.h"
#include "engine/TestDisplay.h"
#include "game/TestGame.h"
#include "game/VainRestart.h"
#include "game/arena/ArenaMgr.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/boss/BossGame.h"
#include "game/stage/UserBattleMgr.h"
#include "localserver/arena/ArenaOffer.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

constexpr auto attack = "AttackAction.attack";

BaseScene& scene() { return gSceneMgr->getScene(); }
// Screens are kept in two ways, opened with openView or openViewEx, and this finds them in either.
template <class Screen>
bool isOpen() {
    return scene().getView<Screen>() || scene().getViewEx<Screen>();
}

/// A battle against the game or a player, with the screen from which it begins.
struct Kind {
    const char* name;
    std::function<void(TestGame&)> begin;
    bool (*isBack)();
};

void tapAll(TestGame& game, std::initializer_list<const char*> parts) {
    for (const char* part : parts) {
        game.tap(part);
        game.pass(1.5s);
    }
    // Agrees to whatever is asked on the way, until the battle runs or no question is left. It may
    // end without a battle, so callers have to wait for one or check.
    while (!gBattleMgr->runningBattle() && game.has("btn1")) {  // a place is free
        game.tap("btn1");
        game.pass(1s);
    }
}

void challenge(TestGame& game, ArenaMgr& arena) {
    constexpr int rank = 60, rest = 600;
    // Time passes first, so that an earlier challenge does not stand in the way when the table is
    // run a second time. The attack then starts without the arena's screen, which has to be opened
    // by the way back.
    game.clock.pass(rest);
    offerArenaPlaces(game.server, {rank});
    arena.Attack(rank, {});
}

// Every entry has to work twice in one game, as the test runs through the table once for a failing
// server and once for a refusal.
const Kind kinds[] = {
    {"campaign",
     [](TestGame& game) {
         scene().openViewEx(StageDetail{"BR1_1"});
         game.pass(1s);
         tapAll(game, {"btnBattle", "btnChallenge"});
     },
     isOpen<DungeonMap>},
    {"tower",
     [](TestGame& game) {
         game.server.with([](localserver::World& world) {  // a battle without a report takes an attempt
             world.accounts.begin()->second.state["more"]["tower"]["today"].set("rev_num", -1);
         });
         tapAll(game, {"DUNGEON"});
         if (game.has("DG1.btnEnter")) tapAll(game, {"DG1.btnEnter"});  // else the run goes on
         tapAll(game, {"btnFight", "btnChallenge"});
     },
     [] { return isOpen<DungeonEntry>() || isOpen<DungeonMain>(); }},
    {"expedition",
     [](TestGame& game) {
         scene().openViewEx(AncientEpMap{});
         game.pass(1.5s);
         tapAll(game, {"stage5", "btnChallenge"});
     },
     isOpen<AncientEpMap>},
    {"arena", [](TestGame& game) { challenge(game, *gArenaMgr); }, isOpen<ArenaMain>},
    {"arena of all servers", [](TestGame& game) { challenge(game, *gCrossArenaMgr); },
     isOpen<CrossArenaMain>},
};

struct UnansweredReport : testing::Test {
    void waitFor(const std::function<bool()>& isThere) {
        // At most 300 steps of 0.1 seconds, so half a minute of the game's time. The condition is
        // asked once more afterwards, and the error then carries the tree of the screen to show
        // where it got stuck.
        for (int tries = 0; tries < 300 && !isThere(); ++tries) game.pass(0.1s);
        if (!isThere()) throw std::runtime_error("waited in vain:\n" + game.tree());
    }
    void fight(const Kind& kind) {
        kind.begin(game);
        waitFor([] { return gBattleMgr->runningBattle(); });
        // Plays the battle out without waiting for its frames, and the report goes out after it.
        gBattleMgr->runningBattle()->runToEnd();
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(UnansweredReport, EveryBattleLeadsBackToWhereItBegan) {
    game.login("veteran");
    // An answer that cannot be read, three times over, ends differently from the troubles below:
    // the game asks for a restart, so the player has to log in again before the table is run.
    game.server.upset(attack, {.refusal = "unread", .garbled = true}, 3);
    fight(kinds[0]);
    waitFor([&] { return game.has("restartPrompt"); });
    game.restart();
    game.login("veteran");
    const auto expectWayBack = [&](const localserver::Trouble& trouble, const char* reason) {
        for (const Kind& kind : kinds) {
            SCOPED_TRACE(kind.name);
            // A refusal with status 200 is an answer and is needed once. A failure is kept up for
            // three requests, so that further attempts fail as well.
            game.server.upset(attack, trouble, trouble.status == 200 ? 1 : 3);
            fight(kind);
            // The reason has to be read as soon as it appears, before the wait for the screen lets
            // more time pass.
            waitFor([&] { return game.has("prompt"); });
            EXPECT_EQ(game.text("prompt"), _T(reason).text);
            waitFor([&] { return kind.isBack(); });
            game.pass(1s);
            // Both sorts of screens are closed, or the next battle would begin on top of them and
            // find its own screen open without having been led back.
            scene().closeAllOpenView();
            scene().closeAllViewEx();
            game.pass(0.5s);
        }
    };
    expectWayBack({.status = 500}, "err_code_12");
    expectWayBack({.refusal = "err_code_2"}, "err_code_2");
}

/// The server fights him, and the client only watches.
TEST_F(UnansweredReport, TheGuildsBossCanBeChallengedAgain) {
    restartInVain(game, attack);
    game.login("veteran");
    joinGuild(game);
    summonBoss(game);
    scene().openView(GuildBossActivity{});
    game.pass(1.5s);
    game.server.upset(attack, {.refusal = "unread", .garbled = true}, 3);
    // The report is asked for at the start here, so with the answers spoilt no battle comes to
    // run.
    tapAll(game, {"btnBattle", "btnChallenge"});
    EXPECT_FALSE(gBattleMgr->runningBattle());
    // The screen with this button must still be open, as the way to it is not taken again. The
    // three spoilt answers are used up, and the same tap now leads to a battle.
    tapAll(game, {"btnChallenge"});
    waitFor([] { return gBattleMgr->runningBattle(); });
}
