#pragma once

#include "base/Record.h"

#include <optional>
#include <tuple>
#include <vector>

/// A list that must not be empty.
template <class Value>
struct Several {
    std::vector<Value> all;
};
template <class Value>
bool readValue(Several<Value>& several, const Data& data, Reading& reading) {
    if (!data.isList() || data.size() == 0) return reading.problem("not a list with entries");
    return readValue(several.all, data, reading) && several.all.size() == data.size();
}

template <class Value>
bool readParameter(Value& value, const Data& data, Reading& reading) {
    return data ? readValue(value, data, reading) : reading.problem("a parameter is missing");
}
template <class Value>
bool readParameter(std::optional<Value>& value, const Data& data, Reading& reading) {
    return !data || readValue(value.emplace(), data, reading);
}

/// Reads the parameter of a check or an action into the types that it wants: one value stands alone, several
/// stand in a list, and a `std::optional` may be absent. Nothing comes back when they don't fit.
template <class... Parameters>
std::optional<std::tuple<Parameters...>> readParameters(const Data& data, Reading& reading) {
    constexpr bool isList = sizeof...(Parameters) > 1;
    if (isList && (!data.isList() || data.size() > sizeof...(Parameters))) {
        reading.problem("not a list of the right length");
        return std::nullopt;
    }
    std::tuple<Parameters...> parameters;
    const auto readAll = [&](auto&... each) {
        [[maybe_unused]] int position = 0;
        return (readParameter(each, isList ? data[++position] : data, reading) && ...);
    };
    return std::apply(readAll, parameters) ? std::optional(std::move(parameters)) : std::nullopt;
}
