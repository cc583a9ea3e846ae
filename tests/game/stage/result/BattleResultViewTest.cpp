/*
 * Plays battles to their end, or opens a result made by hand, and then taps through the result,
 * its analysis and the ways out of them. The battles are run at once by the battle manager, while
 * the screens take game time to build up, so the tests wait for a part to appear before they tap
 * it. Several tests check where a button leads, which depends on how the player came to the
 * screen.
 */
#include "battle/BattleBase.h"
#include "core/DebugSwitches.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/campaign/CampaignBattleMessages.h"
#include "game/guide/GuideMessages.h"
#include "game/guild/boss/BossGame.h"
#include "game/lord/LordMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "game/stage/result/HeroGains.h"
#include "game/stage/result/ResultMessages.h"
#include "localserver/arena/ArenaOffer.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/tips/QVIconTips.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using enum battle::BATTLE_TYPE;

class BattleResultViewTest : public testing::Test {
protected:
    BattleResultViewTest() {
        game.login();
        // The fixture's two opponents hold these places: 60 is beaten, and 1 wins.
        offerArenaPlaces(game.server, {1, 60});
    }

    static SceneId scene() { return gSceneMgr->getScene().getSceneId(); }
    // Tries for up to 10 s of game time. On failure only this helper ends; the test that called it
    // goes on.
    void waitFor(const std::function<bool()>& isThere) {
        for (int tries = 0; tries < 100 && !isThere(); ++tries) game.pass(0.1s);
        ASSERT_TRUE(isThere());
    }
    /// Runs the battle that is about to begin to its end, and waits until this part can be tapped.
    void watchUntil(const char* part) {
        // The manager has no battle until the server has answered, so there is nothing to run
        // before that. The last second lets the screen settle after the part has appeared.
        waitFor([] { return gBattleMgr->runningBattle() != nullptr; });
        gBattleMgr->runningBattle()->runToEnd();
        waitFor([&] { return game.has(part); });
        game.pass(1s);
    }
    void fight(const char* opponent) {
        gBattleMgr->startBattleToServer({.battle_type = PVP_ARENA, .b_id = opponent});
        watchUntil("btnConfirm");
    }
    static void open(BattleResultScreen result) { gSceneMgr->getScene().openView(std::move(result)); }

