/*
 * Prepares the UI layer with its mediator screens and click sounds, and shows a dropped box when
 * the scene allows it. Entering the scene and the MisteryBoxObtained event both lead to
 * showMisteryBoxObtainEft.
 */
#include "ui/scenes/GameScene.h"

#include "core/DebugSwitches.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "ui/scenes/SceneMessages.h"
#include "ui/screens/Widgets.h"
#include "ui/sound/MusicManager.h"

Node& GameScene::createUILayer(ScreenTable table) {
    Node& layer = add(std::make_unique<Node>(), 1);
    setUILayer(layer);
    gNotificationCenter->registerViewMediator(table, layer);
    gNotificationCenter->addEventListener<PLAY_DEFAULT_MUSIC>(
        scope(), [](const auto&) { gMusic->playEffect("click_button_public.mp3"); });
    gNotificationCenter->addEventListener<PLAY_LVUP_MUSIC>(
        scope(), [](const auto&) { gMusic->playEffect("building_UP_public.mp3"); });
    return layer;
}

void GameScene::onEnter() {
    BaseScene::onEnter();
    gEvent->addTaskListener<MisteryBoxObtained>(
        scope(), [this](const MisteryBoxObtained&) { showMisteryBoxObtainEft(); });
    // Catches a box that dropped before this scene was listening.
    showMisteryBoxObtainEft();
    if ((*gDebug)["OPEN_DEBUG_DOT_ALLGSCENE"]) getUILayer().add(importClass(DebugDot{}), DebugDot::order);
}

/// Elsewhere, and while the guide runs, the box waits.
void GameScene::showMisteryBoxObtainEft() {
    // Tested before the box is taken, since TakeObtainedBox hands it out only once and a box taken
    // in another scene would be lost.
    if (getSceneId() != SceneId::CityScene || !ask(IsAutoOpenMap{}).value_or(true)) return;
    const auto box = ask(TakeObtainedBox{});
    if (!box || !*box) return;
    // The callback holds its own copy of the box, because the local one is gone by the time the
    // player taps.
    openView(MisteryBoxObtainEft{.boxData = *box, .onTapped = [this, box = *box] {
                                     tell(CloseRaids{});
                                     openViewEx(MisteryBox{box});
                                 }});
}
