#include "game/hud/views/older/CommunicateUIMgr.h"

#include "core/player/User.h"

void CommunicateUIMgr::onLogin(const LoginData&, Done done) {
    gUser->updateModuleData("uiInfo", Data::list());
    done();
}

CommunicateUIView& CommunicateUIMgr::createUIViewInstance(const Make& make) {
    if (!view_) view_ = make();
    return *view_;
}

void CommunicateUIMgr::setCurrentScene(BaseScene& scene) {
    if (!view_) return;
    view_->setCurrentScene(scene);
    view_->refreshUIView();
}
