#pragma once

#include "core/player/ModuleBase.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

/// The base of a feature's manager: a module that opens views in the current scene. Without a scene its
/// functions do nothing and return null.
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
