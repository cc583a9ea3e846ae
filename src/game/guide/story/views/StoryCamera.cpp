/*
 * Builds the story's camera moves as actions that shift and scale the map; running them is left to
 * the caller.
 */
#include "game/guide/story/views/StoryCamera.h"

#include "engine/Engine.h"

namespace storyCamera {

namespace {

Action fly(float seconds, Vec2 position, float scale) {
    return act::together({act::moveTo(seconds, position), act::scaleTo(seconds, scale)});
}

Action speed(float factor) {
    return act::call([factor] { engine().setPlaySpeed(factor); });
}

}  // namespace

Action panToGate() { return fly(2.5f, {-1250, -200}, 0.7f); }

Action closeOnCatapults() { return fly(0.6f, {-2119, -211}, 0.89f); }

// The speed falls from 0.4 to 0.15 and climbs back in steps. The last step restores 1, so whoever
// ends this action early must reset the speed, as LoginStoryScene does on exit.
Action sweep() {
    const Action slowing = act::sequence({act::wait(0.2f), speed(0.15f)});
    const Action quickening =
        act::sequence({speed(0.2f), act::wait(0.1f), speed(0.4f), act::wait(0.1f), speed(0.6f)});
    return act::sequence({speed(0.4f), act::wait(0.04f),
                          act::together({act::moveTo(0.45f, {-1649, -723}), slowing}),
                          act::together({fly(0.3f, {-2096, -950}, 1.2f), quickening}), speed(1)});
}

}  // namespace storyCamera
