/*
 * Plays the guild boss through its screen: inspiring, fighting, summoning, ranking and rewards,
 * for plain members and for leaders. The fixture logs in, joins with a given grade and opens the
 * screen; challenge and fight then lead into a battle and back. Boss state is shared through the
 * local server's guild, so tests write there to stand in for other members. Waiting for a
 * condition takes the place of fixed pauses where loading a scene or a battle has no set length.
 */
#include "battle/BattleBase.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/guild/boss/BossGame.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"
#include "game/stage/UserBattleMgr.h"
#include "localserver/Actions.h"
#include "net/ProxyManager.h"
#include "ui/rewards/RewardMessages.h"

#include <gtest/gtest.h>

namespace {

class GuildBossGame : public testing::Test {
protected:
    void enter(const std::string& account, G_M_Status status) {
        game.login(account);
        joinGuild(game, status);
        openScreen();
    }
    void openScreen() {
        gSceneMgr->getScene().openView(GuildBossActivity{});
        game.pass(1.5s);
    }
    void look(const char* state) { expectSoundScreen(game, state); }
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(0.7s);
    }
    // Lets up to 60 seconds of game time pass, one at a time, and stops as soon as the condition
    // holds. If it never does, it throws with the tree of nodes, so the failure shows what was on
    // the screen.
    template <class Condition>
    void waitFor(Condition isThere) {
        for (int second = 0; second < 60 && !isThere(); ++second) game.pass(1s);
        if (!isThere()) throw std::runtime_error("never there:\n" + game.tree());
    }
    // Returns once a battle is running, so callers may use runningBattle without checking it.
    void challenge() {
        tap("btnBattle");
        tap("btnChallenge");
        if (game.has("btn1")) tap("btn1");  // a hero stands by
        waitFor([] { return gBattleMgr->runningBattle(); });
    }
    /// From the boss's screen through the battle and back to it.
    double fight() {
        challenge();
        gBattleMgr->runningBattle()->runToEnd();
        double damage = 0;
        // Sums what the player's own side has dealt; a team without a recorded output counts as 0.
        // The sum must be taken before the result is confirmed, while the battle still exists.
        for (const auto& team : gBattleMgr->runningBattle()->statistics().sides[0])
            damage += team.output.value_or(0);
        waitFor([&] { return game.has("btnConfirm"); });
        game.pass(2s);
        game.tap("btnConfirm");
        // The scene alone is not enough: the boss's screen must be open again in the city before a
        // caller taps on it.
        waitFor([&] {
            return gSceneMgr->getScene().getSceneId() == SceneId::CityScene && game.has("btnSummon");
        });
        return damage;
    }
    const GuildBossRecord& boss() { return gGuildMgr->boss.state(); }

    // Comes before the game so that it is set up first and taken down last. Pixels are not drawn,
    // as these tests compare layout and texts.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(GuildBossGame, AMemberIsInspiredFightsAndComesBackToHisRewardsAndHisPlace) {
    enter("guest", G_M_Status::Member);
    look("running");
    tap("btnHarmRank");
    EXPECT_EQ(game.text("myRank"), "My rank: Not ranked");
    tap("harmRank.title");
    // Noted before the fight, since the expected health afterwards is this minus the damage
    // counted in the battle.
    const double whole = boss().boss_hp;
    tap("btnInspire");
    EXPECT_EQ(game.text("bonus"), "+5%");

    const double before = gItemMgr->getItemById("SPD2");
    const double damage = fight();
    EXPECT_NEAR(boss().boss_hp, whole - damage, 1);
    game.pass(0.5s);
    EXPECT_TRUE(gSceneMgr->getScene().getView<GainReward>());
    EXPECT_TRUE(gSceneMgr->getScene().getView<GuildMain>()) << "the home stands behind the boss";
    EXPECT_EQ(gItemMgr->getItemById("SPD2"), before + 1);
    game.pass(6s);
    look("recovering");

    tap("btnHarmRank");
    look("ranking");
    EXPECT_EQ(game.text("place1.name"), gUser->getModuleData("lordInfo")["name"].text());
    tap("harmRank.title");
    const double diamonds = gUser->getItem("D");
    // Ends the recovery for 30 diamonds after a confirmation, and the battle button is back at
    // once.
    tap("btnClear");
    tap("btn1");
    EXPECT_TRUE(game.has("btnBattle"));
    EXPECT_EQ(gUser->getItem("D"), diamonds - 30);
}

TEST_F(GuildBossGame, WhoIsPutOutDuringTheBattleStillSeesWhatHeHasWon) {
    enter("guest", G_M_Status::Member);
    challenge();
    // Called on the command directly, so the news arrives in the middle of the battle. The battle
    // is still played to its end and its reward shown, but the boss's screen does not come back.
    _GPHC<HGuildCommand>()->beKicked();
    game.pass(1s);
    tap("btn1");
    gBattleMgr->runningBattle()->runToEnd();
    waitFor([&] { return game.has("btnConfirm"); });
    game.pass(2s);
    tap("btnConfirm");
    waitFor([] { return gSceneMgr->getScene().getSceneId() == SceneId::CityScene; });
    game.pass(0.5s);
    EXPECT_TRUE(gSceneMgr->getScene().getView<GainReward>());
    EXPECT_FALSE(gSceneMgr->getScene().getView<GuildBossActivity>());
}

