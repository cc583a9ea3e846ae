/*
 * Hands out the help topics of a configuration table in display order: first their keys, then the
 * entries of one topic.
 */
#include "game/task/HelpTable.h"

#include "core/tables/ConfigTable.h"

#include <algorithm>
#include <map>

template <>
Fields<HelpEntry> fieldsOf() {
    return {{"name", &HelpEntry::name, required},
            {"describe", &HelpEntry::describe, required},
            {"icon", &HelpEntry::icon, required},
            {"sort", &HelpEntry::sort, required}};
}

namespace {

/// The topic's position is the only key, and holds the entries by their keys.
using Topic = std::map<std::string, std::map<std::string, HelpEntry>>;
const ConfigTable<Topic> topics{"f_help_system"};

}  // namespace

namespace f_help_system {

std::vector<std::string> getTitleType() {
    std::vector<std::string> keys;
    // The sort below reads a topic's first position, so an empty one must not get in.
    for (const auto& [key, topic] : topics)
        if (!topic.empty()) keys.push_back(key);
    // A topic has no rank of its own, so its first position decides. Compared as whole numbers, 9
    // comes before 10; as text, 10 would come first.
    std::ranges::sort(keys, {}, [](const auto& key) { return text::toWhole(topics[key].begin()->first); });
    return keys;
}

std::vector<Detail> getDetailType(std::string_view topic) {
    std::vector<Detail> details;
    for (const auto& [position, entries] : topics[topic])
        for (const auto& [key, entry] : entries) details.push_back({key, entry});
    std::ranges::sort(details, {}, [](const Detail& detail) { return detail.value.sort; });
    return details;
}

}  // namespace f_help_system
