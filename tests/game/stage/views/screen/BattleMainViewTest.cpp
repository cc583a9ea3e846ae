/*
 * Plays whole battles through the battle screen by taps, against the test's own server, and checks
 * what the player sees, what the rules record and which scene follows. A battle is either asked of
 * the server by start or handed over as a ready record by startAngry, and both return once the
 * pause button is there. Outcomes are compared as whole statistics, so that a fight watched,
 * skipped or replayed has to end exactly alike. The last test needs no screen and checks when
 * skipping is offered and which map is chosen.
 */
#include "base/Json.h"
#include "battle/BattleBase.h"
#include "core/DebugSwitches.h"
#include "core/Edition.h"
#include "core/SystemSetting.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/PlayerMessages.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/nodes/Touches.h"
#include "engine/widgets/Bar.h"
#include "game/Finger.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/arena/ArenaBattleMessages.h"
#include "game/guide/GuideBattleMessages.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/BattleMapTable.h"
#include "game/stage/BattleOffers.h"
#include "game/stage/BattleScreenMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "game/stage/settings/BattleSetMgr.h"
#include "game/stage/views/field/BattleHumanView.h"
#include "game/stage/views/field/BattleTeamView.h"
#include "game/stage/views/screen/BattlePlayerView.h"
#include "game/stage/views/screen/SkillButtonView.h"
#include "game/task/TaskMessages.h"
#include "game/vip/VipMgr.h"
#include "localserver/arena/ArenaOffer.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <ranges>

namespace {

/// A type without rules of its own, in which the player meets a fixed lord.
constexpr BATTLE_TYPE plainBattle{13};
/// A preset that was never saved, in whose place all three heroes fight.
constexpr int allHeroes = 5;

using enum battle::BATTLE_TYPE;

class BattleScreen : public testing::Test {
protected:
    BattleScreen() { game.login(); }

    static SceneId scene() { return gSceneMgr->getScene().getSceneId(); }
    // Fetches the battle anew at each call, as a new start replaces it. Without a running battle
    // it throws, so a test fails here and not on a null pointer.
    static battle::BattleBase& fight() {
        if (!gBattleMgr->runningBattle()) throw std::runtime_error("no battle is running");
        return *gBattleMgr->runningBattle();
    }
    // Looks before each frame, so a condition that already holds costs no time. It gives up after
    // 6000 frames, 200 s of the game's time, and throws instead of hanging.
    void waitFor(const std::function<bool()>& isThere) {
        for (int frames = 0; frames < 30 * 200 && !isThere(); ++frames) game.pass(1s / 30.0);
        if (!isThere()) throw std::runtime_error("waited in vain");
    }
    /// For the battle that has just been asked for.
    void waitForScreen() {
        // The battle before must have gone first; otherwise its own pause button would end the
        // second wait too early.
        waitFor([] { return !gBattleMgr->runningBattle(); });
        waitFor([this] { return gBattleMgr->runningBattle() && game.has("btnPause"); });
    }
    void start(BattleStartOptions options = {.battle_type = plainBattle, .form = allHeroes}) {
        gBattleMgr->startBattleToServer(std::move(options));
        waitForScreen();
    }
    void tapTwice(const char* button) {
        // The place is read once, since the first tap may hide the button or put something over
        // it.
        const Vec2 place = game.box(button).centre();
        for (int taps = 0; taps < 2; ++taps) fingerTap(game, place, 0.2s);
    }
    void waitUntilFull(const std::string& hero) {
        waitFor([&] { return game.has("skill_" + hero + ".flash"); });
    }
    battle::Statistics watch() {
        // The fight has to end within the 200 s of waitFor.
        waitFor([] { return fight().checkEnd(); });
        return fight().statistics();
    }
    battle::Statistics skip() {
        game.tap("btnSkip");
        // Shortly after the tap the rules must already be at their end, without playing the rest.
        game.pass(0.1s);
        EXPECT_TRUE(fight().checkEnd());
        return fight().statistics();
    }
    // Lets 0.1 s pass to find out, so asking moves the battle on.
    bool isRunning() {
        const int frame = fight().frameIndex();
        game.pass(0.1s);
        return fight().frameIndex() > frame;
    }
    void dragMap(Vec2 way) {
        const Vec2 middle{480, 320};
        const int finger = engine().touches().press(middle);
        // Press, move and release come without a frame between them, so the map has to follow the
        // whole way at once.
        engine().touches().move(finger, middle + way);
        engine().touches().release(finger);
        game.pass(0.1s);
    }
    Vec2 mapPlace() { return game.part("map").screenPosition(); }

