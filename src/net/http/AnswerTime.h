#pragma once

#include <compare>

/// When the server gave an answer. Of equal times the one to the later request is the later one.
struct AnswerTime {
    double time = 0;  ///< on the server's clock
    int request = 0;  ///< its number
    auto operator<=>(const AnswerTime&) const = default;
};
