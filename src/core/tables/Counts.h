#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"

/// A table's amounts as the server would send them, by code: the form that the reward pop-up takes.
inline Data countsOf(const Amounts<double>& amounts) {
    Data counts = Data::map();
    for (const auto& [code, count] : amounts) counts.set(code, count);
    return counts;
}
