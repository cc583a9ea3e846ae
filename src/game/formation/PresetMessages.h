#pragma once

#include "base/Data.h"

#include <functional>

/// Asks for the lord's preset formations. `callback` gets their store at once, or when the server has sent
/// it.
struct GetFormation {
    std::function<void(const Data& store)> callback;
};
