/*
 * Opens, finds and closes the view that is registered for OlderMainUI, and passes scene changes on
 * to it when it is open.
 */
#include "game/hud/views/older/CommunicateUIMgr.h"

#include "game/hud/OlderHudMessages.h"
#include "game/hud/views/older/CommunicateUIView.h"

void CommunicateUIMgr::onLogin(const LoginData&, Done done) {
    gUser->updateModuleData("uiInfo", Data::list());
    done();
}

CommunicateUIView& CommunicateUIMgr::createUIViewInstance() const {
    // The cast holds because CommunicateUIView.cpp registers its class for OlderMainUI{}; another
    // class there would break it.
    return static_cast<CommunicateUIView&>(*openView(OlderMainUI{}));
}

CommunicateUIView* CommunicateUIMgr::getUIViewInstance() const {
    return static_cast<CommunicateUIView*>(getView<OlderMainUI>());
}

void CommunicateUIMgr::clearUIView() const { removeView<OlderMainUI>(); }

void CommunicateUIMgr::setCurrentScene(int kind) const {
    CommunicateUIView* view = getUIViewInstance();
    if (!view) return;
    view->setCurrentScene(kind);
    view->refreshUIView();
}
