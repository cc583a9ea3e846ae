#pragma once

#include <string_view>

/// Whether there is something behind the button of a function: not when its event is over or its gift taken.
bool isOnOffer(std::string_view id);
/// Whether the player may see that button now: it is on offer, and his lord has its level.
bool bolFuncWork(std::string_view id);
