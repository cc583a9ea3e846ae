#pragma once

#include "engine/Geometry.h"
#include "game/camelot/avatars/MapRecords.h"

#include <array>
#include <string>
#include <string_view>

// How a lord's figure is put together from the frames of several sheets.

/// The kinds of sheets. All but the last are layers of a lord; an `NPC` is a whole person of the town.
enum class ActorKind { Actor, Weapon, Wing, Mounts, NPC };

namespace avatar {

inline constexpr const char *STATE_RUN = "run", *STATE_STAND = "stand";
inline constexpr const char *PART_UP = "up", *PART_BOTTOM = "bottom";

/// Clockwise from the north, which is up the screen.
enum Direction {
    DIR_NORTH = 1,
    DIR_EAST_NORTH,
    DIR_EAST,
    DIR_EAST_SOUTH,
    DIR_SOUTH,
    DIR_WEST_SOUTH,
    DIR_WEST,
    DIR_WEST_NORTH
};

/// The sheets hold three directions; the west is the east mirrored.
struct DrawnDirection {
    int direction = 0;
    bool mirrored = false;
};
DrawnDirection getDrawnDirection(int direction);

/// The direction of a way on a map whose y grows southwards. The four main directions cover 30 degrees each.
Direction computerDir(Vec2 from, Vec2 to);

/// The order of drawing. What is above the layers stands on the avatar itself.
enum Level {
    Z_SHADOW = 10,
    Z_MOUNTS_BOTTOM = 20,
    Z_WING_B = 30,
    Z_ACTOR = 40,
    Z_MOUNTS_UP = 50,
    Z_WEAPON = 60,
    Z_WING_F = 70,
    Z_TRANSFER_EFF = 99,
    Z_UI = 100
};

/// Of the same kind, or of the race where there is one, when no sheet has this id.
int getDefaultId(ActorKind kind, int id);
/// All races share the sheets of wings: 1205 for 2205.
int foldWing(int wing);
/// What a game that lacks its third package can show of it.
AvatarLook ofSmallPackage(const AvatarLook& look);

/// One picture of a figure and how it is shown. A layer without an id is hidden.
struct Layer {
    ActorKind kind = ActorKind::Actor;
    int id = 0;
    std::string_view part;  ///< of a mount
    int level = 0;
    Vec2 position;  ///< from the feet of who stands on the ground, or from the hooves

    explicit operator bool() const { return id != 0; }
};
enum Slot { Body, BottomMounts, UpMounts, Wing, Weapon };
inline constexpr int slots = 5;

struct Pose {
    std::array<Layer, slots> layers;
    std::string action;  ///< of all layers: "run", or "mrun" on a mount
    DrawnDirection drawn;
};
/// Without `oneWing` the wings are looked up under their own ids.
Pose compose(const AvatarLook& look, std::string_view state, int direction, bool oneWing = true);

}  // namespace avatar
