#pragma once

/// Moves the player's castle to a free place that the server picks.
struct RequestDeliveryRandPos {};
