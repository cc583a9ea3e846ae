#pragma once

/// The VIP level counts until then, in seconds from now.
struct RefreshVipTime {
    double seconds;
};
