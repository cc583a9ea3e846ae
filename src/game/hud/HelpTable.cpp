/*
 * Reads the help table and gives its topics and entries in the order of their sort numbers.
 * getTitleType() works on the map that getData() builds, while getDetailType() reads the table
 * directly. The results are copies, built anew by each call, so callers may keep or change them.
 */
#include "game/hud/HelpTable.h"

#include "core/tables/ConfigTable.h"

#include <algorithm>

template <>
Fields<HelpEntry> fieldsOf() {
    return {{"name", &HelpEntry::name, required},
            {"describe", &HelpEntry::describe, required},
            {"icon", &HelpEntry::icon, required},
            {"sort", &HelpEntry::sort, required}};
}

namespace {

/// The topic's position is the only key, and holds the entries by their keys.
using TopicRow = std::map<std::string, std::map<std::string, HelpEntry>>;
const ConfigTable<TopicRow> table{"f_help_system"};

}  // namespace

namespace f_help_system {

std::map<std::string, Topic> getData() {
    std::map<std::string, Topic> topics;
    // The position is a text key: "3" becomes sort 3, and one that is no number becomes 0. Were
    // there several positions in a row, the last would win.
    for (const auto& [key, row] : table)
        for (const auto& [position, entries] : row)
            topics[key] = {static_cast<int>(text::toWhole(position).value_or(0)), entries};
    return topics;
}

std::vector<std::string> getTitleType() {
    const auto topics = getData();
    std::vector<std::string> keys;
    for (const auto& [key, topic] : topics) keys.push_back(key);
    // The map yields the keys by alphabet, so they are sorted again by position. Topics with equal
    // positions have no fixed order among themselves.
    std::ranges::sort(keys, {}, [&](const std::string& key) { return topics.at(key).sort; });
    return keys;
}

std::vector<Detail> getDetailType(std::string_view topic) {
    std::vector<Detail> details;
    for (const auto& [position, entries] : table[topic])
        for (const auto& [key, entry] : entries) details.push_back({key, entry});
    std::ranges::sort(details, {}, [](const Detail& detail) { return detail.value.sort; });
    return details;
}

}  // namespace f_help_system
