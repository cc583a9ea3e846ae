#pragma once

#include <string>
#include <utility>
#include <vector>

/// Amounts by the code of a resource, item or building, in the order of the table.
template <class Number>
using Amounts = std::vector<std::pair<std::string, Number>>;

/// The cost of a building, soldier, research and the like. Table rows derive from it:
///
///     if (!ask(IsPayable{soldierRow, count}).value_or(false)) …
struct Cost {
    double need_time = 0;  ///< seconds
    Amounts<double> need_res;
    Amounts<double> need_item;
    Amounts<int> need_build;  ///< the building levels required
};