    /// Three heroes who are ready from the start, against three who stand long enough for many ultimates.
    static Data angryCamps() {
        Data record = readJson(R"({"seed": 7, "campList": {"1": [], "2": []}})").data;
        int place = 0;
        for (const std::string hero : {"H1", "H2", "H3", "H4", "H5", "H6"}) {
            // H1 to H3 stand at places 1 to 3 of the own camp. H4 to H6 get the places 4 - 3 to 6
            // - 3, so each faces an own hero.
            const bool isOwn = ++place <= 3;
            Data team = readJson(R"({"hero_pos": 1, "soldier": {"id": "S1", "num": 3, "property": {"lv": 1}},
                "property": {"lv": 10, "atk_p": 300, "atk_m": 300, "hp": 4000}})")
                            .data;
            team.set("heroid", hero);
            team.set("team_pos", isOwn ? place : place - 3);
            // Full anger from the first frame, for the own side alone.
            if (isOwn) team["property"].set("anger", 1000);
            record["campList"][isOwn ? 1 : 2].append(team);
        }
        return record;
    }

    void startAngry() {
        gDebug->set("direct_fight");
        gBattleMgr->startBattle(angryCamps());
        waitForScreen();
    }
    void giveFirstTeam(const char* buff) {
        fight().setSwitches({.open = true});  // for one frame
        fight().debugBuff(buff);
        game.pass(0.1s);
    }

    // Declared before the game, so the display exists when the game starts and is still there when
    // it ends.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    Scope others;
};

}  // namespace

TEST_F(BattleScreen, ANewPlayerFightsWinsReplaysAndStandsInTheCity) {
    start({.battle_type = plainBattle, .map_id = "BR1", .form = allHeroes});
    game.pass(1s);
    expectSoundScreen(game);
    game.tap("skill_H1");
    game.pass(0.5s);
    EXPECT_EQ(game.text("prompt"), "This hero's anger is not full yet.");

    game.pass(3s);  // the opening move
    EXPECT_EQ(mapPlace(), (Vec2{-390, -220}));
    // Adds (40, -30) to (-390, -220). The next drag by 400 would carry x from -350 to 50, but the
    // map's edge holds it at -20.
    dragMap({40, -30});
    EXPECT_NEAR(length(mapPlace() - Vec2{-350, -250}), 0, 1);
    dragMap({400, 0});
    EXPECT_EQ(mapPlace().x, -20);

    waitUntilFull("H1");
    // The first tap casts and empties the bar. The second meets a button that is no longer full
    // and must not bring the prompt about missing anger.
    tapTwice("skill_H1");
    EXPECT_FALSE(isRunning());
    EXPECT_TRUE(game.has("team_con.mask") && !game.has("skill_H1.flash"));
    EXPECT_FALSE(game.has("prompt")) << "the second half of a double tap asks nothing";
    // The lead-in is over when the skill's tips appear, and the mask goes with it.
    waitFor([this] { return game.has("leftSkillTips"); });
    EXPECT_FALSE(game.has("team_con.mask"));

    // The second tap must not undo the pause; with btnAuto below it must not switch auto fight off
    // again.
    tapTwice("btnPause");
    EXPECT_FALSE(isRunning());
    game.pass(0.3s);
    expectSoundScreen(game);
    game.tap("btnContinue");
    tapTwice("btnAuto");
    EXPECT_TRUE(isRunning() && game.has("autoTitle"));
    waitFor([this] { return game.text("rewardBoxLabel") != "0"; });
    waitFor([this] { return game.text("goldLabel") != "0"; });

    const battle::Statistics fought = watch();
    EXPECT_EQ(fought.winner, 1);
    // More than one cast, so the replay below has both the cast by hand and later ones to repeat.
    EXPECT_GT(fought.replay.size(), 1u);
    waitFor([this] { return game.has("btnConfirm"); });
    EXPECT_FALSE(game.has("btnPause") || game.has("skill_H1"));
    game.pass(1s);
    game.tap("btnAnalysis");
    game.pass(1s);
    game.tap("btnClose");
    game.tap("btnPlayBack");
    waitForScreen();
    EXPECT_FALSE(game.has("btnAuto"));
    // The replay is skipped at its start and must still end with the same statistics, and with the
    // drops of the whole fight in the labels.
    EXPECT_EQ(skip(), fought);
    EXPECT_EQ(game.text("goldLabel"), "300");
    EXPECT_EQ(game.text("rewardBoxLabel"), "2");
    waitFor([this] { return game.has("btnConfirm"); });
    game.pass(1s);
    game.tap("btnConfirm");
    waitFor([] { return scene() == SceneId::CityScene; });
}

