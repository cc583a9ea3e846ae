#pragma once

#include "base/Words.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Building;
struct BuildingRow;

/// One thing that a level of a building needs.
struct UpgradeNeed {
    enum class Kind {
        Cost,      ///< can be made up for with diamonds
        Standing,  ///< another building at some level
        Absent,    ///< the same, but the player has none of its kind
        Lord,      ///< the lord's level
        Queue,     ///< a building whose work keeps a queue busy
    };
    Kind kind{};
    std::string icon;
    float iconScale = 1;
    Finished text;
    bool isMet = true;
    std::function<void()> help;               ///< leads to where it is had
    std::function<void()> tell;               ///< says that it is missing
    std::shared_ptr<const Building> working;  ///< what the queue works on

    /// Whether it also stops a work that is done at once for diamonds.
    bool stopsDiamonds() const { return kind != Kind::Cost && kind != Kind::Queue; }
};

/// The upgrade dialog and the building picker word their needs differently.
enum class WorkKind { Upgrade, Construction };

/// What it takes to reach the row's level: costs first, then what must stand, then the queues if none is
/// free.
std::vector<UpgradeNeed> needsOf(const BuildingRow& row, WorkKind work);
