#pragma once

#include "localserver/Actions.h"

#include <cstdint>
#include <string>

namespace localserver {

/// How many of an item the player has bought today, for those that become dearer with each.
Data boughtToday(const Caller& caller);
/// Adds to the day's purchases of a potion, whether it goes into the bag or is drunk at once.
void countPotions(const Caller& caller, const std::string& item, std::int64_t count);

/// Diamonds for so many more of an item; below 0 when nobody may buy so many in a day.
double priceOf(Caller& caller, const std::string& item, std::int64_t count);

/// How much of a resource, or how many seconds ("T"), one diamond buys when so much is wanted; 0 for what
/// diamonds don't buy.
double diamondRate(Caller& caller, const std::string& code, double amount);

/// The cost with diamonds in the place of the items that the bag lacks.
Data withDiamondsForMissing(Caller& caller, const Data& cost);

}  // namespace localserver
