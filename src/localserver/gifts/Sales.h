#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// A flash sale ends with the purchase, and a chest is sold once. Other packages change nothing.
void noteSale(const Caller& caller, const std::string& package, const Data& row);

}  // namespace localserver