    static constexpr const char *weakest = "60", *strongest = "1";
    TestDisplay display{1136, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    Scope others;
};

TEST_F(BattleResultViewTest, AWinLeadsToTheAnalysisTheReplayAndBackToTheCity) {
    fight(weakest);
    EXPECT_TRUE(game.has("star3.star") && game.has("item_ASC"));
    expectSoundScreen(game);

    game.tap("btnAnalysis");
    game.pass(1s);
    expectSoundScreen(game);
    EXPECT_EQ(game.text("enemyName"), "Gruff");
    game.tap("enemy1.icon");
    game.pass(0.5s);
    expectSoundScreen(game);
    // The tip lies over the analysis and is closed first, so that the next tap reaches the button
    // below.
    gTips->close();
    game.tap("btnClose");
    // Here the analysis was opened from the result, so closing it uncovers the result, where the
    // replay can be started.
    EXPECT_FALSE(game.has("enemyName"));

    game.tap("btnPlayBack");
    watchUntil("btnConfirm");
    EXPECT_TRUE(gBattleMgr->getLastBattleReplayInfo().is_replay);

    int leavings = 0;
    gQuestions->obey<SetReturnCityFlag>(others, [&](const auto&) { ++leavings; });
    // The handler is copied out of the button, so it can be called a second time even if the first
    // call has closed the screen. Two quick confirmations must leave only once.
    const auto confirm = gControls->getControlById("btn_battle_confirm")->onClickFunc;
    confirm();
    confirm();
    EXPECT_EQ(leavings, 1);
    waitFor([] { return scene() == SceneId::CityScene; });
}

TEST_F(BattleResultViewTest, ATipOfADefeatOpensItsScreenOverTheResult) {
    // Not fight(), since the lord's level has to be replaced between the start of the battle and
    // its result.
    gBattleMgr->startBattleToServer({.battle_type = PVP_ARENA, .b_id = strongest});
    waitFor([] { return gBattleMgr->runningBattle() != nullptr; });
    gQuestions->answer<LordLevel>(others, [](const auto&) { return 9; });  // too low for the forge
    watchUntil("btnConfirm");
    EXPECT_TRUE(gControls->getControlById("btn_battle_close"));
    EXPECT_FALSE(game.has("LT_TRAINMOUNT"));
    // At level 9 the tap gives a prompt with the required level, and the result stays open.
    game.tap("LT_LORDEQ");
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 10");

    game.tap("LT_HEROSTAR");
    game.pass(1s);
    game.tap("btnClose");
    game.pass(1s);
    // Closing the hero's screen returns to the result inside the battle scene; its own button
    // still leads to the city.
    EXPECT_EQ(scene(), SceneId::BattleScene);
    game.tap("btnConfirm");
    waitFor([] { return scene() == SceneId::CityScene; });
}

TEST_F(BattleResultViewTest, WhoLacksGoldInTheForgeOfADefeatFindsItInTheCity) {
    // The level is left as it is here, so the same tip opens the forge instead of a prompt.
    gBattleMgr->startBattleToServer({.battle_type = PVP_ARENA, .b_id = strongest});
    watchUntil("btnConfirm");
    game.tap("LT_LORDEQ");
    game.pass(1s);
    game.tap("gold.btnAdd");
    // The way to more gold leaves the battle scene by itself; the extra second lets the screen
    // open in the city.
    waitFor([] { return scene() == SceneId::CityScene; });
    game.pass(1s);
    EXPECT_TRUE(game.has("RESG1"));
}

TEST_F(BattleResultViewTest, TheButtonsWaitForHeroesAndItems) {
    int entered = 0;
    gEvent->addTaskListener<EnterView>(others, [&](const auto&) { ++entered; });
    BattleResult won{.win = 1,
                     .star = 7,
                     .item_list = {{"EXPH2", 2}, {"lord_exp", 50}, {"G", 1500}, {"PW2", 1}, {"H3S", 3}}};
    // The list is optional and has to be created before heroes can be added.
    won.hero_list.emplace();
    for (const char* id : {"H1", "H2", "H3", "H4", "H5"})
        won.hero_list->push_back({id, {.lv = 12, .star = 3, .exp_obtain = 120, .exp_rate = 0.4}});
    gQuestions->answer<HeroLvUpInfo>(others, [](const auto&) { return HeroLvUpInfo::Answer{{"H2", 1}}; });
    open({.data = won});
    EXPECT_THAT(game.sound.played.back().path, testing::EndsWith("Battle_Win.mp3"));

    // The parts appear one after another: no items at 1.2 s, items but no buttons expected by 2.4
    // s, and the buttons shortly after. EnterView is sent only with the buttons.
    game.pass(1.2s);
    EXPECT_FALSE(game.has("item_G"));
    game.pass(1.2s);
    EXPECT_FALSE(game.has("btnConfirm"));
    EXPECT_EQ(entered, 0);
    // The same tap is made twice: before the buttons are there it must not close the screen,
    // afterwards it does.
    engine().touches().tap({5, 5});  // was still meant for a hero
    game.pass(0.1s);                 // 2.436 s
    EXPECT_TRUE(game.has("btnConfirm"));
    EXPECT_EQ(entered, 1);
    // Lord experience is in the item list but isn't shown as an item. Gold stands left of EXPH2,
    // although it comes later in the list.
    EXPECT_FALSE(game.has("item_lord_exp"));
    EXPECT_LT(game.box("item_G").x, game.box("item_EXPH2").x);
    engine().touches().tap({5, 5});
    game.pass(0.1s);
    EXPECT_FALSE(game.has("btnConfirm"));
}

TEST_F(BattleResultViewTest, HeroesStandInTheOrderOfTheFormationAndGainTheStagesExperience) {
    fight(weakest);
    // A copy, so that sorting it doesn't touch the order in the last battle's record.
    auto teams = gBattleMgr->getLastBattleData().data->record.campList[0];
    std::ranges::sort(teams, {}, &battle::TeamRecord::team_pos);
    BattleResultScreen result{.battle_id = "BR1_2", .battle_type = PVE_DUNGEON};
    // The heroes are given last place first, so the right order can't come about by chance. The
    // second has no gains of its own and must be filled in from the record.
    result.data.hero_list = {{teams.back().heroid, {.star = 8, .vip_add_exp = 6}},
                             {teams.front().heroid, {}}};
    // Answers 30 for this stage alone, which shows that the result's battle_id is what is asked
    // about.
    gQuestions->answer<HeroExpOfStage>(
        others, [](const HeroExpOfStage& of) { return of.stage_id == "BR1_2" ? 30 : 0; });

    const auto gains = getHeroGains(result);
    ASSERT_EQ(gains.size(), 2u);
    EXPECT_EQ(std::tuple(gains[0].id, gains[0].star, gains[0].exp_obtain),
              std::tuple(teams.front().heroid, teams.front().star, 30));
    // Eight stars are cut to 5, and the experience is the stage's 30 plus the extra 6, which makes
    // 36.
    EXPECT_EQ(std::tuple(gains[1].star, gains[1].exp_obtain), std::tuple(5, 36));
    // Outside a stage no experience is gained, and the extra 6 falls away with it.
    result.battle_type = PVP_ARENA;
    EXPECT_EQ(getHeroGains(result)[1].exp_obtain, 0);
}

TEST_F(BattleResultViewTest, AVerdictThatIsNeitherShowsOnlyTheButtonsAndATestFightLeavesByItself) {
    // Has to be announced before the screen opens, because the verdict 0 is reported as an error.
    game.expectError("neither a victory nor a defeat");
    gDebug->set("direct_fight");
    open({.data = {.win = 0}, .battle_type = PVE_DUNGEON});
    game.pass(2.5s);
    EXPECT_FALSE(game.has("flag") || game.has("btnConfirm"));
    EXPECT_TRUE(game.has("btnOk")) << "the red button of a stage that was not won";
    // With direct_fight set, the screen closes without a tap within the next second.
    game.pass(1s);
    EXPECT_FALSE(game.has("btnOk"));
}

TEST_F(BattleResultViewTest, TheAnalysisLeadsOutOfAPlayBackButNotOutOfTheBossesResult) {
    fight(weakest);
    // Taken before the player leaves; the server is asked for the same battle by this key.
    const std::string key = gBattleMgr->getLastBattleData().resultData->info["pk_key"].text();
    game.tap("btnConfirm");
    waitFor([] { return scene() == SceneId::CityScene; });
    gBattleMgr->pkPlayBack({.battle_type = PVP_ARENA, .pk_key = key});
    // A battle fetched by key ends on the analysis, without a result before it, so closing the
    // analysis leads straight to the city.
    watchUntil("enemyName");
    game.tap("btnClose");
    waitFor([] { return scene() == SceneId::CityScene; });

    // The boss can only be summoned from within a guild, so the order matters.
    joinGuild(game);
    summonBoss(game);
    gBattleMgr->autoBattle({});
    watchUntil("btnAnalysis");
    EXPECT_TRUE(game.has("place1.medal"));
    expectSoundScreen(game);
    game.tap("btnAnalysis");
    game.pass(1s);
    game.tap("btnClose");
    game.pass(1s);
    // The analysis was opened over the boss's result, which must be there again after closing.
    EXPECT_TRUE(game.has("btnAnalysis"));
}

}  // namespace
