#pragma once

#include "base/Scoped.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <vector>

// The heroes' screens and dialogs, and what the manager tells them. `HeroMain` stands in `HeroMessages.h`.

/// A line of a hero's attributes.
struct HeroAttribute {
    std::string id;    ///< "str", "atk_p" …
    std::string name;  ///< finished text
    double value = 0;
    double add = 0;  ///< from the lord and from worn rank items
};
using HeroAttributeList = std::vector<HeroAttribute>;

/// A hero has risen by a rank, a star or a quality.
struct HeroAdvance {
    enum Type { Military = 1, Star = 2, Breach = 3 };
    Type type = Military;
    std::string id;
    std::int64_t sword = 0, upSword = 0;  ///< before and after
    int militaryLv = 1;                   ///< after, like `star` and `quality`
    int oldStar = 1, star = 1;
    int oldQuailty = 1, quality = 1;
    HeroAttributeList oldArr;            ///< all his attributes before
    HeroAttributeList old_arr, new_arr;  ///< of a rank-up: the lines of the result panel
};

/// A hero has taken experience items.
struct HeroExpUsed {
    std::string hero_id;
    std::string item_id;
    int lv = 1;  ///< after, like `exp`
    std::int64_t exp = 0;
    int lvUpNum = 0;
    /// What the new levels have added. The hero screen floats it, but only while the list is open too.
    HeroAttributeList gains;
};

/// A hero has put on rank items: one, or all that he could.
struct HeroWore {
    struct Item {
        std::string item_id;
        int position = 0;  ///< 1 to 5
    };
    std::string hero_id;
    std::vector<Item> items;
};

// --- Screens
/// The list of all heroes.
struct HeroBrowse {};
/// A hero as the player would get him.
struct HeroNoOwn {
    std::string id;
};
/// Explains the attributes.
struct HeroArbHelp {
    std::string id;
};
/// The hero whom the open hero screen shows; nothing while it is closed.
struct CurHeroOfMainView {
    using Answer = std::string;
};
/// The result panel. It closes at its button, then calls.
struct ChangeHero {
    HeroAdvance advance;
    std::function<void()> callBack;
};

/// Presents a hero whom the player has won. Outside the tavern only `HeroMgr::showHeroCard` opens it.
struct HeroCard {
    std::string id;
    /// The player had him already and gets so many soul stones.
    std::optional<int> num;
    /// The card calls each of these once, and each also runs when its last copy is dropped uncalled.
    std::function<void()> convert;  ///< books the soul stones, when the scroll has unrolled
    std::function<void()> close;    ///< at OK, after the card has removed itself
};

// --- Dialogs that make a hero stronger. They read him from the store, and the hero screen hears of the
// --- outcome through the manager's events.
struct HeroStarLvUp {
    std::string id;
    Scoped<const HeroAdvance&> callback;  ///< after the result panel
};
struct HeroBreach {
    std::string id;
};
/// The ranks that a hero of this rank can see.
struct HeroRankList {
    int military_lv = 1;
};
/// One slot with its item: `HeroRanks::getSlot` has the count and the state.
struct HeroRankItem {
    std::string hero_id;
    std::string item_id;
    int position = 1;
    Scoped<const HeroWore&> callback;
};
/// The four experience items, to pick one.
struct HeroUseExp {
    std::string hero_id;
    Scoped<const HeroExpUsed&> callback;
};
/// How many of one experience item.
struct HeroUseExp2 {
    std::string id;  ///< of the item
    std::string hero_id;
    std::optional<std::int64_t> num;  ///< at most; `hero::getCapCount`
    Scoped<const HeroExpUsed&> callback;
};
