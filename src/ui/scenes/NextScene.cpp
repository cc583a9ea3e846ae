/*
 * Splits off the callbacks due for a scene and runs them in the order they were added.
 */
#include "ui/scenes/NextScene.h"

#include "base/Guard.h"

#include <algorithm>

void NextScene::run(SceneId scene) {
    const auto due = std::stable_partition(calls_.begin(), calls_.end(),
                                           [&](const auto& entry) { return entry.first != scene; });
    std::vector<std::pair<SceneId, std::function<void()>>> now(std::make_move_iterator(due),
                                                               std::make_move_iterator(calls_.end()));
    // Erased before the calls, so a callback may register another without disturbing the loop.
    calls_.erase(due, calls_.end());
    for (auto& [id, call] : now) guarded("what waited for the next scene", call);
}