TEST_F(BattleScreen, HastyTapsAndPausesLeaveARecordThatReplaysAlikeWatchedOrSkipped) {
    gDebug->set("direct_fight");
    Data record = angryCamps();
    gBattleMgr->startBattle(record);
    waitForScreen();
    game.pass(0.5s);
    // One tap a frame: H1 casts, the others fall into his lead-in and have to wait, then the
    // battle is paused and continued at once.
    for (const char* part : {"skill_H1", "skill_H2", "skill_H2", "skill_H3", "btnPause", "btnContinue"}) {
        engine().touches().tap(game.box(part).centre());
        game.pass(1s / 30.0);
    }
    // At this point one cast is recorded; those of H2 and H3 are still waiting their turn.
    ASSERT_EQ(fight().getReplayData().size(), 1u);
    const int first = fight().getReplayData()[0].frameIndex;
    EXPECT_EQ(fight().frameIndex(), first) << "the pause button has ended the lead-in";
    game.tap("btnPause");
    // The caster's team stays above the mask while the lead-in is paused.
    EXPECT_GT(game.part("team1").order(), game.part("team_con.mask").order());
    game.pass(3s);
    EXPECT_EQ(fight().frameIndex(), first) << "the lead-in has ended the pause";
    game.tap("btnContinue");
    game.pass(3s);
    // The waiting casts follow in the order of the taps, one battle frame apart, and the second
    // tap on H2 has added none.
    EXPECT_THAT(fight().getReplayData(),
                testing::ElementsAre(battle::RecordedCast{"H1", first}, battle::RecordedCast{"H2", first + 1},
                                     battle::RecordedCast{"H3", first + 2}));
    game.pass(3s);
    waitUntilFull("H2");
    // Five seconds of auto fight put automatic casts into the same record as those made by hand.
    game.tap("btnAuto");
    game.pass(5s);
    game.tap("btnAuto");
    const battle::Statistics fought = watch();
    EXPECT_TRUE(std::ranges::any_of(fought.replay, &battle::RecordedCast::automatic));

    // Same seed and same camps, now with the casts of the fight just seen, so the result has to be
    // the same.
    record.set("replay", fought.getData()["replay"]);
    gBattleMgr->startBattle(record, true);
    waitForScreen();
    waitFor([this] { return game.has("team_con.mask"); });
    EXPECT_EQ(skip(), fought) << "skipped in a lead-in";
    EXPECT_FALSE(game.has("team_con.mask") || game.has("leftSkillTips") || game.has("rightSkillTips"));
    gBattleMgr->startBattle(record, true);
    waitForScreen();
    waitUntilFull("H3");
    // A tap during a replay must not add a cast, or the outcome would change.
    game.tap("skill_H3");
    EXPECT_EQ(watch(), fought);
}

TEST_F(BattleScreen, AutoFightGivesOneBattleHoweverItIsWatched) {
    gAutoFight->toggle();
    // Sets every display option to the same value and starts the same record. Whatever differs
    // afterwards would show that drawing has reached into the rules.
    const auto begin = [this](bool displayOn) {
        for (const auto& which :
             {setting::battleShowHeroHp, setting::battleShowSoldierHp, setting::battleShowHeroHurt,
              setting::battleShowSoldierHurt, setting::battleLordSkillAni, setting::battleLookAtHero})
            gSystemSetting->set(which, displayOn);
        for (int which = 0; which < int(BattleSwitch::count); ++which)
            gBattleSetMgr->set(BattleSwitch(which), displayOn);
        startAngry();
    };
    begin(true);
    const battle::Statistics watched = watch();
    EXPECT_GT(watched.replay.size(), 3u);

    // Skips at the start, early and late, as the rest is then reckoned from quite different
    // states.
    for (const auto moment : {0s, 2s, 12s}) {
        begin(false);
        game.pass(moment);
        EXPECT_EQ(skip(), watched) << moment.count();
    }
    begin(false);
    engine().setPlaySpeed(2);
    waitFor([] { return fight().frameIndex() > 10; });
    const int frame = fight().frameIndex();
    game.pass(1s);
    // 30 frames a second at double speed make 60.
    EXPECT_EQ(fight().frameIndex(), frame + 60);
    EXPECT_EQ(watch(), watched);
}

