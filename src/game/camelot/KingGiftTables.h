#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <map>

/// One type of the king's boxes, under its number.
struct CamelotGiftRow {
    int limit = 1;                          ///< players who fill it; also what an unknown type needs
    int open_time = 0;                      ///< seconds after which it opens for who has grabbed it
    std::map<int, Amounts<double>> reward;  ///< its stages, by the players who have grabbed it
};
extern const ConfigTable<CamelotGiftRow> camelot_gift;

/// How many of these boxes a player may receive in a day.
int kingBoxesADay();
