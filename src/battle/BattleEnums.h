#pragma once

// The words and numbers that the rules share with their record, their events and their users.

#include <cstdint>

namespace battle {

/// As the server numbers them: `pk_type`.
enum class BATTLE_TYPE {
    PVP_GUIDE = 0,
    PVE_DNF = 2,
    PVP_ARENA = 3,
    PVE_DUNGEON = 4,
    PVE_BOSS = 6,
    PVP_WORLD_BOSS = 11,
    PVP_WORLD_CHALLANGE = 12,
    PVE_ANCIENT_EP = 14,
    PVP_CROSS_ARENA = 15,
    EVE_DEBUG = 999,
};

/// A team only stands, runs or attacks, and the rules give its figures no other state. The rest are poses
/// that a stage plays.
enum class TEAM_STATES : std::uint8_t { STAND, RUN, ATTACK, HURT, HURT2, FALL, SKILL, DEAD };

/// `FRONT` faces the higher columns.
enum class TEAM_DIRECTION : std::uint8_t { BACK, FRONT };

enum class TeamKind : std::uint8_t { Soldiers, Wall, Monster };

enum class RowChange : std::uint8_t { None, ToLowerY, ToHigherY };

/// How a hit turned out. `Aegis` halves it.
enum class Outcome : std::uint8_t { Plain, Crit, Aegis, Dodge };

/// Teams and figures are numbered from 1 as they are made. A number stays good for the whole battle, also
/// after death; 0 is nobody.
using TeamNo = int;
using FigureNo = int;

/// A place on the grid. Columns count from 1 to 72 and cell rows from 1 to 24; a team may stand beyond them.
struct Cell {
    int x = 0, y = 0;
    friend bool operator==(const Cell&, const Cell&) = default;
};

/// Seconds of one frame, the only step in which battle time passes.
inline constexpr double frameTime = 0.033;
inline constexpr int BATTLE_TIME_LIMIT = 180;  ///< seconds

inline constexpr int teamPositions = 9;
inline constexpr int teamSlots = 15;
/// The most soldiers beside a hero, who takes three slots.
inline constexpr int BATTLE_SOLDIER_NUM = 12;
inline constexpr double fullAnger = 1000;

// --- Pixels a second
inline constexpr double SOLDIER_COVER_SPEED = 100;
inline constexpr double G_ARROW_SPEED = 600;
inline constexpr double G_MAGIC_SPEED = 600;

}  // namespace battle
