/*
 * Builds the camp lists from which a battle is started. shuffle redraws the chosen parts of a test
 * formation in place, and makeCamp then works out each team from the hero tables. makeCampOfStage
 * takes the units of a campaign stage instead, with the properties that their own tables give.
 * Both return a list of teams under the same main keys, so either can stand as the enemy.
 */
#include "game/gm/battletest/TestCamps.h"

#include "base/Log.h"
#include "base/Random.h"
#include "battle/BattleEnums.h"
#include "game/campaign/StageTables.h"
#include "game/hero/HeroTable.h"
#include "game/hero/SkillTables.h"

#include <algorithm>
#include <numeric>

namespace {

/// What the points of a grown attribute add to one of the battle's.
struct Growth {
    const char *grown, *attribute;
    double weight;
};
// Each point of growth counts once per level and is then weighted. With a "cmd" growth of 2 at
// level 10, atk_p gains 2 * 10 * 4 = 80 and def_p gains 20. An attribute may appear in several
// rows, which add up.
constexpr Growth growths[] = {{"cmd", "atk_p", 4}, {"cmd", "def_p", 1},   {"con", "atk_m", 4},
                              {"con", "def_m", 1}, {"def", "def_m", 2.5}, {"def", "def_p", 2.5},
                              {"int", "hp", 20}};

Data propertyOf(const TestEntry& entry) {
    const HeroRow* hero = heroes.find(entry.heroid);
    if (!hero) {
        log::warn("未找到英雄 ", entry.heroid);
        // The team still joins the camp, but with no properties.
        return {};
    }
    Data property = Data::map();
    // The base values come first, because the growth below is added to them.
    for (const char* name : {"crit", "atk_m", "hp", "aegis_r", "def_p", "lv", "def_m", "hit", "aegis",
                             "hp_max", "hit_r", "crit_r", "atk_p"})
        property.set(name, hero->attributes.find(name));
    // Without growth data the base values stand; front() on an empty list would be undefined.
    if (hero->grow_up.empty()) return property;
    for (const auto& [grown, attribute, weight] : growths)
        property.set(attribute,
                     property[attribute].number() + hero->grow_up.front()[grown] * entry.lv * weight);
    return property;
}

/// Those that a hero of the highest rank has, at level 1.
Data skillsOf(const std::string& hero) {
    constexpr int highestRank = 12;
    Data levels = Data::map();
    // A slot that needs a rank above 12 is left out.
    for (const auto& [slot, id] : hero::getSkillById(hero))
        if (skill::getUnlock(slot).need_rank <= highestRank) levels.set(id, 1);
    return levels;
}

Data teamOfUnit(int position, const std::string& key, const HeroUnitRow& unit) {
    // A unit may have a hero, soldiers or both, and a part it lacks leaves no key behind.
    Data team = Data::map({{"team_pos", position}, {"star", unit.star}, {"military_lv", unit.level}});
    if (!unit.hero.empty()) {
        team.set("heroidu", key);
        team.set("heroid", unit.hero);
        team.set("hero_pos", unit.hero_pos);
        // Looked up by the unit's key, not by the hero, so the same hero can be of different
        // strength from stage to stage.
        team.set("property", barrier_h::getBattleProperty(key));
        team.set("skills", Data::map());
        // Keeps the level between 1 and the skill's maximum: with a maximum of 10, level 0 becomes
        // 1 and 15 becomes 10. The inner max holds the upper bound at 1 or more, as clamp is
        // undefined when the bounds cross.
        if (!unit.sk3.empty())
            team["skills"].set(unit.sk3, std::clamp(unit.lv, 1, std::max(skill::getSkillMaxLv(unit.sk3), 1)));
    }
    if (!unit.soldier.empty()) {
        const auto troop = barrier_s::getConfigById(unit.soldier);
        team.set("soldier", Data::map({{"num", unit.s_num},
                                       {"id", troop->soldier_id},
                                       {"property", troop->property.clone()}}));
        // Cloned like the property above, so that the team has its own data and changes to it
        // don't reach the table.
        team.set("soldier_feature", troop->feature.clone());
    }
    return team;
}

}  // namespace

void shuffle(TestFormation& formation, const Shuffles& drawn, Random& random) {
    constexpr int mostLevel = 100, soldierKinds = 10;
    std::vector<int> places(battle::teamPositions);
    std::iota(places.begin(), places.end(), 1);
    // Shuffling a full list, rather than drawing each place singly, means that no place is given
    // out twice. The same holds for the heroes below.
    if (drawn.formation) random.shuffle(places);
    // This local list hides the hero table of the same name within the function.
    std::vector<std::string> heroes = hero::getAllHeroId();
    if (drawn.heros) random.shuffle(heroes);

    // Entries beyond the number of places are left as they are.
    for (std::size_t i = 0; i < std::min(formation.size(), places.size()); ++i) {
        TestEntry& entry = formation[i];
        if (drawn.formation) entry.team_pos = places[i];
        // With fewer heroes than teams, the remaining teams keep theirs.
        if (drawn.heros && i < heroes.size()) entry.heroid = heroes[i];
        if (drawn.level) entry.lv = random.upTo(mostLevel);
        if (drawn.soldier) entry.soldier.id = text::of("S", random.upTo(soldierKinds));
    }
}

Data makeCamp(const TestFormation& formation) {
    Data camp = Data::list();
    // The soldiers fight at level 1 whatever the entry's level, which only enters through
    // propertyOf.
    for (const TestEntry& entry : formation)
        camp.append(Data::map({{"hero_pos", entry.hero_pos},
                               {"heroid", entry.heroid},
                               {"team_pos", entry.team_pos},
                               {"skills", skillsOf(entry.heroid)},
                               {"property", propertyOf(entry)},
                               {"soldier", Data::map({{"num", entry.soldier.num},
                                                      {"property", Data::map({{"lv", 1}})},
                                                      {"id", entry.soldier.id}})}}));
    return camp;
}

Data makeCampOfStage(const std::string& stage) {
    Data camp = Data::list();
    for (const auto& [position, key] : barrier::getConfigById(stage).formation)
        if (const auto unit = barrier_h::getConfigById(key)) camp.append(teamOfUnit(position, key, *unit));
    return camp;
}
