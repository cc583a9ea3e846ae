#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <vector>

namespace localserver {

// Stores change their goods at fixed times of the day. Nobody waits for these: whoever asks a store finds the
// goods of the present period.

struct StorePeriod {
    std::int64_t number = 0;  ///< the next period has a higher one
    std::int64_t end = 0;     ///< seconds since the epoch
};

/// `times` are those of a day, in their order: "04:00:00", "12:00:00" …
StorePeriod periodAt(double now, const Data& times);

/// True once in every period, which `record` notes.
bool isNewPeriod(Data record, const StorePeriod& period);

/// So many of the candidates. The choice follows from period and refreshes alone, so that a store shows
/// everybody the same goods.
std::vector<Data> chooseGoods(std::vector<Data> candidates, std::size_t count, const StorePeriod& period,
                              std::int64_t refreshes);

}  // namespace localserver
