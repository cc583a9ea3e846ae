#pragma once

#include "base/Scope.h"

#include <functional>

/// Whether the player has the diamonds. When he hasn't, he is asked whether he wants to buy some; `leaving`
/// is called when he goes there.
bool checkDiamonds(const Scope& owner, double price, std::function<void()> leaving = {});
