/*
 * Turns a hero's record and the configuration tables into the figures that screens show. The
 * attribute path starts at initProperties: getRankUpLines raises its lines to the next rank, and
 * setFlutterAtt and getFlutterText make gains and their texts from two such lists. The experience
 * functions share one cap, which comes from the lord's level. The legion functions choose the
 * positions to show and test single slots against quality and star.
 */
#include "game/hero/HeroAttributes.h"

#include "core/language/LangManager.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "core/tables/ItemTable.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/SkillTables.h"
#include "game/lord/LordAttMessages.h"
#include "game/lord/LordMessages.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr std::string_view OLD_HERO_CFG_VERSION = "2016121901";

// `id` is the key into the growth and attribute tables, while `growthId` is what getGrowthRows
// reports. They differ for one stat: "int" goes out as "inte".
struct Stat {
    const char* id;
    const char* growthId;
    const char* growthName;
};
constexpr Stat stats[] = {{"str", "str", "word_strengthG"},
                          {"int", "inte", "word_intellectualG"},
                          {"def", "def", "word_defenseG"},
                          {"con", "con", "word_physicalG"},
                          {"cmd", "cmd", "word_commanderG"}};

/// An attribute that is no base stat, with the stats that feed it.
struct Derived {
    const char* id;
    // Places without a stat stay null, and initProperties skips them.
    std::array<const char*, 2> from{};
};
constexpr Derived derived[] = {{"atk_p", {"str"}},
                               {"def_p", {"str", "def"}},
                               {"atk_m", {"int"}},
                               {"def_m", {"int", "def"}},
                               {"hp", {"con"}},
                               {"crit"},
                               {"crit_r"},
                               {"aegis"},
                               {"aegis_r"},
                               {"hit_r"},
                               {"hit"},
                               {"spd_m"},
                               {"ran_h"}};

// Halves go up, also below zero: 2.5 gives 3 and -2.5 gives -2.
double rounded(double value) { return std::floor(value + 0.5); }

const HeroValues& growthOf(std::string_view id, int star, int quality) {
    // Stands in where the tables have no growth row. It is static because the function returns a
    // reference.
    static const HeroValues none;
    const HeroValues* growth = hero::getGrowUpByHeroId(id, star, quality);
    return growth ? *growth : none;
}

int lordLevel() { return ask(LordLevel{}).value_or(1); }
std::int64_t expOf(std::string_view item) { return items[item].effect["hero_exp"].whole(); }

}  // namespace

