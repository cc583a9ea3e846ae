#pragma once

#include "localserver/Actions.h"
#include "localserver/state/Day.h"

#include <string_view>

namespace localserver {

/// The map under that key, which is made if there is none.
inline Data mapAt(Data parent, std::string_view key) {
    if (!parent[key].isContainer()) parent.set(key, Data::map());
    return parent[key];
}

/// Until `isNewDay` is true again; at least 1.
inline std::int64_t secondsLeftToday(const Caller& caller) {
    return nextMidnight(caller.now) - static_cast<std::int64_t>(caller.now);
}

/// True once on every day that `record` has not seen, which it notes under "day".
inline bool isNewDay(const Caller& caller, Data record) {
    const std::int64_t today = dayOf(caller.now);
    if (record["day"].asWhole() == today) return false;
    record.set("day", today);
    return true;
}

}  // namespace localserver