TEST_F(BattleScreen, AnUltimateShakesTheMapAndDrownsTheClash) {
    startAngry();
    game.pass(6s);
    // The volumes of the soldiers' sounds from the given index on, so that those heard before the
    // ultimate can be left out.
    const auto soldiersSince = [this](std::size_t first) {
        std::vector<float> volumes;
        for (const auto& sound : game.sound.played | std::views::drop(first))
            if (sound.path.find("soldier/") != std::string::npos) volumes.push_back(sound.volume);
        return volumes;
    };
    const float usual = std::ranges::max(soldiersSince(0));
    // Otherwise the map would also move to show the hero, and the shaking could not be told apart.
    gSystemSetting->set(setting::battleLookAtHero, false);
    const Vec2 rest = mapPlace();
    const std::size_t heard = game.sound.played.size();
    for (const char* button : {"skill_H1", "skill_H2", "skill_H3"}) game.tap(button);
    waitFor([&] { return mapPlace() != rest; });
    EXPECT_LT(length(mapPlace() - rest), 30);
    game.pass(5s);
    // The shaking has to end exactly where it began, or the map would wander off with each
    // ultimate.
    waitFor([&] { return mapPlace() == rest; });
    // While an ultimate is heard, the soldiers sound at a fifth of their usual volume.
    EXPECT_THAT(soldiersSince(heard), testing::Contains(testing::FloatEq(usual / 5)));
}

TEST_F(BattleScreen, AnUltimateByHandShowsTheHeroAndWhomHeHits) {
    startAngry();
    game.pass(0.5s);
    game.tap("skill_H1");
    game.pass(1.5s);
    const auto placeOf = [this](const char* team) { return game.part(team).screenPosition(); };
    // The map stops where the middle between the caster and his target lies in the centre of the
    // 960 by 640 screen.
    const Vec2 middle = (placeOf("team1") + placeOf("team4")) * 0.5f;
    EXPECT_LT(length(middle - Vec2{480, 320}), 5);
}

TEST_F(BattleScreen, UnderAutoFightASilencedHeroCastsAsSoonAsHeMay) {
    startAngry();
    game.pass(4s);
    gDebug->set("noAttack");  // no anger changes, which would press the button too
    // The hero is full but silenced when auto fight is switched on, so the button cannot cast at
    // once and has to remember.
    giveFirstTeam("BF6");
    game.tap("btnAuto");
    const auto hasCast = [] {
        return std::ranges::count(fight().getReplayData(), "H1", &battle::RecordedCast::teamId) > 0;
    };
    game.pass(1s);
    EXPECT_TRUE(game.has("skill_H1.leftTime"));
    EXPECT_FALSE(hasCast());
    // The cast is already there when the silence is first seen to be over, with no further change
    // of anger to set it off.
    waitFor([] { return !fight().team(1).silenced; });
    EXPECT_TRUE(hasCast());
}

TEST_F(BattleScreen, UnderAutoFightAFullHeroCastsOnceAnEnemyComesIntoReach) {
    gAutoFight->toggle();
    gDebug->set("direct_fight");
    gDebug->set("noAttack");  // no anger changes, which would press the button too
    const Data record = angryCamps();
    // These lists count from 1: camp 2, third team, which is H6. He leaves the place opposite H3.
    record["campList"][2][3].set("team_pos", 4);  // H3 strikes along his row, which is empty now
    gBattleMgr->startBattle(record);
    waitForScreen();
    // At first the button is full but only shows its tips; the cast must come later, though
    // nothing about his anger changes.
    waitFor([this] { return game.has("skill_H3.tips"); });
    waitFor(
        [] { return std::ranges::count(fight().getReplayData(), "H3", &battle::RecordedCast::teamId) > 0; });
}

