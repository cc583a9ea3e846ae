#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// The flash sale and the random chests as the login tells them; nothing of one that isn't offered.
void addSales(const Caller& caller, Data info);

/// A flash sale ends with the purchase, and a chest is sold once. Other packages change nothing.
void noteSale(const Caller& caller, const std::string& package, const Data& row);

}  // namespace localserver