TEST_F(GuildBossGame, ALeaderSummonsAndTheLastBlowOpensTheNextFloorAndRewardsTheRanks) {
    enter("veteran", G_M_Status::Leader);
    EXPECT_EQ(game.text("noCall"), _T("word_noCall").text);
    tap("btnLayer");
    look("floors");
    tap("layer2");
    EXPECT_EQ(game.text("layer"), "Floor 2");
    EXPECT_EQ(boss().now_level, 1) << "only a summon changes it";
    tap("btnLayer");
    tap("layer3");
    // Choosing a floor has no effect on the boss until this summon is confirmed; then now_level
    // goes from 1 to 3.
    tap("btnSummon");
    tap("btn1");
    EXPECT_EQ(game.text("groupScore"), "500");
    EXPECT_EQ(boss().now_level, 3);
    look("summoned");

    // Another member leaves little of it.
    game.server.with(
        [](localserver::World& world) { world.shared["guilds"]["1"]["boss"].set("boss_hp", 100); });
    // No tap and no request by the test: the open screen has to learn of the changed health by
    // itself.
    game.pass(1.5s);
    EXPECT_EQ(game.text("healthShare"), "1%");
    const double scrolls = gItemMgr->getItemById("CALL_REEL1");
    fight();
    game.pass(8s);
    look("killed");
    EXPECT_FALSE(game.has("health"));
    EXPECT_EQ(gItemMgr->getItemById("CALL_REEL1"), scrolls + 1);
    // Killing the boss of floor 3 opens floor 4.
    EXPECT_EQ(boss().max_level, 4);
    tap("btnOverview");
    look("overview");
}

TEST_F(GuildBossGame, AnotherMembersLastBlowShowsHereAndAMailRewardsThePlace) {
    // The friend joins first and then leaves the device to the guest, which gives the guild a
    // second account that can strike.
    game.login("friend");
    joinGuild(game, G_M_Status::Member);
    game.restart();
    enter("guest", G_M_Status::Member);
    const std::string own = *ask(LordUid{});
    const auto strike = [&](bool isOwn) {
        game.server.with([&](localserver::World& world) {
            for (auto& [token, account] : world.accounts) {
                // Skips an account when its being the player's own differs from what is wanted.
                // With true just his account strikes; with false all the others do and his does
                // not.
                if ((account.state["uid"] == own) != isOwn) continue;
                // The callback drops what the action would send through it, so the action runs on
                // the server without a connection for the striking account.
                localserver::Caller caller{world, getServerTime(), &account,
                                           [](const std::string&, const Data&) {}};
                const auto* attack = localserver::findAction("AttackAction.attack");
                EXPECT_EQ(attack->handler(caller, Data::map({{"pk_type", 6}})).msg, "success");
            }
        });
        game.pass(1.5s);
    };
    // His own blow comes first, as it earns him the place in the ranking that the mail rewards
    // after the other's last blow.
    strike(true);
    game.server.with(
        [](localserver::World& world) { world.shared["guilds"]["1"]["boss"].set("boss_hp", 100); });
    const int unread = gRedTips->mail.systemNums.get();
    strike(false);
    EXPECT_FALSE(game.has("health"));
    EXPECT_EQ(gRedTips->mail.systemNums.get(), unread + 1);

    // A plain member may pay for another summon, too.
    const double diamonds = gUser->getItem("D");
    tap("btnAddSummon");
    look("buying");
    tap("btn1");
    EXPECT_EQ(gUser->getItem("D"), diamonds - 100);
    EXPECT_TRUE(game.has("health")) << "the president has called it";

    gSceneMgr->getScene().removeView<GuildBossActivity>();
    game.pass(1s);
    tap("MAIL");
    tap("systemBtn");
    tap("mail_w2");
    look("letter");
    const double scrolls = gItemMgr->getItemById("EXPH2");
    tap("btnReceive");
    game.pass(3s);
    EXPECT_GT(gItemMgr->getItemById("EXPH2"), scrolls);
}

TEST_F(GuildBossGame, WhoeverLosesHisGuildLosesItsScreens) {
    enter("guest", G_M_Status::Member);
    tap("btnOverview");
    // The server must have forgotten him before the push arrives, because the screen is opened
    // once more below and has to be refused then.
    game.server.with(
        [](localserver::World& world) { world.shared["guilds"]["1"]["members"].set(*ask(LordUid{}), {}); });
    game.server.push("Ack_Be_Kicked_Guild", {});
    game.pass(1s);
    EXPECT_FALSE(game.has("btnSummon") || game.has("floor1"));
    openScreen();
    EXPECT_FALSE(game.has("btnSummon")) << "an empty frame, and the server's reason";
}
