#pragma once

#include "core/LorwickConfig.h"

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
    ACCESS_WAY way{};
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

// --- For the badges
/// The heroes' places for rank items are checked anew.
struct ChangeMilitaryData {};
/// What the soul stones of this kind in the bag are enough for.
struct SoulStoneUse {
    std::string item_id;
    struct Answer {
        std::string hero;
        bool canSummon = false;  ///< he isn't there yet
        bool canRaiseStar = false;
    };
};
/// What the next step of a hero's breakthrough costs.
struct BreachNeed {
    int quality = 0;
    int brech = 0;  ///< how far he is
    struct Answer {
        std::string item;
        double num = 0;
    };
};

/// The screen of one of the player's heroes.
struct HeroMain {
    std::string idu;
};
/// Where new heroes come from.
struct Summon {};
/// What a hero of the player could do next.
struct CanHero {
    enum Step { RaiseSkill, ActivateGroupSkill, AscendMilitary, RaiseStar } step;
    std::string hero;
    using Answer = bool;
};