namespace hero {

HeroAttributeList getGrowthRows(std::string_view id, int star, int quality) {
    const HeroValues& growth = growthOf(id, star, quality);
    HeroAttributeList rows;
    for (const Stat& stat : stats) rows.push_back({stat.growthId, _T(stat.growthName).text, growth[stat.id]});
    return rows;
}

Properties initProperties(const HeroRecord& hero) {
    const HeroRow& base = heroes[hero.id];
    const HeroValues& growth = growthOf(hero.id, hero.star, hero.quality);
    const HeroMilitaryRow& rank = hero_military::getConfigById_LV(hero.id, hero.military_lv);
    auto fromLord = ask(LordAtt{hero.id}).value_or(LordAtt::Answer{});
    // Growth counts for the full level, the first included: base 50 with growth 2.5 at level 10
    // gives 75.
    const auto statValue = [&](const char* stat) { return base.valueOf(stat) + growth[stat] * hero.lv; };

    HeroAttributeList lines;
    const auto addLine = [&](const std::string& id, double own) {
        // At rank 1 the rank's own values are left out.
        const double fromRank = hero.military_lv > 1 ? rank.all[id] : 0;
        // The lord's share and the worn items' share go into `add`, apart from the hero's own
        // value. Only that own value is rounded.
        double add = fromLord[id];
        for (int slot = 1; slot <= militarySlots; ++slot)
            if (hero.military.has(slot)) add += items[rank.itemOf(slot)].effect[id].number();
        lines.push_back({id, _T("word_" + id).text, rounded(own + fromRank), add});
    };
    for (const Stat& stat : stats) addLine(stat.id, statValue(stat.id));
    for (const Derived& attribute : derived) {
        double own = base.valueOf(attribute.id);
        // Feeds on the unrounded stat without the rank's bonus, so a rank that raises "str"
        // doesn't raise "atk_p" through it. What the rank gives to "atk_p" itself is added in
        // addLine.
        for (const char* stat : attribute.from)
            if (stat) own += statValue(stat) * hero_attribute::getHArb(stat, attribute.id);
        addLine(attribute.id, own);
    }
    return {getGrowthRows(hero.id, hero.star, hero.quality), std::move(lines)};
}

RankLines getRankUpLines(const HeroRecord& hero) {
    const HeroValues& now = hero_military::getConfigById_LV(hero.id, hero.military_lv).all;
    const HeroValues& next = hero_military::getConfigById_LV(hero.id, hero.military_lv + 1).all;
    RankLines lines;
    for (HeroAttribute line : initProperties(hero).arb) {
        const double gain = next[line.id] - now[line.id];
        // Gains under half a point are dropped: 0.4 rounds to 0, while 0.5 rounds to 1 and stays.
        if (rounded(gain) <= 0) continue;
        // `line` is the loop's own copy, so it must be stored before the gain is added to it.
        lines.old_arr.push_back(line);
        line.value += gain;
        lines.new_arr.push_back(line);
    }
    return lines;
}

// Lines are paired by position and not by id, so both lists need the same order, as two results of
// initProperties have. Losses and unpaired lines at the end are left out.
HeroAttributeList setFlutterAtt(const HeroAttributeList& before, const HeroAttributeList& after) {
    HeroAttributeList gains;
    for (std::size_t i = 0; i < before.size() && i < after.size(); ++i)
        if (const double gain = after[i].value - before[i].value; gain > 0)
            gains.push_back({before[i].id, before[i].name, gain});
    return gains;
}

Finished getFlutterText(const HeroAttribute& gain, bool arePoints) {
    const double size = std::abs(gain.value);
    // A gain of 5 is a number with `arePoints` and a share without it. The limit itself, 1 or 10,
    // already counts as a number.
    const bool isShare = size < (arePoints ? 1 : 10);
    return {text::of(gain.name, " + ", isShare ? skill::getPerCent(size) : text::ofNumber(gain.value))};
}

LevelProgress getLvExpRate(const HeroRecord& hero) {
    const std::int64_t start = hero_exp::getNeedExp(hero.lv),
                       span = hero_exp::getNeedExp(hero.lv + 1) - start;
    // With level starts at 1000 and 1500, 1200 experience gives 200 of 500. Experience below the
    // level's start gives a full bar, and any surplus is cut to the span.
    return {hero.exp < start ? span : std::min(hero.exp - start, span), span};
}

std::int64_t getCapCount(const HeroRecord& hero, std::string_view item) {
    // The room ends one point before the level above the lord's begins. If that is at 1000, a hero
    // with 700 has room for 299, and items of 100 round up to 3, so the last may overshoot. An
    // item without experience gives 0 and avoids the division by zero.
    const std::int64_t each = expOf(item), room = hero_exp::getNeedExp(lordLevel() + 1) - 1 - hero.exp;
    return each > 0 && room > 0 ? (room + each - 1) / each : 0;
}

HeroLevel previewExp(const HeroRecord& hero, std::string_view item, std::int64_t count) {
    const HeroLevel reached = hero_exp::getNowLvByExp(hero.exp + count * expOf(item), lordLevel());
    // A hero who is beyond the cap already loses nothing.
    return reached.exp < hero.exp ? HeroLevel{hero.lv, hero.exp} : reached;
}

bool hasOldLegionLayout() { return gUser->getCfgVersion() == OLD_HERO_CFG_VERSION; }

LegionWindow getHeroCurrentLegSkillsPos(const HeroRecord& hero) {
    if (hasOldLegionLayout()) return {1, 4};
    // Outside qualities 2 to 4 the window is the default, positions 1 to 5.
    if (hero.quality < 2 || hero.quality > topQuality) return {};
    // Where his stars of this quality don't reach yet, he keeps the skills of the quality before.
    const int lacking = heroes[hero.id].quality <= hero.quality ? HERO_MAX_STAR - hero.star : 0;
    // Each quality adds five positions. Quality 3 with 2 stars lacks 3, so the last is 15 - 3 = 12
    // and the window is 8 to 12; with 5 stars it is 11 to 15.
    const int last = hero.quality * HERO_MAX_STAR - lacking;
    return {last - HERO_MAX_STAR + 1, last};
}

bool checkLegSikillIsUnlock(const HeroRecord& hero, int slot) {
    const SkillUnlock& needs = skill::getUnlock(slot);
    // Quality decides first and stars only break a tie: quality 3 with 1 star meets a need of
    // quality 2 with 5 stars. A slot whose needed quality is 0 stays locked for everyone.
    return needs.need_quality > 0 &&
           std::pair(hero.quality, hero.star) >= std::pair(needs.need_quality, needs.need_star);
}

HeroRecord notionalHero(std::string id) { return {.id = std::move(id), .quality = 0}; }

}  // namespace hero
