#pragma once

/// Moves the player's castle to a free place that the server picks. The answer tells whether the order has
/// left.
struct RequestDeliveryRandPos {
    using Answer = bool;
};
