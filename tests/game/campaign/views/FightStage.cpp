/*
 * Plays a stage by taps from its open dialog to whatever part follows the result, with bounded
 * waits in game time.
 */
#include "game/campaign/views/FightStage.h"

#include "battle/BattleBase.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

void fightStage(TestGame& game, const std::string& partAfterwards) {
    const auto press = [&](const char* name) {
        game.tap(name);
        game.pass(1s);
    };
    const auto waitFor = [&](const std::string& name) {
        // Gives the part at most 100 × 0.2 s = 20 s and doesn't fail by itself when it never
        // comes.
        for (int tries = 0; tries < 100 && !game.has(name); ++tries) game.pass(0.2s);
        game.pass(1s);
    };
    press("btnBattle");
    press("btnChallenge");
    // btn1 may come up several times or not at all, so it is tapped whenever it shows, until a
    // battle runs.
    for (int tries = 0; tries < 100 && !gBattleMgr->runningBattle(); ++tries)
        game.has("btn1") ? press("btn1") : game.pass(0.2s);
    ASSERT_TRUE(gBattleMgr->runningBattle());
    waitFor("btnAuto");
    gBattleMgr->runningBattle()->autoBattle();
    gBattleMgr->runningBattle()->runToEnd();
    waitFor("btnConfirm");
    game.pass(2s);
    game.tap("btnConfirm");
    waitFor(partAfterwards);
    lookPastSurpriseBox();
}

void lookPastSurpriseBox() { gSceneMgr->getScene().removeView<MisteryBoxObtainEft>(); }
