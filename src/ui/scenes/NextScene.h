#pragma once

#include "core/SceneId.h"
#include "core/Services.h"

#include <functional>
#include <utility>
#include <vector>

/// What shall happen when the player comes to another scene, or back to this one. Belongs to the session.
///
///     gNextScene->openViewInNextScene(SceneId::CityScene, [] { openArena(); });   // after the battle
class NextScene {
public:
    void openViewInNextScene(SceneId scene, std::function<void()> call) {
        calls_.emplace_back(scene, std::move(call));
    }
    void clearNextEnterCallback() { calls_.clear(); }
    /// The scene that enters calls this.
    void run(SceneId scene);

private:
    std::vector<std::pair<SceneId, std::function<void()>>> calls_;
};

inline constexpr Service<NextScene> gNextScene;
