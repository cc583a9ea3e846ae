#pragma once

#include "game/shop/PaymentTable.h"

#include <string>

/// Opens the purchase dialog of the device's store for a package. Nothing happens where that store doesn't
/// sell it. What was bought comes through the platform bridge.
void payInStore(const std::string& key, const PaymentRow& package, double diamonds = 0);
