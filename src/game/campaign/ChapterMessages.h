#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string>

// The screens between the campaign's map and a battle, all for `openViewEx`.

/// The stages of a chapter, with the other unlocked chapters of its difficulty on the pages beside it.
struct ChapterDetail {
    std::string chapter_id;
};

/// Sweeps a stage and lists the results.
struct Raids {
    std::string stage_id;
    int times = 1;
};
/// An event of `gEvent`: the player has closed that list.
struct RAIDS_END {
    std::string stage_id;
};

/// Names a box of a chapter: a boss box by its stage, a star box by the stars that it needs.
struct ChapterBox {
    std::string chapter_id;
    std::string stage_id;
    int receive_star = 0;

    bool isBossBox() const { return !stage_id.empty(); }
};
/// Shows what a box holds, and claims it if it waits.
struct StageReward {
    ChapterBox box;
};
/// A waiting box flies to the middle of the screen and opens; the next tap claims it.
struct BoxRecv {
    std::optional<ChapterBox> box;  ///< without one nothing is claimed
    std::optional<Vec2> icon_pos;   ///< from where on the screen; unset: the middle
};
