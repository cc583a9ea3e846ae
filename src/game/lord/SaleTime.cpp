/*
 * Tells whether a limited sale is running, from two time texts; if either is empty there is no
 * limit.
 */
#include "game/lord/SaleTime.h"

#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"

bool SaleTime::isOpen() const {
    const auto now = static_cast<std::int64_t>(getServerTime());
    // Both ends belong to the sale.
    return start <= now && now <= end;
}

std::optional<SaleTime> SaleTime::between(const std::string& start, const std::string& end) {
    if (start.empty() || end.empty()) return {};
    return SaleTime{changeTimeToSec(start), changeTimeToSec(end)};
}