TEST_F(BattleScreen, AnIcedTeamStaysStillThroughAnUltimate) {
    startAngry();
    game.pass(4s);
    giveFirstTeam("BF22");
    const auto& body = dynamic_cast<const Sprite&>(
        *dynamic_cast<BattleTeamView&>(game.part("team1")).hero()->children().front());
    // The picture's part stands for the pose: as long as it is equal, the animation stands still.
    const Rect pose = body.picture().part;
    game.tap("skill_H2");
    ASSERT_TRUE(game.has("team_con.mask"));
    // Two seconds, which cover the lead-in of the other hero's ultimate and the moment the teams
    // are let go.
    for (int frame = 0; frame < 60; ++frame) {
        game.pass(1s / 30.0);
        ASSERT_EQ(body.picture().part, pose) << frame;
    }
    // Once the ice has ended the hero must move again, or the loop above would prove nothing.
    waitFor([&] { return body.picture().part != pose; });
}

TEST_F(BattleScreen, TheTutorialHearsOfButtonsThatAreFullFromTheStart) {
    std::string full;
    // Registered before the battle starts, because the buttons are full at once. The string also
    // shows that each hero is reported a single time and in order.
    gEvent->addTaskListener<PowerFull>(others, [&](const PowerFull& event) { full += event.hero; });
    startAngry();
    EXPECT_EQ(full, "H1H2H3");
}

TEST_F(BattleScreen, HealthFromAPassiveSkillFillsTheHerosBar) {
    gDebug->set("noAttack");
    const Data record = angryCamps();
    // 4000 and a tenth make 4400, so the bar is at 4400 / 4400 = 1. Shown without the skill's part
    // it would start at 4000 / 4400, about 0.91.
    record["campList"][1][2]["property"].set("hp_max", 4400);  // with the tenth that H2's skill adds
    gBattleMgr->startBattle(record);
    waitForScreen();
    for (int frame = 0; frame < 15; ++frame) {
        EXPECT_EQ(dynamic_cast<Bar&>(game.part("skill_H2.blood")).share(), 1) << frame;
        game.pass(1s / 30.0);
    }
}

TEST_F(BattleScreen, TutorialAndDevelopersReachTheFieldByTheirOrders) {
    startAngry();
    auto& team = dynamic_cast<BattleTeamView&>(game.part("team1"));
    // A reference to the living list, so its size follows each order below.
    const auto& signs = team.child("buffUnderCon")->children();
    // H1 fights on the own side; asked for among the enemies, he gets no arrow.
    tell(ShowBattleArrow{.heroId = "H1", .isEnemy = true});
    EXPECT_EQ(signs.size(), 0u);
    tell(ShowBattleArrow{.heroId = "H1"});
    EXPECT_EQ(signs.size(), 1u);
    tell(SetIsSkipPlot{});
    EXPECT_EQ(ask(IsSkipPlot{}), true);
    tell(SetBattleHumanColor{{255, 0, 0}});
    EXPECT_EQ(team.hero()->children().front()->tint(), (Color{255, 0, 0}));
#ifndef NDEBUG
    game.key("F2");
    EXPECT_FALSE(game.has("btnPause") || game.has("skill_H1"));
    game.key("F1");
    EXPECT_TRUE(game.has("btnPause") && game.has("skill_H1"));
#endif
}

TEST_F(BattleScreen, QuitLeadsBackToTheSceneOfEachBattleAndReportsNothing) {
    std::vector<std::string> ways;
    // These answers take the place of the real scenes. They note their name and go to the city, so
    // all three rounds can wait for the same scene.
    gQuestions->obey<EnterWorldBossScene>(
        others, [&](const auto&) { ways.push_back("boss"), gSceneMgr->enterMainCity(); });
    gQuestions->obey<EnterPreGuidScene>(
        others, [&](const auto&) { ways.push_back("story"), gSceneMgr->enterMainCity(); });
    gEvent->addTaskListener<BattleEnd>(others,
                                       [&](const BattleEnd& end) { ways.push_back(text::of(end.result)); });
    for (const std::optional<SceneId> from :
         {std::optional(SceneId::WorldBossScene), {SceneId::LoginStoryScene}, {}}) {
        start({.battle_type = plainBattle, .form = allHeroes, .wayBack = {.scene = from}});
        game.tap("btnPause");
        game.tap("btnQuit");
        waitFor([] { return scene() == SceneId::CityScene; });
        game.pass(0.5s);
    }
    // The way out is taken before the result is sent. The last round names no scene and so leaves
    // the result alone.
    EXPECT_THAT(ways, testing::ElementsAre("boss", "2", "story", "2", "2"));

    // With no scene given, the player returns to where the battle was started, here the world.
    gSceneMgr->enterWorld();
    waitFor([] { return scene() == SceneId::WorldScene; });
    game.pass(1s);
    start();
    game.tap("btnPause");
    game.tap("btnQuit");
    waitFor([] { return scene() == SceneId::WorldScene; });
    EXPECT_TRUE(game.server.received("AttackAction.attack").empty());
}

