#pragma once

#include "core/tables/ConfigTable.h"

#include <map>
#include <string>
#include <vector>

/// What a title of the kingdom, or a wonder, does to one kind of target.
struct TitleBuff {
    std::string target_f;  ///< part of the text key "buff_name_TARGET_ATTRIBUTE"
    int judge = 1;         ///< 2: takes instead of giving
    Data effect_show;      ///< shares by attribute; "" for none
};
/// By the number of the title, or by the id of the wonder.
extern const ConfigTable<std::vector<TitleBuff>> kingdomTitles;

/// "Attack +10%" for each effect of a title or a wonder, with `between` them.
std::string describeEffects(const std::string& title, const std::string& between);

/// The effects of a wonder by their targets.
std::map<std::string, Data> getWonderBuff(const std::string& wonder);

/// A lair on the world map.
struct LairRow {
    int hero_head = 0;
    double change_time = 0;
    Data de_id;  ///< what a scout finds there, with its count
};
extern const ConfigTable<LairRow> lairs;
