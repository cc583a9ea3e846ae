#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <optional>
#include <string>

/// A title by its id, "TT120". Its picture is "lord_title_TT120.png" and its name the text
/// "title_name_TT120".
struct TitleRow {
    enum Type { Permanent = 1, Timed = 2 };
    std::string icon;
    int kind = 0;
    int show = 0;  ///< 1: listed also while the lord doesn't own it
    int sort = 0;
    int type = Permanent;
    std::optional<int> time;  ///< seconds that a timed title lasts once won
    Amounts<int> params;      ///< what wins it: an achievement's level, "arena_rank" or "union_ce"
};
extern const ConfigTable<TitleRow> lordTitles;
