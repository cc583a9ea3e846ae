/*
 * Draws the row anew at each change: the old stars go, then come dark ones for all levels and lit
 * ones on top for those reached.
 */
#include "game/task/achievements/views/AchievementStarLevelLayout.h"

#include "engine/nodes/Sprite.h"

void AchievementStarLevelLayout::setCurNum(int reached, int all) {
    reached_ = reached;
    all_ = all;
    redraw();
}

void AchievementStarLevelLayout::setSpace(float space) {
    space_ = space;
    redraw();
}

void AchievementStarLevelLayout::redraw() {
    removeChildren();
    // Whole-number halving: 5 stars give middle 3 and steps -2 to 2, 4 give middle 2 and steps -1
    // to 2.
    const int middle = (all_ + 1) / 2;
    const auto addStars = [&](int count, const char* name, const char* picture) {
        for (int level = 1; level <= count; ++level) {
            auto& star = make<Sprite>(picture);
            star.setName(name);
            star.setPosition({static_cast<float>(level - middle) * space_, 0});
        }
    };
    addStars(all_, "star", "star_big_normal.png");
    addStars(reached_, "litStar", "star_big_light.png");
}
