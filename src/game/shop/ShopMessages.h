#pragma once

#include <string>

/// Where diamonds are bought.
struct SHOW_PAYMENT_VIEW {};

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

/// Asks the server how long the player's VIP lasts.
struct InitVip {};
