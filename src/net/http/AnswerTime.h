#pragma once

#include <compare>

/// When the server gave an answer. Of equal times the one that arrived later is the later one.
struct AnswerTime {
    double time = 0;  ///< on the server's clock
    int arrival = 0;
    auto operator<=>(const AnswerTime&) const = default;
};
