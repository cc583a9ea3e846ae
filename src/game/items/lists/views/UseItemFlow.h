#pragma once

#include "base/Scope.h"
#include "base/Signal.h"

#include <functional>
#include <string>

struct UseItemOfType;

/// The dialogs and questions between a row's button of `UseItemView` and the request. Those that are still
/// open when the flow ends lead to nothing.
class UseItemFlow {
public:
    /// `asked` has to outlive the flow.
    explicit UseItemFlow(const UseItemOfType& asked) : asked_(asked) {}

    void btnUseItemFun(const std::string& id, bool isHeld);
    /// Diamonds for the next potion of the day.
    static double nextPotionPrice();

    Signal<> finished;   ///< the screen has nothing more to do
    Signal<> gainShown;  ///< the needed resource has begun to fly to its counter

private:
    void askCount(const std::string& id, bool isHeld, int suggested, std::function<void(int count)> chosen);
    bool canPay(double price);
    void handOver(const std::string& id);
    void speedUp(const std::string& id, bool isHeld);
    void hurryWork(const std::string& id, int count);
    void drink(const std::string& id, bool isHeld);
    void useOther(const std::string& id, bool isHeld, int count);

    const UseItemOfType& asked_;
    Scope scope_;
};
