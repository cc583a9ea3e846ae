/*
 * Arranges heroes in the formation editor by taps and drags, and checks what reaches mDebug and
 * the record of the next battle. A formation is read back after btnNext has been tapped, for the
 * mode and side that the editor was opened with. Further tests follow the scenes that the editor
 * is entered from and left to, and the last one covers the view that gives each hero soldiers and
 * a place.
 */
#include "battle/BattleBase.h"
#include "core/DebugSwitches.h"
#include "game/SoundScreen.h"
#include "game/army/SoldierTable.h"
#include "game/formation/FormationDebugMessages.h"
#include "game/gm/BattleDebugMessages.h"
#include "game/gm/FormationEditorMessages.h"
#include "game/gm/battletest/DebugMgr.h"
#include "game/hero/HeroTable.h"
#include "game/stage/UserBattleMgr.h"

namespace {

/// "1 H1, 4 H7"
std::string describe(const TestFormation& formation) {
    std::string entries;
    for (const TestEntry& entry : formation)
        entries += text::of(entries.empty() ? "" : ", ", entry.team_pos, " ", entry.heroid);
    return entries;
}

// The fixture doesn't log in, so a test starts on the login screen unless it logs in itself.
class FormationViewTest : public testing::Test {
protected:
    void open(FormationEditor editor) {
        gSceneMgr->getScene().openView(editor);
        game.pass(0.1s);
    }
    // The drag takes a way and not a target, so it is worked out from both centres, read anew at
    // each call because earlier drags move the heroes.
    void dragTo(const std::string& hero, int place) {
        const Vec2 way = game.box(text::of("place", place)).centre() - game.box(hero).centre();
        game.drag(hero, way);
    }
    TestGame game;
};

TEST_F(FormationViewTest, WhatIsArrangedFightsInTheNextTestBattle) {
    open({.mode = DebugMgr::PVP, .isEnemy = true});
    // The editor opens with H1 to H6 on places 1 to 6. A tap clears a place, so the arranging
    // starts from nothing.
    for (int place = 1; place <= 6; ++place) game.tap(text::of("place", place));
    dragTo("H2", 9);
    dragTo("H1", 4);
    dragTo("H3", 9);  // takes the place of the second hero
    dragTo("H1", 7);  // stands on the fourth place already
    expectSoundScreen(game);
    game.tap("btnNext");
    EXPECT_EQ(describe(mDebug->pvp.enemy_formation), "4 H1, 9 H3");
    // The editor was opened for the enemy, so the own side must be as before.
    EXPECT_EQ(describe(mDebug->pvp.self_formation), "1 H1, 2 H2, 3 H3, 4 H4, 5 H5, 6 H6");

    gDebug->set("direct_fight");
    mDebug->startBattle();
    game.pass(4s);
    ASSERT_NE(gBattleMgr->runningBattle(), nullptr);
    std::string enemies;
    for (const battle::TeamRecord& team : gBattleMgr->runningBattle()->record().campList[1])
        enemies += text::of(team.team_pos, " ", team.heroid, ", ");
    EXPECT_EQ(enemies, "4 H1, 9 H3, ");
}

TEST_F(FormationViewTest, ASeventhHeroIsRefused) {
    open({.mode = DebugMgr::PVP});
    // Six heroes stand already, so H7 is turned away and place 8 stays empty.
    dragTo("H7", 8);
    EXPECT_EQ(game.text("place8"), "");
    game.tap("btnNext");
    EXPECT_EQ(mDebug->pvp.self_formation.size(), 6u);
}

TEST_F(FormationViewTest, OlderScreensEnterItInItsOwnScene) {
    game.login();
    tell(EnterFormation{});
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::BattleDebugScene);
    // With all six taken off, an empty formation for PVE shows which one this way in leads to.
    for (int place = 1; place <= 6; ++place) game.tap(text::of("place", place));
    game.tap("btnNext");
    EXPECT_TRUE(mDebug->pve.self_formation.empty());

    game.tap("btnClose");
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
}

TEST_F(FormationViewTest, ItsSceneLeadsBackToTheLoginWithoutOne) {
    gBattleMgr->testFights.enterFormation();
    game.pass(3s);
    game.tap("btnNext");
    game.tap("btnClose");
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::LoginScene);
}

TEST_F(FormationViewTest, TheConsoleOpensTheFormationThatWasAskedForOverAnother) {
    open({.mode = DebugMgr::PVE});
    gDebug->set("direct_fight");
    // With the switch on, the console counts down to a battle by itself; no rounds are left here,
    // so the editor can be used undisturbed.
    mDebug->loop = 0;
    gSceneMgr->getScene().openView(BattleTestConsole{});
    game.pass(1s);
    game.tap("btnEnemy");
    // The PVE editor is still open below. The tap must reach the one for the PVP enemy, where it
    // takes H1 off.
    game.tap("place1");
    game.tap("btnNext");
    EXPECT_EQ(describe(mDebug->pvp.enemy_formation), "2 H2, 3 H3, 4 H4, 5 H5, 6 H6");
}

TEST_F(FormationViewTest, TheSoldierViewKeepsSoldiersAndPlaceOfEachHero) {
    const std::vector<std::string> all = hero::getAllHeroId();
    // The last hero but one gets the soldiers, so that the last one can be looked at in between.
    const std::string& hero = all[all.size() - 2];
    open({.mode = DebugMgr::PVP, .isEnemy = true});
    game.tap("H1");
    game.pass(0.1s);
    game.tap(hero);
    game.tap("places.word_back");
    EXPECT_EQ(gBattleMgr->testFights.getHeroPos(hero), 13);
    // The soldiers are drawn three times, and the last draw is what must show again later.
    for (int drawn = 0; drawn < 3; ++drawn) game.tap("btnAdjust");
    const std::string shown = game.text("soldier");
    expectSoundScreen(game);

    game.tap(all.back());
    // Nothing was chosen for this hero, so S1 is shown and not the soldiers of the other.
    EXPECT_EQ(game.text("soldier"), _T("arms_name_S1").text);
    game.tap(hero);
    EXPECT_EQ(game.text("soldier"), shown);
    // The stored type lacks the ending of the table's keys, so _1 is added before its name is
    // looked up.
    EXPECT_EQ(_T(soldiers[gBattleMgr->testFights.enemyFormation.getSoldierType(hero) + "_1"].name).text,
              shown);
}

}  // namespace
