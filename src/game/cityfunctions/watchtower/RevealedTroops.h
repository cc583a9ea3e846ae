#pragma once

#include "game/city/CityRecords.h"

#include <string>
#include <vector>

/// What the watchtower knows of the troops on a march: exact counts, else estimated ones, else the mere
/// kinds.
struct RevealedTroops {
    struct Kind {
        std::string name;   ///< a text key
        std::string count;  ///< empty: not known
    };

    explicit RevealedTroops(const ObservationTowerDataStruct::Offensive& march);

    std::string total, heroes;  ///< "?": not known
    std::vector<Kind> kinds;
};
