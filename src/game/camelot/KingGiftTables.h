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

/// How many boxes the king gives when so many players are there. Nothing asks for these yet.
struct CamelotGiftGeneralRow {
    int player_min = 0, player_max = 0;  ///< both included
    int total_num = 0;
    std::map<int, int> type_and_num;  ///< the boxes of each type
};
extern const ConfigTable<CamelotGiftGeneralRow> camelot_gift_general;

/// A place in the town, by its number. Nothing asks for these either.
struct CamelotPointRow {
    int x = 0, y = 0;
};
extern const ConfigTable<CamelotPointRow> camelot_point;

/// How many of these boxes a player may receive in a day.
int kingBoxesADay();
