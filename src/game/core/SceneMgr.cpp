/*
 * Gives access to the engine's current scene as a `BaseScene` and hands views and delayed calls on
 * to it. These go through `getScene`, which throws when there is no scene or one of another type,
 * so ask `hasScene` first where that can happen.
 */
#include "game/core/SceneMgr.h"

#include "engine/Engine.h"
#include "game/core/BaseScene.h"
#include "game/core/GlobalEvent.h"
#include "game/core/PlotEvents.h"

#include <stdexcept>

bool SceneMgr::hasScene() const { return dynamic_cast<BaseScene*>(engine().scene()); }

BaseScene& SceneMgr::getScene() const {
    if (auto* scene = dynamic_cast<BaseScene*>(engine().scene())) return *scene;
    throw std::logic_error("there is no scene of the game yet");
}

void SceneMgr::replaceScene(std::unique_ptr<BaseScene> scene) {
    // Announced before the engine is given the new scene.
    gEvent->dispatchTaskEvent(SceneReplaceTransitionDidStart{});
    engine().show(std::move(scene));
}

Node& SceneMgr::addView(std::unique_ptr<Node> node) const { return getScene().add(std::move(node)); }

Node& SceneMgr::addTopView(std::unique_ptr<Node> node, int level) const {
    return getScene().add(std::move(node), level);
}

void SceneMgr::performWithDelay(std::function<void()> call, float seconds) const {
    getScene().after(seconds, std::move(call));
}

int SceneMgr::raiseZOrder() {
    constexpr int highest = 100'000'000;
    const int given = ++zOrder_;
    // At 100'000'000 the next call returns 100'000'001 and sets the counter to 1, so the one after
    // returns 2.
    if (zOrder_ > highest) zOrder_ = 1;
    return given;
}
