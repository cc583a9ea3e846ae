/*
 * Creates the transition picture and fits a background to the screen.
 */
#include "game/core/TransitionSkeletonBg.h"

#include "engine/Engine.h"
#include "engine/Sprite.h"

#include <algorithm>

std::unique_ptr<Node> createTransitionSkeletonBg() { return std::make_unique<Sprite>("transition_1.jpg"); }

void coverScreen(Node& background) {
    const Size screen = engine().screen();
    const Size own = background.size();
    // The larger ratio leaves no gap: 1000 x 500 on 2000 x 1500 gives 2 and 3, and scale 3 yields
    // 3000 x 1500.
    background.setScale(std::max(screen.width / own.width, screen.height / own.height));
    background.align(anchor::centre, screen.at(anchor::centre));
}
