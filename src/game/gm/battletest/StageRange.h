#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <vector>

/// A stage of the campaign by its numbers.
struct StageNumber {
    std::int64_t chapter = 1, section = 2;
    auto operator<=>(const StageNumber&) const = default;
};
/// "BR1_2"
std::string barrierId(StageNumber stage);

/// The stages against which a test formation fights, one after the other.
struct StageRange {
    StageNumber srartid, endid, curid;

    /// Reads chapter and section of the first stage, then of the last one. False, and the range stays as it
    /// was, unless both exist and stand in this order.
    bool set(const std::vector<std::string>& fields);
    /// True when the first stage follows again.
    bool advance();
};
