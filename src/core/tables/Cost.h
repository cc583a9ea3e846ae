#pragma once

#include <string>
#include <utility>
#include <vector>

/// By the codes of resources, items or buildings, in the order of the table.
template <class Number>
using Amounts = std::vector<std::pair<std::string, Number>>;

/// What buildings, soldiers, research and the like cost. Rows of tables are such costs:
///
///     if (!ask(IsPayable{soldierRow, count}).value_or(false)) …
struct Cost {
    double need_time = 0;  ///< seconds
    Amounts<double> need_res;
    Amounts<double> need_item;
    Amounts<int> need_build;  ///< levels that must stand
};