TEST_F(BattleScreen, ARefusedReportLeadsOutOnceThePlayerHasReadIt) {
    start({.battle_type = PVE_DUNGEON, .b_id = "BR1_1"});
    // Set after the start, so that the refusal meets the report of the finished battle.
    game.server.upset("AttackAction.attack", {.refusal = "battle_checkFailed"});
    skip();
    game.pass(1s);
    EXPECT_EQ(game.text("prompt"), "The server could not confirm this battle.");
    waitFor([] { return scene() == SceneId::CityScene; });
}

TEST_F(BattleScreen, TheServersLevelIsNothingToWaitFor) {
    constexpr auto level = "AttackAction.serverLevelAddition";
    gQuestions->answer<LordLevel>(others, [](const auto&) { return 30; });
    gUser->getModuleData("lordInfo").set("lv", 30);
    // The next three requests for the level get no answer at all.
    game.server.upset(level, {.silent = true}, 3);
    start();
    // The battle can be used while the first request is still open.
    game.tap("btnPause");
    game.tap("btnContinue");
    game.pass(35s);
    // The three silent requests and the one after them. Trying again goes on behind the battle and
    // never asks the player to restart.
    EXPECT_EQ(game.server.received(level).size(), 1u + 3u);
    EXPECT_FALSE(game.has("restartPrompt"));
}

TEST_F(BattleScreen, ABattleThatIsOverCountsThoughThePlayerLeavesBeforeTheResult) {
    start();
    // The rules reach their end while the screen still shows a running battle with its pause
    // button.
    fight().runToEnd();
    game.tap("btnPause");
    game.tap("btnQuit");
    // Quitting now leads to the result and one report, not straight out of the battle.
    waitFor([this] { return game.has("btnConfirm"); });
    EXPECT_EQ(game.server.received("AttackAction.attack").size(), 1u);
    game.pass(1s);
    game.tap("btnConfirm");
    waitFor([] { return scene() == SceneId::CityScene; });
}

TEST_F(BattleScreen, TheTutorialHoldsTheBattleWithoutAMaskOneJobAfterTheOther) {
    std::vector<std::string> jobs;
    std::optional<Done> held;
    // Keeps the job's Done instead of calling it, which holds the battle. Another job that arrived
    // before letGo would find held filled and fail.
    const auto hold = [&](std::string job, Done done) {
        EXPECT_FALSE(held) << job;
        jobs.push_back(std::move(job));
        held = std::move(done);
    };
    // Empties held before the call, because ending one job may start the next at once, and that
    // one fills held again.
    const auto letGo = [&] { (*std::exchange(held, std::nullopt))(); };
    gEvent->addTaskListener<BattleMeet>(others,
                                        [&](const auto&, Done done) { hold("meet", std::move(done)); });
    gEvent->addTaskListener<PowerFull>(
        others, [&](const PowerFull& full, Done done) { hold(full.hero, std::move(done)); });
    gAutoFight->toggle();
    start();
    tell(BattleWaitTime{0.5f, [&](Done done) { hold("wait", std::move(done)); }});
    // Ends the waiting and meeting jobs one by one until a hero's full bar is the job being held.
    // In the first round nothing is held yet.
    while (jobs.empty() || jobs.back() == "meet" || jobs.back() == "wait") {
        if (held) letGo();
        waitFor([&] { return held.has_value(); });
        EXPECT_FALSE(isRunning() || game.has("team_con.mask")) << jobs.back();
    }
    EXPECT_EQ(jobs[0], "wait");
    EXPECT_EQ(jobs[1], "meet");
    EXPECT_TRUE(fight().getReplayData().empty()) << "the button has pressed itself";

    // The tap comes while the tutorial holds the battle, so the lead-in begins under the hold.
    game.tap("skill_" + jobs.back());
    // Listening ends before the job does; otherwise the next full bar would be held too and nobody
    // would let it go.
    others.end();
    letGo();
    EXPECT_FALSE(isRunning()) << "the job has ended the lead-in";
    waitFor([this] { return isRunning(); });
    // Pauses are not counted: two of them are lifted by a single false.
    for (const bool pause : {true, true, false}) {
        gEvent->dispatchTaskEvent(BATTLE_PAUSE_EVENT{pause});
        EXPECT_EQ(fight().isPaused(), pause);
    }

    tell(RemoveBattleQuit{.keepAuto = true});
    EXPECT_TRUE(game.has("btnAuto") && !game.has("btnPause") && !game.has("btnSkip"));
    tell(SetBattleUIVisible{false});
    // The battle ends while everything is hidden. Showing the screen again must not bring back the
    // skill buttons.
    fight().runToEnd();
    tell(SetBattleUIVisible{true});
    EXPECT_FALSE(game.has("skill_H1"));
}

