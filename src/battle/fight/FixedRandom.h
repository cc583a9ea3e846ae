#pragma once

// The chance of a battle: numbers looked up by frame. Table and order of operations belong to the rules,
// because the game server must get the same bits.

#include <array>

namespace battle {

inline constexpr std::array<int, 100> fixed_random_numbers{
    481, 200, 332, 263, 443, 923, 635, 710, 950, 362,  //
    866, 804, 409, 566, 342, 603, 562, 237, 441, 791,  //
    583, 529, 473, 970, 991, 217, 416, 163, 501, 189,  //
    82,  71,  271, 178, 191, 214, 210, 119, 883, 634,  //
    122, 401, 301, 527, 384, 45,  450, 986, 190, 21,   //
    392, 526, 85,  727, 116, 165, 540, 579, 577, 383,  //
    274, 905, 657, 868, 376, 117, 626, 862, 929, 972,  //
    175, 496, 530, 229, 811, 244, 152, 843, 57,  942,  //
    645, 512, 278, 647, 678, 70,  208, 329, 222, 746,  //
    493, 258, 155, 65,  786, 150, 543, 725, 103, 644,
};

constexpr int fixedRandomEntry(int n) {
    constexpr int size = fixed_random_numbers.size();
    return fixed_random_numbers[(n % size + size) % size];
}

/// From 0.21 to 9.91.
constexpr double getFixedRandom1(int n) { return fixedRandomEntry(n) / 100.0; }
/// From 0.02 to 0.99.
constexpr double getFixedRandom(int n) { return fixedRandomEntry(n) % 101 / 100.0; }
/// From 0.904 to 1.098.
constexpr double getFixedRand9_11(int n) { return 0.9 + 0.2 * getFixedRandom(n); }

}  // namespace battle
