/*
 * Answers at once whether the diamonds suffice. If they don't, it also asks the player, and his
 * yes sends SHOW_PAYMENT_VIEW before `leaving` is called.
 */
#include "game/shop/DiamondPrice.h"

#include "game/core/NotificationCenter.h"
#include "game/core/User.h"
#include "game/shop/ShopMessages.h"
#include "game/ui/QVEnquireTipsView.h"

#include <utility>

bool checkDiamonds(const Scope& owner, double price, std::function<void()> leaving) {
    if (gUser->checkItem("D", price)) return true;
    createEnquiry(owner, {.text = "word_diamondsIn"}, [leaving = std::move(leaving)](bool yes) {
        if (!yes) return;
        _GSN(SHOW_PAYMENT_VIEW{});
        if (leaving) leaving();
    });
    return false;
}
