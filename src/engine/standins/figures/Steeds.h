#pragma once

#include "engine/standins/figures/Clay.h"

#include <optional>

struct Pose;

/// What a rider can sit on. All are of one height at the saddle, for riders of the height 1.
struct Steed {
    enum class Kind { Horse, Wolf, Bear, Deer, Lion, Tiger, Ram, Griffin, Dragon };

    Kind kind = Kind::Horse;
    Color coat, mane;
    Color saddle;
    std::optional<Stuff> faceplate, breastplate;
};

/// The mount of a lord by its number: 1 to 8 are horses, from 501 on come the rarer ones.
Steed steedOf(int mount);

/// Which parts are shown, where a picture of its own lies over the rider.
struct SteedRoles {
    Clay::Role front = Clay::Role::Shown, trunk = Clay::Role::Shown, back = Clay::Role::Shown;
};
/// The joint is under its hooves and rears with it.
void drawSteed(Clay& clay, const Joint& body, const Steed& steed, const Pose& pose,
               const SteedRoles& roles = {});
