/*
 * Runs test battles from the console, from the formation editor and by direct calls to mDebug, and
 * checks how a batch goes on, what it writes to its files and what the battle records hold. A test
 * sets switches in gDebug and formations, stages or rounds in mDebug, starts the batch and lets
 * game time pass. The record is reached through the running battle, so a test has to wait for that
 * battle first. The last test reads the hero statistics from plain text and needs no game.
 */
#include "game/gm/battletest/DebugMgr.h"

#include "base/Files.h"
#include "base/Text.h"
#include "battle/BattleBase.h"
#include "core/DebugSwitches.h"
#include "engine/Engine.h"
#include "engine/TestDisplay.h"
#include "engine/widgets/TextField.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>

using testing::ElementsAre;

namespace {

// The display is declared first, so it is there when the game is built and outlives it.
class TestBattles : public testing::Test {
protected:
    static SceneId scene() { return gSceneMgr->getScene().getSceneId(); }
    // A missing file reads as empty text, so the checks on its lines fail by their content.
    static std::string fileOf(const std::string& name) {
        return files::read(text::of(engine().writableFolder(), "/debug/", name)).value_or("");
    }
    void open() {
        gSceneMgr->getScene().openView(BattleTestConsole{});
        game.pass(1s);
    }
    // Replaces the whole text of the field, so a second call doesn't add to the first.
    void type(const char* field, const std::string& typed) {
        dynamic_cast<TextField&>(game.part(field)).setText(typed);
    }
    // Gives up after 100 steps of 0.1 s without failing the test; runningBattle() is then still
    // null.
    void waitForBattle() {
        for (int tries = 0; tries < 100 && !gBattleMgr->runningBattle(); ++tries) game.pass(0.1s);
    }
    /// Skips each battle of the batch as it begins, until the console is back after the last one.
    void watch() {
        for (int tries = 0; tries < 3000; ++tries) {
            game.pass(0.1s);
            // The end is looked for only between battles, and it takes two signs: no rounds left
            // and the console open again.
            if (gBattleMgr->runningBattle())
                gBattleMgr->setPressFastPass(true);
            else if (mDebug->loop == 0 && gSceneMgr->getScene().getView<BattleTestConsole>())
                return game.pass(1s);
        }
        FAIL() << "the batch doesn't end";
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(TestBattles, ABatchBegunAtTheLoginRunsByItselfAndAsksTheServerForNothing) {
    open();
    game.tap("btnStart");
    game.pass(0.5s);
    EXPECT_EQ(scene(), SceneId::LoginScene) << "test battles are off";
    game.tap("btnFight");
    // Text that is no number must count as 0 rounds.
    type("loop", "abc");
    game.tap("btnStart");
    EXPECT_EQ(game.text("count"), "次数：0");
    type("loop", "3");
    expectSoundScreen(game);
    game.tap("btnStart");
    watch();
    EXPECT_EQ(scene(), SceneId::LoginScene);
    EXPECT_EQ(game.text("count"), "次数：0");
    for (const char* action : {"AttackAction.attackPreInfo", "AttackAction.attack"})
        EXPECT_TRUE(game.server.received(action).empty()) << action;

    const auto lines = text::split(fileOf("battle_07_14_17.txt"), '\n');
    // Three battles with two sides of six heroes make 36 lines. The file ends in a line break, so
    // the split yields an empty 37th.
    ASSERT_EQ(lines.size(), 3 * 2 * 6 + 1u);
    // Index 11 is the twelfth line and closes the first battle, so it belongs to the defending
    // side.
    EXPECT_THAT(lines[11],
                testing::MatchesRegex("[0-9:]{8}\t[1-9]\tH[0-9]+\t1\t1\tS[0-9]+\t1\t12\tdef\tpvp"));
    EXPECT_EQ(text::split(fileOf("battle_log.txt"), '\n')[0], "3");

    // The first line of the log counts battles. It stands at 3 and must reach 4 after a restart
    // and one more battle, so counting goes on from the file.
    game.restart();
    open();
    game.tap("btnFight");
    type("loop", "1");
    game.tap("btnStart");
    watch();
    EXPECT_EQ(text::split(fileOf("battle_log.txt"), '\n')[0], "4");
}

TEST_F(TestBattles, OpenedByHandTheConsoleCountsABattleAndClosedItBeginsNone) {
    gDebug->set("direct_fight");
    open();
    EXPECT_EQ(game.text("count"), "次数：9");
    EXPECT_EQ(game.text("secondsLeft"), "2");
    // Closed with 2 seconds left. The five that follow would be enough for a battle to begin if
    // closing didn't stop the countdown.
    game.tap("btnClose");
    game.pass(5s);
    EXPECT_EQ(scene(), SceneId::LoginScene);
}

TEST_F(TestBattles, WithTheSwitchesOffTheTwoHeroesOfTheEditorFight) {
    open();
    game.tap("btnFight");
    game.tap("btnOwn");
    game.pass(0.5s);
    // A tap takes the hero off a place, so of the six only those on places 3 and 5 are left to
    // fight.
    for (const char* place : {"place1", "place2", "place4", "place6"}) game.tap(place);
    game.tap("btnNext");
    game.pass(0.5s);
    // These taps turn the random draws off; otherwise the record couldn't be compared with fixed
    // heroes and soldiers.
    for (const char* drawn : {"formation", "heros", "level", "soldier"}) game.tap(drawn);
    game.tap("btnStart");
    waitForBattle();
    std::string own;
    for (const battle::TeamRecord& team : gBattleMgr->runningBattle()->record().campList[0])
        own += text::of(team.team_pos, team.heroid, team.soldier.id, ' ');
    EXPECT_EQ(own, "3H3S1 5H5S1 ");
}

TEST_F(TestBattles, AStoredFormationFightsAsItStandsWithSkillsAndGrownValues) {
    game.login();
    // The battle starts from the formation's scene, and the batch must lead back there, not to the
    // city.
    gBattleMgr->testFights.enterFormation();
    game.pass(1s);
    gDebug->set("direct_fight");
    TestEntry hero = DebugMgr::heroTemp(4, "H1", "S3");
    hero.lv = 10;
    mDebug->setFormation(DebugMgr::PVP, false, {hero, DebugMgr::heroTemp(7, "H2")});
    mDebug->startBattle();
    waitForBattle();
    const battle::BattleRecord& record = gBattleMgr->runningBattle()->record();
    ASSERT_EQ(record.campList[0].size(), 2u);
    // Only the own side was set to two heroes; the enemy keeps its six.
    EXPECT_EQ(record.campList[1].size(), 6u);
    const battle::TeamRecord& team = record.campList[0][0];
    EXPECT_EQ(text::of(team.heroid, " ", team.team_pos, " ", team.soldier.id, " ", team.soldier.num),
              "H1 4 S3 12");
    // At level 10 this makes 306 + 460 = 766, and the next value 96 + 15 + 32.5 = 143.5.
    EXPECT_EQ(team.property.find(&battle::Attributes::hp), 306 + 2.3 * 10 * 20);
    EXPECT_EQ(team.property.find(&battle::Attributes::def_m), 96 + 1.5 * 10 + 1.3 * 10 * 2.5);
    EXPECT_EQ(team.skills->size(), 4u);

    // Set while a battle runs: watch() returns only when loop has come down to 0.
    mDebug->loop = 1;
    watch();
    EXPECT_EQ(scene(), SceneId::BattleDebugScene);
}

TEST_F(TestBattles, AFormationThatCannotFightStopsTheBatchAndCountsNothing) {
    game.login();
    gDebug->set("direct_fight");
    mDebug->setFormation(DebugMgr::PVP, true, {DebugMgr::heroTemp(1, "H99")});
    // The formation was set with true, for the enemy. That side is campList[1] in a record and
    // camp 2 in this message, which counts from 1.
    game.expectError("camp 2, team 1, heroid: no such hero");
    mDebug->startBattle();
    game.pass(1s);
    EXPECT_EQ(scene(), SceneId::CityScene);
    EXPECT_EQ(mDebug->statistics.num, 0);
}

TEST_F(TestBattles, ABatchAgainstStagesPassesOverTheirRange) {
    gDebug->set("direct_fight");
    mDebug->type = DebugMgr::PVE;
    const auto range = [] {
        return barrierId(mDebug->stages.srartid) + " " + barrierId(mDebug->stages.endid);
    };
    // Each of these must be refused and leave the range as it was: too few numbers, stages that
    // don't exist, a letter, an end before the beginning, and nothing at all.
    for (const char* typed : {"1,1,1", "1,1,1,9", "99,1,99,1", "1,x,1,1", "1,3,1,1", ""}) {
        EXPECT_FALSE(mDebug->setBarrier(typed)) << typed;
        EXPECT_EQ(range(), "BR1_2 BR1_2");
    }
    // The full-width comma and the dot separate numbers like a plain comma, so this reads as
    // 1,3,2,2: from BR1_3 to BR2_2.
    EXPECT_TRUE(mDebug->setBarrier("1，3.2,2"));
    mDebug->loop = 2;
    std::vector<std::string> fought;
    // Chapter 1 ends with its fourth stage, so the range holds four stages, and a loop of 2 passes
    // over it twice: eight rounds.
    for (; mDebug->isRunning(); mDebug->nextRound()) fought.push_back(barrierId(mDebug->stages.curid));
    EXPECT_THAT(fought, ElementsAre("BR1_3", "BR1_4", "BR2_1", "BR2_2", "BR1_3", "BR1_4", "BR2_1", "BR2_2"));

    game.login();
    // The rounds were used up above, so one is set again; the fight must start at BR1_3, the
    // beginning of the range.
    mDebug->loop = 1;
    mDebug->startBattle();
    waitForBattle();
    const battle::TeamRecord& enemy = gBattleMgr->runningBattle()->record().campList[1].at(0);
    EXPECT_TRUE(enemy.property.find(&battle::Attributes::atk_p) && enemy.soldier.num > 0);
    EXPECT_THAT(fileOf("battle_07_14_17.txt"), testing::EndsWith("def\tBR1_3\n"));
}

TEST_F(TestBattles, EachSwitchDrawsItsOwnValues) {
    // The fixed seed draws the same values in every run, so the bounds on different levels and
    // soldiers can't fail by chance.
    Random random(1);
    const TestFormation before = mDebug->pvp.self_formation;
    TestFormation drawn = before;
    shuffle(drawn, {.level = true}, random);
    std::set<int> levels;
    for (std::size_t i = 0; i < drawn.size(); ++i) {
        EXPECT_EQ(drawn[i].heroid, before[i].heroid);
        levels.insert(drawn[i].lv);
    }
    EXPECT_GT(levels.size(), 3u);

    shuffle(drawn, {.formation = true, .heros = true, .soldier = true}, random);
    std::set<int> places;
    std::set<std::string> heroes, soldiers;
    for (const TestEntry& entry : drawn) {
        // This shuffle has the level switch off, so only levels from the first one may occur.
        EXPECT_TRUE(levels.contains(entry.lv));
        places.insert(entry.team_pos);
        heroes.insert(entry.heroid);
        soldiers.insert(entry.soldier.id);
    }
    // The sets are as large as the formation only if no place and no hero was drawn twice;
    // soldiers may repeat.
    EXPECT_EQ(places.size(), before.size());
    EXPECT_EQ(heroes.size(), before.size());
    EXPECT_GT(soldiers.size(), 2u);
}

TEST(HeroStatistics, AreReadBackWholeInTheOrderOfTheHeroes) {
    // H10 stands after H2, so heroes are ordered by number and not as text. Its count of
    // 5000000000 doesn't fit into 32 bits.
    const std::string file =
        "7\nID\t攻击\t防守\t总次数\nCH1\t1\t0\t1\nH2\t0\t2\t2\nH10\t5000000000\t1\t5000000001\n";
    EXPECT_EQ(HeroStatistics::read(file).text(), file);
    // Only H10 may come through: the other lines have a letter for a number, too few columns or no
    // id.
    EXPECT_EQ(HeroStatistics::read("7\nH3\tx\t1\t1\nH2\t1\n\t1\t1\t1\nH10\t1\t1\t2").heros.size(), 1u);
    EXPECT_EQ(HeroStatistics::read("").num, 0);
}
