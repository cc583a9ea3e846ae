#pragma once

#include <string>

/// For one purchase of this player, now.
std::string newOrderId();
