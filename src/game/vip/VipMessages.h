#pragma once

/// The VIP level counts until then, in seconds from now.
struct RefreshVipTime {
    double seconds;
};

/// Gifts of the VIP levels.
struct VipGift {};
struct MaxVipLevel {
    using Answer = int;
};
