/*
 * Lets a view have itself closed by the current scene unless `onCloseView` returns true, and turns
 * node events into `onEnter` and `onExit`.
 */
#include "game/core/BaseView.h"

#include "game/core/BaseScene.h"
#include "game/core/SceneMgr.h"

void BaseView::closeView() {
    if (!onCloseView()) gSceneMgr->getScene().closeViewEx(*this);
}

void BaseView::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) onEnter();
    if (event == NodeEvent::Exit) onExit();
}
