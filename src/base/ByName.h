#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <unordered_map>

struct NameHash : std::hash<std::string_view> {
    using is_transparent = void;
};

/// Values by name, found without making a string of the name first.
template <class Value>
using ByName = std::unordered_map<std::string, Value, NameHash, std::equal_to<>>;
