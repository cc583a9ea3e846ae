#pragma once

#include "core/tables/ConfigTable.h"

#include <map>
#include <string>
#include <vector>

/// An item that strengthens the city for a time. The first one of an entry tells how the entry looks.
struct IncreaseRow {
    std::string item;      ///< empty: the entry has none
    int coexist = 1;       ///< of the very first row: 0 when those of the group exclude each other
    std::string name_key;  ///< a text key, as the next one
    std::string desc_key;
    std::string pic_key;  ///< its icon, and where the entry leads
};
/// Entries by their numbers.
using IncreaseGroup = std::map<int, std::vector<IncreaseRow>>;
/// By the numbers of the groups.
extern const ConfigTable<IncreaseGroup> increases;

/// How long soldiers can hide, in seconds, by the number of the choice.
extern const ConfigTable<double> hidingTimes;

/// Where an item stands; zeros for one that stands nowhere.
struct IncreasePlace {
    int group = 0;
    int entry = 0;
};
IncreasePlace getIdLvByItem(const std::string& item);
/// Whether both may run at a time. Never two strengths of one kind, whose ids differ in the last character.
bool checkCoexistByItem(const std::string& a, const std::string& b);
