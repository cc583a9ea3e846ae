#pragma once

#include "core/SceneId.h"
#include "core/Services.h"

#include <functional>
#include <utility>
#include <vector>

/// Callbacks that run when a given scene is next entered. The session owns them. A battle has its own way
/// back: see `WayBack`.
///
///     gNextScene->openViewInNextScene(SceneId::CityScene, [] { openArena(); });   // once he is there
class NextScene {
public:
    void openViewInNextScene(SceneId scene, std::function<void()> call) {
        calls_.emplace_back(scene, std::move(call));
    }
    /// Runs the callbacks that wait for this scene; the entering scene calls it.
    void run(SceneId scene);

private:
    std::vector<std::pair<SceneId, std::function<void()>>> calls_;
};

inline constexpr Service<NextScene> gNextScene;
