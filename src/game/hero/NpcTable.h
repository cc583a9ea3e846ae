#pragma once

#include "core/tables/ConfigTable.h"

/// A person who gives and takes tasks.
struct NpcRow {
    struct Place {
        int x = 0, y = 0;
    };
    std::optional<int> castle;  ///< 1: the quick task panel opens his dialogue
    std::string model;
    int title = 0;
    Place pos;            ///< pixels on the map of the people
    std::string funtion;  ///< the game function that his dialogue leads to, if any
};
/// By id, as a number or a text: `npcs[10008].funtion`.
extern const ConfigTable<NpcRow> npcs;
