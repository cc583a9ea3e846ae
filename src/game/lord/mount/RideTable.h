#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"
#include "game/lord/equip/EquipTables.h"

#include <string>
#include <vector>

/// What a lord can ride, as the screen of his mounts lists it.
struct RideRow {
    enum Type { Normal = 1, Special = 2 };
    int type = Normal;
    std::string grade;  ///< the level of a normal one; lists are sorted by it
    std::string key;    ///< "normal" or "special"
    std::string name;
    Amounts<int> advance;   ///< what a normal one's next level costs
    Amounts<int> exchange;  ///< the fragments a special one costs
};
extern const ConfigTable<RideRow> rides;
/// What each of them does for the army and the city. Those of all reached and owned mounts add up.
extern const ConfigTable<std::vector<GearEffect>> rideEffects;
