#pragma once

#include "core/tables/ConfigTable.h"

#include <string>

// What two of the older screens show in place of the guild's own rallies and ranking.

struct SampleRallyRow {
    std::string name1, name2;  ///< who leads it, and against whom
    double times = 0;          ///< seconds until it starts
    int type = 1;              ///< 1: the left side is red
};
extern const ConfigTable<SampleRallyRow> sampleRallies;

struct SampleRankRow {
    std::string name;
    std::string uid;  ///< empty for the player himself
    double sword = 0;
};
/// By place, from 1 on.
extern const ConfigTable<SampleRankRow> sampleRanking;
