#pragma once

#include <string>

/// How much of a resource, or how many seconds ("T"), one diamond buys when so much is wanted: the rate of
/// the first tier that is wide enough, else of the last one. 0 for what diamonds don't buy.
double diamondRate(const std::string& code, double amount);
