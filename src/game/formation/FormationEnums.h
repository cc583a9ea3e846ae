#pragma once

/// The kinds of formation screens. `FormationKinds.h` has a row for each.
enum class FORMATION_TYPE {
    eNormal = 0,
    ePreWar = 1,
    eCompare = 2,
    eArena = 5,
    eArenaPreWar = 6,
    eDungeonDnf = 7,
    eDungeonDnfPre = 8,
    eDefence = 9,
    eAncientEpPre = 12,
    eWorldBoss = 13,
};

/// What a formation is made for. Only before a battle does the barracks' stock limit the squads.
enum class FMT_FUNC_TYPE { PRESET, PREWAR, DEFEND };
/// Selects the copy of the heroes that a screen edits.
enum class FMT_SCENE_TYPE { NOR, ARENA, CITY_WALL, ANCIENT_EP_S };
enum class FormationSide { eWe = 1, eEnemy = -1 };

namespace formation {

/// Places count from 1, line by line: 1 to 3 are the front line, 7 to 9 the back line.
inline constexpr int places = 9, placesInLine = 3;
/// A hero's row in his squad counts from 0, the front.
inline constexpr int rows = 3;
/// A squad with fewer soldiers is short of them.
inline constexpr int SOLDIER_MAX_NUM = 12;
/// The preset with which campaign and guild boss are fought, and which makes the lord's power.
inline constexpr int defaultPreset = 1;

constexpr bool isPlace(long long place) { return place >= 1 && place <= places; }
constexpr bool isRow(int row) { return row >= 0 && row < rows; }
constexpr bool isFrontLine(int place) { return place <= placesInLine; }

}  // namespace formation
