#pragma once

#include "base/Registry.h"

class Services;

struct GameStartKind {
    void (*begin)(Services& services);
};
/// Registers a function that runs when the game has made its services and may add one, for what outlives a
/// login and is not in every build:
///
///     const GameStart made("test battles", {[](Services& services) { services.make<DebugMgrPlace>(); }});
using GameStart = Registry<GameStartKind>::Entry;
