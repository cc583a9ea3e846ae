#pragma once

#include "game/hero/HeroViewMessages.h"

/// Shows what a hero's next rank brings, and promotes him at its button. The hero screen does without it.
struct HeroMilitaryUpgrade {
    std::string id;
    Scoped<const HeroAdvance&> callback;  ///< after the result panel
};
