#pragma once

/// Whether the player has a rank in the arena, and its number is smaller than this one.
struct IsArenaRankAbove {
    int rank = 0;
    using Answer = bool;
};
