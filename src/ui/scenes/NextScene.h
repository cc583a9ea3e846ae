#pragma once

#include "core/SceneId.h"
#include "core/Services.h"

#include <functional>
#include <utility>
#include <vector>

/// Callbacks that run when a given scene is next entered. The session owns them.
///
///     gNextScene->openViewInNextScene(SceneId::CityScene, [] { openArena(); });   // after the battle
class NextScene {
public:
    void openViewInNextScene(SceneId scene, std::function<void()> call) {
        calls_.emplace_back(scene, std::move(call));
    }
    void clearNextEnterCallback() { calls_.clear(); }
    /// Runs the callbacks that wait for this scene; the entering scene calls it.
    void run(SceneId scene);

private:
    std::vector<std::pair<SceneId, std::function<void()>>> calls_;
};

inline constexpr Service<NextScene> gNextScene;
