#pragma once

#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <functional>
#include <utility>

/// Calls `next` as soon as none of these views is open; never if the scene goes first. For pop-ups that close
/// by themselves and would play behind another dialog.
template <class... Views>
void whenClosed(std::function<void()> next) {
    constexpr float lookAgain = 0.1f;
    if (!gSceneMgr->hasScene()) return;
    BaseScene& scene = gSceneMgr->getScene();
    if ((scene.getView<Views>() || ...))
        scene.after(lookAgain, [next = std::move(next)] { whenClosed<Views...>(next); });
    else
        next();
}
