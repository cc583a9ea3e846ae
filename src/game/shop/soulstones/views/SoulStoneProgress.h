#pragma once

#include <string>

struct HeroRecord;

/// How far the soul stones in the bag bring a hero: to his next star, or to the player who doesn't have him.
struct SoulStoneProgress {
    explicit SoulStoneProgress(const std::string& hero);

    const HeroRecord* own;  ///< nothing while the player doesn't have him
    bool hasAllStars;
    double held;
    double need;  ///< of a hero with all stars, that of the last one
    bool isEnough() const { return held >= need; }
};
