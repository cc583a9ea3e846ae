#pragma once

#include "core/player/ModuleBase.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

/// The manager of a feature: a module that opens the feature's views in whatever scene is current. Without a
/// scene nothing happens, and nothing comes back.
class MgrBase : public ModuleBase {
public:
    BaseView* openView(const ViewArguments& arguments) const {
        return gSceneMgr->hasScene() ? gSceneMgr->getScene().openView(arguments) : nullptr;
    }
    template <class Arguments>
    BaseView* getView() const {
        return gSceneMgr->hasScene() ? gSceneMgr->getScene().getView<Arguments>() : nullptr;
    }
    template <class Arguments>
    void removeView() const {
        if (gSceneMgr->hasScene()) gSceneMgr->getScene().removeView<Arguments>();
    }
};
