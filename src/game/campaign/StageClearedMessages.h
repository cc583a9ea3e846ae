#pragma once

#include <string>

/// Whether the player has won this stage with one star at least.
struct IsStageCleared {
    std::string stage;
    using Answer = bool;
};
