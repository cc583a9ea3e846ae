#pragma once

#include "base/Scoped.h"
#include "core/LorwickConfig.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

/// A hero of the player. Nothing for one that he doesn't have.
struct OwnHero {
    std::string id;
    struct Answer {
        int lv = 0;
        int quality = 1;
        int star = 1;
        int military_lv = 1;
        int max_star = 5;
        int brech = 0;
        std::string id;
    };
};
/// All of them.
struct OwnHeroes {
    using Answer = std::vector<OwnHero::Answer>;
};

/// A hero from a draw or a gift joins the player, unless he is there already.
struct GainHero {
    std::string id;
    std::int64_t sword = 0;
};
/// Presents a hero whom the player has won. However the card goes, and at once when none can be shown, the
/// soul stones reach the bag and `closed` is called, exactly once.
///
///     tell(ShowHeroCard{.id = id, .closed = {scope(), [id] { tell(GainHero{id}); }}});
struct ShowHeroCard {
    std::string id;
    std::optional<int> num;  ///< the player had him already and gets so many soul stones
    Scoped<> closed;
};

/// Which screens to open again when the player comes back from a stage.
struct SaveHeroViews {
    ACCESS_WAY way{};
    std::string heroId;
    std::string itemId;  ///< of the slot whose dialog was open
    int pos = 0;         ///< that slot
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
    std::string idu;  ///< the first hero when the player has no such one
    int tabIndex = 1;
};
/// Where new heroes come from.
struct Summon {};
/// What a hero of the player could do next.
struct CanHero {
    enum Step { RaiseSkill, ActivateGroupSkill, AscendMilitary, RaiseStar, Wear } step;
    std::string hero;
    int pos = 0;  ///< the slot, for `Wear`
    using Answer = bool;
};
