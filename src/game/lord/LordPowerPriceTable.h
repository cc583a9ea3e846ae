#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Stamina potions become dearer with each one that is bought on a day, and the VIP level limits them.

namespace lordPowerPrice {

/// The items that are sold like this.
std::vector<std::string> getVIPItemType();
bool isPricedByDay(std::string_view item);
/// How many a player of this VIP level may buy a day; nothing for an unknown level.
std::optional<int> getDailyLimit(std::string_view item, int vipLevel);
/// Diamonds for so many more, after those that were bought today.
double getAllPrice(std::string_view item, int boughtToday, int count);

}  // namespace lordPowerPrice
