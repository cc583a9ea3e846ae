/*
 * Brings the player into a battle and out again, and holds the developers' scene for trying
 * formations. During a session, a `ShowBattleScene` order replaces the present scene with a
 * `BattleScene`, which passes its stage on when it is entered. The play speed it may double
 * belongs to the engine, not to the scene, so leaving sets it back to 1.
 */
#include "game/stage/views/BattleScene.h"

#include "core/DebugSwitches.h"
#include "core/MyApp.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/layout/Layout.h"
#include "game/lord/LordMessages.h"
#include "game/stage/UserBattleMgr.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/Scenes.h"
#include "ui/widgets/QVButton.h"

namespace {

const SceneRow<BattleDebugScene> debugRow;

const SessionStart shown("battle scene", {[](const Scope& session) {
                             gQuestions->obey<ShowBattleScene>(session, [](const ShowBattleScene& show) {
                                 gSceneMgr->replaceScene(std::make_unique<BattleScene>(show.stage));
                             });
                         }});

}  // namespace

void BattleScene::onEnter() {
    constexpr int fastFromLevel = 15;
    if ((*gDebug)["direct_fight"]) closeGuideMask();
    tell(EnterBattleStage{stage_});
    // The saved speed choice counts only from lord level 15 on. A level that nobody answers is
    // taken as 0, which leaves the normal speed.
    if (gBattleMgr->getSpeed()["value"].truth() && ask(LordLevel{}).value_or(0) >= fastFromLevel)
        engine().setPlaySpeed(2);
    GameScene::onEnter();
}

void BattleScene::onExit() {
    engine().setPlaySpeed(1);
    GameScene::onExit();
    gEvent->dispatchTaskEvent(BattlePlotEnd{});
}

void BattleDebugScene::onEnter() {
    GameScene::onEnter();
    closeGuideMask();
    add(Layout::load("battleDebugScene.layout")).part<QVButton>("btnClose").onClicked([] {
        // Without `actorInfo` no player is loaded whom the main city could show, so the button
        // leads to the login.
        const bool hasLoggedIn = bool(gUser->getModuleData("actorInfo"));
        hasLoggedIn ? gSceneMgr->enterMainCity() : gApp->returnToLogin();
    });
}