TEST_F(BattleScreen, ACameraMoveAlwaysCallsBack) {
    start();
    std::string ended;
    // This move of 3 s is replaced after half a second, but its callback still has to come, as a
    // tutorial may be waiting for it.
    tell(BattleLookAt{{1700, 850}, 3, [&] { ended += "replaced "; }});
    game.pass(0.5s);
    // A time of 0 jumps within the next frame. The point lies far outside the map, which stops at
    // its corner (-940, -420).
    tell(BattleLookAt{{5000, 5000}, 0, [&] { ended += "jumped "; }});
    game.pass(1s / 30.0);
    EXPECT_EQ(mapPlace(), (Vec2{-940, -420}));
    // Far outside on the other side, so the map comes to rest at the opposite corner (-20, -20).
    tell(BattleLookAt{{-1700, -850}, 0.8f, [&] { ended += "arrived"; }});
    game.pass(3s);
    EXPECT_EQ(mapPlace(), (Vec2{-20, -20}));
    // Unordered, since it does not matter whether a replaced move calls back before or after its
    // successor.
    EXPECT_THAT(text::split(ended, ' '), testing::UnorderedElementsAre("replaced", "jumped", "arrived"));
}

TEST_F(BattleScreen, AnArenaShowsTheOpponentAndNoDrops) {
    gAutoFight->toggle();
    offerArenaPlaces(game.server, {1});
    start({.battle_type = PVP_ARENA, .b_id = "1", .map_id = "BR10"});
    game.pass(7s);
    expectSoundScreen(game);
    EXPECT_EQ(game.text("opponent.name"), "Aldous (RAV)");
    EXPECT_FALSE(game.has("goldLabel"));
    // In an arena the button cannot switch auto fight off.
    game.tap("btnAuto");
    EXPECT_TRUE(gAutoFight->isOn());
    // The second tap falls into the slide and must be ignored; the panel ends above the screen,
    // whose height is 640, with btnDrop showing.
    game.tap("btnUp");
    game.tap("btnDrop");  // while it slides
    game.pass(0.6s);
    EXPECT_TRUE(game.has("btnDrop"));
    EXPECT_GE(game.box("opponent.ground").y, 640);

    Data attacked = angryCamps();
    attacked.set("lord", readJson(R"({"1": {}, "2": {}})").data);
    // The player is in camp 2 here, as the one attacked, so the opponent to show is camp 1.
    attacked["lord"]["2"].set("uid", *ask(LordUid{}));
    attacked.set("names", readJson(R"({"1": "Brenna", "2": "Myself"})").data);
    gBattleMgr->startBattle(attacked, true);
    waitForScreen();
    EXPECT_EQ(game.text("opponent.name"), "Brenna");

    // An npc_id outweighs the name, and its rank decides the title. The %s comes out unchanged,
    // and a player's name that looks like a text key is shown as it is and not looked up.
    for (const auto& [record, name] :
         {std::pair{R"({"npc_id": 1, "rank": 120, "name": "x"})", "Arena Master"},
          {R"({"npc_id": 1})", "Arena Novice"},
          {R"({"gName": "%s"})", "nick_name (%s)"},
          {R"({"name": "word_ok"})", "word_ok"}})
        EXPECT_EQ(Opponent::read(readJson(record).data).shownName().text, name);
}

