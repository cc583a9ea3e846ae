#pragma once

/// Where items are turned into VIP time and points.
struct VipActive {
    enum Tab { Time = 1, Points = 2 };
    int idx = Time;
};
/// Congratulates on a new VIP level.
struct VipLvup {
    int level = 1;
};

// --- Screens that no tap leads to
struct VipMain {};
struct SVipTab {};
struct VipLottery {
    int type = 1;
};
