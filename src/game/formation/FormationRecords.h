#pragma once

#include "core/LorwickConfig.h"
#include "game/formation/FormationEnums.h"
#include "game/hero/HeroRecords.h"

#include <cstdint>
#include <map>
#include <string>

/// Hero ids by place, 1 to 9.
using FormationOrder = std::map<int, std::string>;
/// Formations by their numbers.
using Formations = std::map<int, FormationOrder>;

/// Reads the `formation` of an answer. A hero whose place is not 1 to 9, or is taken already, is left out.
Formations readFormations(const Data& formation);

/// What the server keeps for one `FORMATION_PROXY_TYPE`.
struct FormationStore {
    Formations formation;
    int soldier_num = 0;  ///< the ancient expedition's stock

    /// Empty when nothing is stored under the number.
    FormationOrder orderOf(int form) const;
};

/// A formation as it stood when it was sent, for a save or with a battle.
struct LineUp {
    FORMATION_PROXY_TYPE type = FORMATION_PROXY_TYPE::PRESET;
    int form = formation::defaultPreset;  ///< its number in the store
    FormationOrder order;
    HeroRecords heroes;  ///< the placed ones, with their soldiers and rows

    std::int64_t sword() const;
    /// The request field `form_json`.
    std::string formJson() const;
};

struct EnemyFormation {
    /// By place. A record without an id is a squad of soldiers alone.
    std::map<int, HeroRecord> order;
    std::string hsword = "0";  ///< the power: a number, or a text such as "???"
};

/// Reads `hformation` and `hsword`. An entry without hero or place is left out.
EnemyFormation readEnemyFormation(const Data& info);
