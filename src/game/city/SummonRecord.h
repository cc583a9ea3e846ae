#pragma once

#include "base/Data.h"
#include "base/Scope.h"

#include <functional>

/// What the tavern offers, and when the next hero is free. The player's record "summonInfo" holds it, for
/// screens that follow it: `free_normal` and `free_top` have the number left and, as `endTime`, the moment
/// on the server's clock at which there is one more. `start_time` and `end_time` of the offer are on it, too.
class SummonRecord {
public:
    enum class Type { One = 1, Ten = 2, OneTop = 3, TenTop = 4 };
    static bool bolTopSummon(Type type) { return type == Type::OneTop || type == Type::TenTop; }

    using Known = std::function<void(const Data& record)>;
    /// Asks the server once; afterwards the answer is there at once.
    void requestSummonView(Known known);
    /// `done` gets what has come, or nothing when it was refused.
    void requestSummon(Type type, std::function<void(const Data& result)> done);

    /// When the next free one comes, of "free_normal" or "free_top"; 0 before the server has been asked.
    static double endOf(const char* kind);

private:
    Scope scope_;
};
