#pragma once

#include <functional>

// Orders to the figures on the city map. Nobody obeys them in a scene without that map.

/// Sets up the heroes of the parade ground anew, after their formation has been saved.
struct ApplyHeros {};

/// The opening story's march: the heroes of the parade ground run off with their soldiers, and the camera
/// follows. `done` is called when the camera has stopped.
struct StartAttackMonster {
    std::function<void()> done;
};
