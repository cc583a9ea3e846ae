#pragma once

#include <string>

/// Shows the player's heroes.
struct CreateHeroBroseView {};

/// A hero of the player. Nothing for one that he doesn't have.
struct OwnHero {
    std::string id;
    struct Answer {
        int lv = 0;
        int quality = 1;
        int star = 1;
        int military_lv = 1;
    };
};

/// Which screens to open again when the player comes back from a stage.
struct SaveHeroViews {
    int way = 0;
    std::string heroId;
};

// --- Tips, see `TipsMessages.h`
struct SkillTips {
    std::string skill_id;
    int lv = 1;
    bool isLegion = false;
    bool unlock = false;  ///< tells what opens it
};
struct HeroInfoTips {
    std::string hero_id;
    std::string soldier_id;  ///< whom he leads
};

/// Where new heroes come from.
struct Summon {};
