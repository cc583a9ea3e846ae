#pragma once

#include "base/Words.h"
#include "game/hero/GrowthTables.h"
#include "game/hero/HeroRecords.h"
#include "game/hero/HeroViewMessages.h"

// What a hero is worth. These functions change nothing, and take any record: the store's, a mode's copy or
// one that is made up.

namespace hero {

// --- Attributes
/// The five gains per level: "str", "inte", "def", "con", "cmd".
HeroAttributeList getGrowthRows(std::string_view id, int star, int quality);

struct Properties {
    HeroAttributeList grow;  ///< his growth rows
    HeroAttributeList arb;   ///< the eighteen attributes, with the lord's and the worn items' share in `add`
};
Properties initProperties(const HeroRecord& hero);

struct RankLines {
    HeroAttributeList old_arr, new_arr;
};
/// The attributes that his next rank raises, before and after.
RankLines getRankUpLines(const HeroRecord& hero);

/// The lines that have grown, with the growth as their value.
HeroAttributeList setFlutterAtt(const HeroAttributeList& before, const HeroAttributeList& after);
/// "Attack + 12". Values below 1 are shares and read "5%"; without `arePoints`, so do those below 10.
Finished getFlutterText(const HeroAttribute& gain, bool arePoints);

// --- Experience
struct LevelProgress {
    std::int64_t cur = 0, max = 0;  ///< within the level; both 0 at the highest
    double fraction() const { return max > 0 ? double(cur) / double(max) : 1; }
};
LevelProgress getLvExpRate(const HeroRecord& hero);
/// How many of an experience item bring him to the cap that the lord's level sets; 0 when he is there.
std::int64_t getCapCount(const HeroRecord& hero, std::string_view item);
/// His level and experience after so many of the item: the `chang_data` of `HeroActions::lvUpByExpItem`.
HeroLevel previewExp(const HeroRecord& hero, std::string_view item, std::int64_t count);

// --- Legion skills
/// The tables are of the time when a hero had four legion skills.
bool hasOldLegionLayout();
/// Positions in `getGroupSkillById`, from 1, both ends included.
struct LegionWindow {
    int first = 1, last = 5;
    bool operator==(const LegionWindow&) const = default;
};
LegionWindow getHeroCurrentLegSkillsPos(const HeroRecord& hero);
/// The slot is 6 to 25.
bool checkLegSikillIsUnlock(const HeroRecord& hero, int slot);
/// The record for the legion skills of a hero's preview. It has no quality, so all of them are locked.
HeroRecord notionalHero(std::string id);

}  // namespace hero
