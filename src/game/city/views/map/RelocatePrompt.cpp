/*
 * Opens a guide dialog with one line of text and puts a button on it that closes the dialog and
 * enters the world map.
 */
#include "game/city/views/map/RelocatePrompt.h"

#include "engine/Engine.h"
#include "game/guide/GuideDialogMessages.h"
#include "game/world/HWorldCommand.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

void showRelocatePrompt() {
    constexpr const char* speaker = "10015";
    BaseScene& scene = gSceneMgr->getScene();
    BaseView* dialog = scene.openView(
        GuidePlotDialog{
            .line = {.id = speaker, .content = "relocate_tips_1"}, .noAutoRemove = true, .noFinger = true},
        &scene);
    // No dialog may come back, and then there is nothing to put the button on.
    if (!dialog) return;
    dialog->setOrder(SceneMgr::GUIDE_LEVEL + 1);
    auto& button = dialog->add(createButton({.images = ButtonImages::green(), .text = "relocate_tips_2"}), 1);
    button.setName("btnRelocate");
    button.align(anchor::centre, engine().screen().at(anchor::centre) + Vec2{145, -70});
    button.onClicked([dialog = Weak<BaseView>(*dialog)] {
        // The dialog goes while its scene is still the present one, before `enterWorld` is called.
        if (dialog) gSceneMgr->getScene().removeView(*dialog.get());
        _GPHC<HWorldCommand>()->setLoginExpire(0);
        gSceneMgr->enterWorld();
    });
}
