#pragma once

#include "base/Signal.h"

#include <functional>

/// A count that lights a badge. A total is the sum of the counts that name it; whoever sets one of them keeps
/// all totals above it right.
class RedTip {
public:
    using Tell = void (*)();
    /// A change of a part takes its old count from the total, then adds the new one. Most totals tell both.
    enum class Tells { EveryWrite, Sums };

    explicit RedTip(Tell tell = nullptr, Tells tells = Tells::EveryWrite) : tell_(tell), tells_(tells) {}
    explicit RedTip(RedTip& total, Tell tell = nullptr) : total_(&total), tell_(tell) {}
    RedTip(const RedTip&) = delete;
    RedTip& operator=(const RedTip&) = delete;

    int get() const { return count_; }
    /// Does nothing before the player has a lord.
    void set(int count) { write(count, true); }
    /// Calls now and after every write.
    void bind(const Scope& owner, const std::function<void(int)>& listener);

private:
    void write(int count, bool isSum);

    RedTip* total_ = nullptr;
    Tell tell_;
    Tells tells_ = Tells::EveryWrite;
    int count_ = 0;
    Signal<int> written_;
};
