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

/// So many of the candidates. The choice follows from period and refreshes alone, so that a store shows
/// everybody the same goods.
std::vector<Data> chooseGoods(std::vector<Data> candidates, std::size_t count, const StorePeriod& period,
                              std::int64_t refreshes);

/// What a player finds in a store that changes its goods. A store draws new ones when `hasChanged`.
class PeriodicStore {
public:
    /// The player has still the goods of an earlier period before his eyes.
    bool hasChanged() const { return isNew_; }

protected:
    /// `record` is the name of what the account keeps of the store.
    PeriodicStore(Caller& caller, const char* record, const Data& times);

    /// The record, with the time of the next change.
    Data withNextChange() const;

    Caller& caller_;
    Data record_;
    const StorePeriod period_;

private:
    bool isNew_ = false;
};

}  // namespace localserver
