/*
 * Loops the animation of a monster's current state, beginning with standing each time it is taken
 * from its pool.
 */
#include "game/world/map/views/objects/CreepsSprite.h"

#include "game/world/map/views/objects/WorldAnimations.h"

CreepsSprite::CreepsSprite(CreepsType type) : type_(type) {}

void CreepsSprite::play() {
    // Without this, a reused monster that last stood would count as unchanged and not move.
    state_.clear();
    setState(CreepsActionState::stand);
}

void CreepsSprite::setState(const std::string& state) {
    if (state == state_) return;
    state_ = state;
    stopActions();
    run(act::forever(act::play(getCreepsAnimation(type_, state))));
}
