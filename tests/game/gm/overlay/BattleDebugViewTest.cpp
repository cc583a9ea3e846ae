/*
 * Plays staged battles with the debug overlay open and checks that its buttons really steer them.
 * The fixture logs in, sets the "open" switch and starts a battle from camps(), then waits for the
 * overlay's buttons. The tests tap, let game time pass and compare cells and hit points read from
 * the running battle. The switches are shared state that carries over from one battle to the next.
 */
#include "base/Json.h"
#include "battle/BattleBase.h"
#include "core/DebugSwitches.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/gm/FormationEditorMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "game/stage/views/field/BattleHumanView.h"
#include "game/stage/views/field/BattleTeamView.h"
#include "ui/lists/QVDropDownList.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVSliderBar.h"

#include <gtest/gtest.h>

namespace {

/// Three heroes against three, who stand far apart.
Data camps() {
    Data record = readJson(R"({"campList": {"1": [], "2": []}})").data;
    int place = 0;
    for (const std::string hero : {"H1", "H2", "H3", "H4", "H5", "H6"}) {
        Data team =
            readJson(R"({"hero_pos": 1, "property": {"atk_p": 300, "atk_m": 300, "hp": 40000}})").data;
        team.set("heroid", hero);
        team.set("team_pos", place % 3 + 1);
        // The increment comes last because team_pos above still needs the old value. H1 to H3
        // (place 0 to 2) go to camp 1 at positions 1 to 3, H4 to H6 (place 3 to 5) to camp 2 at
        // positions 1 to 3 again.
        record["campList"][place++ < 3 ? 1 : 2].append(team);
    }
    return record;
}

class BattleOverlay : public testing::Test {
protected:
    BattleOverlay() {
        game.login();
        gDebug->set("open");
        begin();
    }
    void begin() {
        gBattleMgr->startBattle(camps());
        // Waits at most 200 * 0.1 = 20 seconds of game time and gives up without a failure of its
        // own.
        for (int tries = 0; tries < 200 && !game.has("btnUltimate"); ++tries) game.pass(0.1s);
    }
    // Fetched on each call, so it follows begin() to the new battle. A battle must be running, as
    // the pointer is not checked.
    static battle::BattleBase& fight() { return *gBattleMgr->runningBattle(); }
    /// Whether the side loses hit points in the next seconds.
    bool isHurt(double battle::UIInfo::*side) {
        // Each call moves the battle on by four seconds, so the order of calls in a test matters.
        const double before = fight().getUIInfo().*side;
        game.pass(4s);
        return fight().getUIInfo().*side < before;
    }
    QVDropDownList& list(const char* place) {
        // The list has to be the last child of its place; the cast to a reference throws if
        // another widget stands there.
        return dynamic_cast<QVDropDownList&>(*game.part(place).children().back());
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(BattleOverlay, SteersARunningBattle) {
    constexpr auto own = &battle::UIInfo::ownHp, enemy = &battle::UIInfo::enemyHp;
    // With movement and attacks stopped, damage seen from here on comes from the skills tapped
    // below.
    game.tap("btnMove");
    game.tap("btnAttack");
    const battle::Cell start = fight().team(1).cell;
    // The second call runs when the first finds no loss, so the sides are watched one after the
    // other, eight seconds in all.
    EXPECT_FALSE(isHurt(own) || isHurt(enemy));
    EXPECT_EQ(fight().team(1).cell, start);

    game.tap("btnSkill1");
    EXPECT_TRUE(isHurt(enemy));
    game.tap("btnSide");
    game.tap("btnSkill2");
    EXPECT_TRUE(isHurt(own));
    game.tap("btnUltimate");
    game.pass(0.2s);
    EXPECT_TRUE(game.has("rightSkillTips"));
    EXPECT_TRUE(isHurt(own));
    // btnSide still points the skills at the own side, so without btnHurt this skill would cost
    // own hit points as before.
    game.tap("btnHurt");
    game.tap("btnSkill1");
    EXPECT_FALSE(isHurt(own));
    game.tap("btnMove");
    game.pass(2s);
    EXPECT_NE(fight().team(1).cell, start);

    auto& team = dynamic_cast<BattleTeamView&>(game.part("team1"));
    list("buffs").onItemSelect(1);
    game.pass(0.2s);
    EXPECT_GT(team.child("buffUpCon")->children().size(), 0u);
    // Red drops to 100 while green and blue keep 255, hence the tint expected below.
    dynamic_cast<QVSliderBar&>(*game.part("red").children().front()).setBarValue(100);
    EXPECT_EQ(team.hero()->children().front()->tint(), (Color{100, 255, 255}));
    expectSoundScreen(game);
}

TEST_F(BattleOverlay, SwitchesOutlastTheBattleAndTheirButtonsShowIt) {
    // The label names what the next tap will do, so "Start attacks" means that attacks are off.
    EXPECT_EQ(game.text("btnAttack"), "Stop attacks");
    game.tap("btnAttack");
    EXPECT_EQ(game.text("btnAttack"), "Start attacks");
    game.tap("btnAgain");
    game.pass(1s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::BattleDebugScene);
    EXPECT_TRUE(gSceneMgr->getScene().getView<FormationEditor>());
    begin();
    EXPECT_EQ(game.text("btnAttack"), "Start attacks");
    EXPECT_TRUE(game.server.received("AttackAction.attack").empty());
}
