#pragma once

#include "base/Words.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

class Building;

/// One thing that the next level of a building needs.
struct UpgradeNeed {
    enum class Kind {
        Cost,      ///< can be made up for with diamonds
        Standing,  ///< another building, or the lord's level
        Queue,     ///< a building whose work keeps one busy
    };
    Kind kind{};
    std::string icon;
    float iconScale = 1;
    Finished text;
    Finished amount;
    bool isMet = true;
    std::function<void()> help;               ///< leads to where it is had; none where nothing does
    std::function<void()> tap;                ///< the same for a tap on the row itself, which shows no button
    std::function<void()> tell;               ///< says that it is missing
    std::shared_ptr<const Building> working;  ///< what the queue works on
};

/// Costs first, then what must stand, then the queues if none is free.
std::vector<UpgradeNeed> needsOf(const Building& building);
