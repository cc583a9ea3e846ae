#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// One piece of advice of the game's help.
struct HelpEntry {
    std::string name, describe;  ///< text keys
    std::string icon;            ///< a picture, without its ending
    int sort = 0;                ///< its place in the topic, from 1
};

namespace f_help_system {

struct Detail {
    std::string name;  ///< the entry's key
    HelpEntry value;
};

struct Topic {
    int sort = 0;  ///< its place among the topics, from 1
    std::map<std::string, HelpEntry> entries;
};

/// All topics by their keys.
std::map<std::string, Topic> getData();
/// The keys of the topics, in their order.
std::vector<std::string> getTitleType();
inline std::vector<std::string> getValue() { return getTitleType(); }
/// The entries of a topic in their order; none for what is no topic.
std::vector<Detail> getDetailType(std::string_view topic);

}  // namespace f_help_system
