/*
 * Passes enter and exit events to the hooks, and asks `onCloseView` before the scene closes the
 * view.
 */
#include "ui/screens/BaseView.h"

#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

void BaseView::closeView() {
    if (!onCloseView()) gSceneMgr->getScene().closeViewEx(*this);
}

void BaseView::onNodeEvent(NodeEvent event) {
    if (event == NodeEvent::Enter) onEnter();
    if (event == NodeEvent::Exit) onExit();
}
