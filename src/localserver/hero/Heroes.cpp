/*
 * Keeps a player's heroes as records in his account's state and works out their levels, power and
 * skills from the tables. The constructor takes hold of the map "had", so the records handed out
 * are the stored ones, and changing one changes the account. After a change to level, star,
 * quality, rank or worn items, answerWithPower has to be called: until then the stored power of
 * the hero, and of a lord who counts him, is out of date. The two skill functions at the end stand
 * outside the class and take the record as given.
 */
#include "localserver/hero/Heroes.h"

#include "base/Text.h"
#include "localserver/state/Records.h"

#include <algorithm>

namespace localserver {

namespace {

constexpr int stars = 5;
// The states of a slot that this code uses; anything but 4 counts as not worn.
constexpr int noItem = 1, worn = 4;

/// Every step raises it: a quality is worth all stars of the one before, a rank more than its five items.
std::int64_t powerOf(const Data& hero) {
    // Quality 2 with 3 stars gives 1 * 5 + 3 = 8. At level 10, rank 1 and with two items worn, the
    // power is 20 * 11 * 12 + 0 + 60 = 2700.
    const std::int64_t grade = (hero["quality"].whole() - 1) * stars + hero["star"].whole();
    std::int64_t power =
        20 * (hero["lv"].whole() + 1) * (4 + grade) + 200 * (hero["military_lv"].whole() - 1);
    for (int position = 1; position <= rankSlots; ++position) power += 30 * Heroes::isWorn(hero, position);
    return power;
}

}  // namespace

Heroes::Heroes(Caller& caller)
    : goods(caller), caller_(caller), had_(mapAt(mapAt(caller.account->state, "heroView"), "had")) {}

Data Heroes::row(const std::string& table, const std::string& key) const {
    return caller_.world.tables.row(table, key);
}

// Writes a fresh record over any that has this id, so callers look with find first. It has no
// "sword" yet; answerWithPower adds that.
Data Heroes::add(const std::string& id) {
    const Data kind = row("hero", id);
    had_.set(id, Data::map({{"id", id},
                            {"lv", 1},
                            {"exp", 0},
                            {"star", kind["star"]},
                            {"max_star", stars},
                            {"quality", kind["quality"]},
                            {"brech", 0},
                            {"military_lv", 1},
                            {"military", emptySlots()},
                            {"skills", Data::map({{kind["sk3"].text(), 1}})},
                            {"soldier_id", text::of("S", kind["soldier_type"][1].whole())},
                            {"soldier_max_num", kind["s_num"]},
                            {"march", 0}}));
    return had_[id];
}

Data Heroes::gain(const std::string& id, std::int64_t soulStones) {
    if (!find(id)) return answerWithPower(add(id));
    goods.add(row("hero", id)["soulstone"].text(), double(soulStones));
    return {};
}

Data Heroes::emptySlots() {
    Data slots = Data::map();
    for (int position = 1; position <= rankSlots; ++position)
        slots.set(text::of("pos_", position), Data::map({{"state", noItem}}));
    return slots;
}

bool Heroes::isWorn(const Data& hero, int position) {
    return hero["military"][text::of("pos_", position)]["state"].whole() == worn;
}

// Replaces the whole slot. The power isn't renewed here.
void Heroes::wear(Data hero, int position) {
    mapAt(hero, "military").set(text::of("pos_", position), Data::map({{"state", worn}}));
}

// Experience is counted in total and not per level, so this is the sum at which the level begins.
// It is nothing for a level beyond the table.
Data Heroes::startOfLevel(std::int64_t lv) const {
    return row("hero_exp", text::of("herolv_", lv))["exp_need"];
}

std::int64_t Heroes::mostExp() const {
    // The highest level has none after it, and its own start takes that place.
    const std::int64_t lordLv = caller_.account->state["lord"]["lv"].whole();
    // If the lord is at level 10 and level 11 starts at 5000, a hero stops at 4999.
    return startOfLevel(lordLv + 1).whole(startOfLevel(lordLv).whole()) - 1;
}

void Heroes::gainExp(Data hero, std::int64_t exp) const {
    const std::int64_t before = hero["exp"].whole(), lordLv = caller_.account->state["lord"]["lv"].whole();
    // Several levels may be gained at once, but none above the lord's.
    std::int64_t lv = hero["lv"].whole();
    while (lv < lordLv && before + exp >= startOfLevel(lv + 1).whole()) ++lv;
    hero.set("lv", lv);
    // The sum is cut to the limit, though a hero who already has more keeps what he has. With a
    // limit of 4999, 4900 and a gain of 300 give 4999.
    hero.set("exp", std::max(before, std::min(before + exp, mostExp())));
}

Data Heroes::answerWithPower(Data hero, Data info) const {
    Data lord = caller_.account->state["lord"];
    // The lord gets only the difference: a hero who goes from 2640 to 2700 adds 60, and a second
    // call without a change adds nothing. A new hero's missing "sword" counts as 0.
    if (more(caller_, "formations")["1"]["order"].has(hero["id"].text()))
        lord.set("sword", lord["sword"].whole() + powerOf(hero) - hero["sword"].whole());
    // Must follow the step above, which still needs the old value.
    hero.set("sword", powerOf(hero));
    info.set("sword", hero["sword"]);
    info.set("lord_sword", lord["sword"]);
    return answer(info);
}

Data Heroes::answer(Data info) const { return goods.answerWithMoney(info); }

Data skillsOf(Caller& caller, const std::string& id, const Data& hero) {
    constexpr int ownSkills = 4;
    Tables& tables = caller.world.tables;
    Data skills = Data::map();
    for (int number = 1; number <= ownSkills; ++number) {
        const std::string slot = text::of("sk", number), skill = tables.row("hero", id)[slot].text();
        const Data needs = tables.row("skill_hero_unlock", slot)["unlock"];
        // Passes over slots without a skill and those whose rank the hero hasn't reached; a record
        // without a rank counts as rank 1.
        if (skill.empty() || hero["military_lv"].whole(1) < needs["need_rank"].whole()) continue;
        // Climbs while the table has a row for the next level. A hero of level 30 whose skill has
        // rows up to 20 gets 20.
        std::int64_t level = 1;
        while (level < hero["lv"].whole() && tables.row("skill", text::of(skill, "_", level + 1))) ++level;
        skills.set(skill, level);
    }
    return skills;
}

std::vector<std::string> legionSkillsOf(Caller& caller, const std::string& id, const Data& hero) {
    constexpr int firstSlot = 6, lastSlot = 25;
    Tables& tables = caller.world.tables;
    // Pairs compare the quality first and the star only on a tie, so quality 2 with 1 star is
    // beyond quality 1 with 5.
    const std::pair reached(hero["quality"].whole(1), hero["star"].whole(1));
    std::vector<std::string> skills;
    for (int first = firstSlot; first < firstSlot + stars; ++first) {
        std::string best;
        // Slots five apart belong to the same star: 6, 11, 16 and 21 for the first, 10, 15, 20 and
        // 25 for the last. A later slot that is reached replaces the earlier one, which relies on
        // the table listing the better skills later.
        for (int number = first; number <= lastSlot; number += stars) {
            const std::string slot = text::of("sk", number);
            const Data needs = tables.row("skill_hero_unlock", slot)["unlock"];
            if (reached >= std::pair(needs["need_quality"].whole(), needs["need_star"].whole()))
                best = tables.row("hero", id)[slot].text();
        }
        if (!best.empty()) skills.push_back(best);
    }
    return skills;
}

}  // namespace localserver