TEST_F(BattleScreen, ALockedBattleSwitchesAutoFightOffAndAHighLordSeesHisBonus) {
    gAutoFight->toggle();
    gLordMgr->setLordLv(60);
    start({.battle_type = plainBattle, .form = allHeroes, .autoFightLock = true});
    game.pass(1s);
    EXPECT_TRUE(game.has("btnAuto.lock"));
    EXPECT_FALSE(gAutoFight->isOn());
    expectSoundScreen(game);
    // The bonus must be greater than zero, so its first digit cannot be 0.
    EXPECT_THAT(game.text("worldLevel.bonus"), testing::MatchesRegex("Lord EXP\\+[1-9][0-9]*%"));
    game.tap("worldLevel.icon");
    game.pass(0.5s);
}

TEST_F(BattleScreen, ASilencedButtonCountsDownAndIgnoresTaps) {
    int taps = 0;
    auto& button = gSceneMgr->getScene().make<SkillButtonView>(SkillButtonOptions{
        .heroId = "H1", .callback = [&](bool full) { taps += full; }, .militaryLv = 0, .stars = 99});
    button.setName("button");
    EXPECT_EQ(game.part("button.stars").children().size(), 5u);
    button.setProgress(100);
    button.setUnabled(true, 4);
    game.pass(1.1s);
    // 4 s less 1.1 s leave 2.9 s, shown rounded up as 3.
    EXPECT_EQ(game.text("button.leftTime"), "3");
    EXPECT_FALSE(game.has("button.flash"));
    game.pass(3.1s);
    // After 4.2 s the silence has run out by itself and the full bar lights up again.
    EXPECT_TRUE(game.has("button.flash") && !game.has("button.leftTime"));
    button.buttonHandle();
    button.setUnabled(false);
    // The bar was spent by the press before, so this one adds nothing.
    button.buttonHandle();
    EXPECT_EQ(taps, 1);
}

TEST(BattleOffers, SkipAndMapDependOnHowFarThePlayerHasCome) {
    // For a boss the svip level decides: 2 is too low, 3 is enough. For a dungeon the task does:
    // MQ_200 is too early even with svip 3, MQ_201 is enough without any. With no task left, the
    // lord's level of 60 is enough.
    const struct {
        battle::BATTLE_TYPE type;
        const char* task;
        int svip, lordLevel;
        bool offered;
    } cases[] = {
        {PVP_CROSS_ARENA, "MQ_1", 0, 1, true}, {PVE_BOSS, "MQ_160", 2, 9, false},
        {PVE_BOSS, "MQ_160", 3, 9, true},      {PVE_DUNGEON, "MQ_200", 3, 9, false},
        {PVE_DUNGEON, "MQ_201", 0, 9, true},   {PVE_DUNGEON, "", 0, 60, true},
        {PVP_GUIDE, "", 0, 0, false},
    };
    TestGame game({.system = "android"});
    game.login();
    for (const auto& row : cases) {
        // The level is changed in the server's account, so the client has to fetch it again by
        // initSVip before the row is checked.
        game.server.with([&](localserver::World& world) {
            world.accounts.at(gNetwork->getToken()).state.set("svip_lv", row.svip);
        });
        gVipMgr->initSVip();
        game.pass(0.3s);
        // One scope for each row, so its answers end before the next row gives its own.
        Scope others;
        gQuestions->answer<NowMQTaskId>(others, [&](const auto&) { return std::string(row.task); });
        gQuestions->answer<LordLevel>(others, [&](const auto&) { return row.lordLevel; });
        EXPECT_EQ(offersSkip(row.type), row.offered) << int(row.type) << " " << row.task;
    }

    // Without a wish BR26 is the map. The small package takes it even when another is asked for.
    EXPECT_EQ(chooseMap({}), "BR26");
    EXPECT_EQ(chooseMap("BR5"), "BR5");
    gEdition->IS_SMALL_PKG = true;
    EXPECT_EQ(chooseMap("BR5"), "BR26");
}
