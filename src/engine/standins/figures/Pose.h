#pragma once

#include "engine/standins/figures/Kit.h"

/// A figure at one moment. Lengths are shares of its height, angles are degrees as `swung` takes them.
struct Pose {
    float arm = 50;     ///< the weapon's
    float blade = 150;  ///< where the weapon points
    float guard = 40;   ///< the other arm, with shield or bow
    float lean = 0;     ///< of the upper body, forwards
    float step = 0;     ///< of the whole figure, forwards
    float stride = -9;  ///< of the left leg; the right one does the opposite
    float knees = 0;    ///< how far both are bent
    float lift = 0;     ///< above the ground
    float fall = 0;     ///< backwards: at 90 it lies
    float power = 0;    ///< 0 to 1: a drawn bow, a glowing staff, the trail of a blade
    float pain = 0;     ///< 0 to 1: the flash of a hit
    float aura = 0;     ///< 0 to 1: the light of a skill
    float cycle = 0;    ///< radians within a stride or a breath
    float rocking = 5;  ///< of a running mount
    bool runs = false;
};

/// What the picture's words ask for: "stand", "run", "attack", "skill", "hurt", "hurt2", "float" or "dead".
Pose poseOf(const Wanted& wanted, const Kit& kit);
