/*
 * Opens the stored editor each time the scene is entered, before the base's own entry code runs.
 */
#include "game/formation/views/FormationScene.h"

#include "ui/scenes/Scenes.h"

static const SceneRow<FormationScene> row;

FormationScene::FormationScene(ViewArguments editor)
    : GameScene(SceneId::FormationScene), editor_(std::move(editor)) {}

void FormationScene::onEnter() {
    openViewEx(editor_);
    GameScene::onEnter();
}
