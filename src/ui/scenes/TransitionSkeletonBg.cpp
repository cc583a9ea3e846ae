/*
 * Builds a picture with animated figures on it, and fits backgrounds to the screen; the caller
 * combines the two.
 */
#include "ui/scenes/TransitionSkeletonBg.h"

#include "engine/Engine.h"
#include "engine/nodes/Skeleton.h"
#include "engine/nodes/Sprite.h"

#include <algorithm>

std::unique_ptr<Node> createTransitionSkeletonBg() {
    auto background = std::make_unique<Sprite>("transition_1.jpg");
    for (const char* name : {"sp_transition", "sp_transition_effect_xg"}) {
        auto figure = Skeleton::load(name);
        // A missing figure is left out, and the picture still appears.
        if (!figure) continue;
        figure->align(anchor::leftBottom, {668, 0});
        figure->play("idle");
        background->add(std::move(figure), 1);
    }
    return background;
}

void coverScreen(Node& background) {
    const Size screen = engine().screen();
    const Size own = background.size();
    // The larger ratio leaves no bare strip: 1000 by 500 on a screen of 1500 by 1000 is scaled by
    // 2, and 500 of the width is cut off.
    background.setScale(std::max(screen.width / own.width, screen.height / own.height));
    background.align(anchor::centre, screen.at(anchor::centre));
}
