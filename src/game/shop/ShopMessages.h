#pragma once

#include "ui/dialogs/DialogMessages.h"

#include <optional>
#include <string>

/// Something was bought for real money: the offers have changed.
struct RefreshCharge {};
/// The same for everybody who waits for it.
struct PAYMENT_SUCCESS {
    std::string itemId;
};

/// What the player's VIP level gives now: "free_time", the seconds of building that are free, "power_time" …
struct VipEffect {
    std::string name;
    using Answer = double;
};

// --- Offers that open by themselves
struct VipLoginReward {};
struct LimitSale {};
struct RandomBox {};
struct CanBuyRandomBox {
    using Answer = bool;
};

/// Where things are bought for diamonds.
struct SHOW_SHOP_VIEW {
    std::optional<int> index;  ///< the page, from 1; the last has the goods of the day
};
struct REMOVE_SHOP_VIEW {};
/// Asks how many of a good to buy there.
struct SHOW_SHOP_BUY_VIEW {
    int id = 1;  ///< row of the diamond shop
};
struct REMOVE_SHOP_BUY_VIEW {};
/// The window where the stores lead to buy diamonds.
struct ChargeMain {};
/// What the VIP levels give.
struct VipEntry {};
/// The stores whose goods change by themselves: 1 daily, 2 heroes, 3 soul stones, 4 mystery.
struct Store {
    std::optional<int> tab_index;
};

// --- For the shops' screens: the server has told or sold something
/// What diamonds cost now, and what a purchase has added to.
struct RequestPaymentViewData {
    bool isWaitedFor = true;
};

// --- For the badges
struct CanTakeVipGift {
    using Answer = bool;
};
struct CanDrawVipLottery {
    using Answer = bool;
};
struct CanTakeMonthCardReward {
    int card = 1;  ///< 1 or 2
    using Answer = bool;
};
struct ExchangeShop {};
