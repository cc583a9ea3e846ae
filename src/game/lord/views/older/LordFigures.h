#pragma once

#include "base/Data.h"
#include "base/Words.h"

#include <string>
#include <vector>

/// The numbers of the lord's statistics screen, ready to be shown. Battles, guild, production and territory
/// come from the server's `statistics`; the rest is worked out from the city and the tables.
namespace lordFigures {

struct Line {
    Finished label;
    std::string value;
};
struct Group {
    const char* title;  ///< a text key
    std::vector<Line> lines;
};

/// Achievements, rating, heroes, soldiers and battles.
std::vector<Line> ofLord(const Data& statistics);
/// Army, resources, technology, territory, guild and defence.
std::vector<Group> ofCity(const Data& statistics);

}  // namespace lordFigures
