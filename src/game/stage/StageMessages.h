#pragma once

#include "ui/scenes/SceneMessages.h"

/// Developers try formations: no guide, and nothing reaches the server.
struct IsDirectFight {
    using Answer = bool;
};
/// The player watches battles at double speed.
struct IsBattleFast {
    using Answer = bool;
};
