/*
 * Defines the table of the institute's branches, which pairs each tree's title and columns with
 * the messages that open and close it.
 */
#include "game/research/views/Branches.h"

#include "ui/screens/NotificationCenter.h"

#include <algorithm>

const std::array<Branch, 4> branches{{
    {Branch::Economics, "Institute_3", 4, true,
     [](const TaskTechnology& task) { _GSN(SHOW_ECONOMICSVIEW{task}); },
     [] { _GSN(REMOVE_ECONOMICSVIEW{}); }},
    {Branch::CityDefence, "Institute_1", 3, false,
     [](const TaskTechnology& task) { _GSN(SHOW_CITYDEFENCEVIEW{task}); },
     [] { _GSN(REMOVE_CITYDEFENCEVIEW{}); }},
    {Branch::Military, "Institute_2", 4, true,
     [](const TaskTechnology& task) { _GSN(SHOW_MILITARYVIEW{task}); }, [] { _GSN(REMOVE_MILITARYVIEW{}); }},
    {Branch::MonsterHunter, "Institute_4", 3, false,
     [](const TaskTechnology& task) { _GSN(SHOW_MONSTERHUNTERVIEW{task}); },
     [] { _GSN(REMOVE_MONSTERHUNTERVIEW{}); }},
}};

// Searches by type because the rows are not in enum order: Military is 1 but stands third. The
// result is dereferenced unchecked, so a new enumerator needs a row here.
const Branch& branchOf(Branch::Type type) { return *std::ranges::find(branches, type, &Branch::type); }
