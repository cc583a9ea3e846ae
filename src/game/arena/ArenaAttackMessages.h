#pragma once

/// How many attacks the player has left in the arena.
struct ArenaAttackNums {
    using Answer = int;
};
