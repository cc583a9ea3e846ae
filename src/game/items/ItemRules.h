#pragma once

#include <functional>
#include <string>

// Rules that the bag and the item lists share.

namespace item {
inline constexpr const char* randomMove = "TRANSFER_RANDOM";
}

/// Opens the lord's naming dialog if the item is one of his two rename cards, and says whether it is.
bool openNamingForCard(const std::string& id);

/// How many of a stamina potion the lord can drink without passing his maximum.
int getFittingPotions(const std::string& id);

/// Goes on at once when the city buff can run beside all that run now. Otherwise the player is asked whether
/// it may take the place of the first one in its way.
void confirmCityBuff(const std::string& id, std::function<void()> goOn);
