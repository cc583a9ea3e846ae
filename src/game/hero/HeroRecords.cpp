/*
 * Reads the server's fields into hero records. `take` goes through the table of `fieldsOf`, in
 * which `military` is read by the `readValue` here, and then corrects values that the game can't
 * use. It serves whole records and short answers alike.
 */
#include "game/hero/HeroRecords.h"

#include "base/Log.h"
#include "base/Record.h"
#include "base/Text.h"
#include "game/formation/FormationEnums.h"

#include <algorithm>

bool WornSlots::isFull() const { return std::ranges::count(flags, true) == hero::militarySlots; }

// Writes all five flags, from `pos_1` to `pos_5`, so a slot that was worn is cleared when its
// state is now another. States other than `HAS_USER` aren't kept.
bool readValue(WornSlots& slots, const Data& data, Reading&) {
    for (int slot = 1; slot <= hero::militarySlots; ++slot)
        slots.flags[slot - 1] = data[text::of("pos_", slot)]["state"].whole() == int(MIT_STATE::HAS_USER);
    return true;
}

// A member that isn't listed here is never filled by `take`. `id` is left out, so whoever makes
// the record must set it.
template <>
Fields<HeroRecord> fieldsOf() {
    return {
        {"lv", &HeroRecord::lv},
        {"exp", &HeroRecord::exp},
        {"star", &HeroRecord::star},
        {"max_star", &HeroRecord::max_star},
        {"quality", &HeroRecord::quality},
        {"brech", &HeroRecord::brech},
        {"sword", &HeroRecord::sword},
        {"military_lv", &HeroRecord::military_lv},
        {"military", &HeroRecord::military},
        {"skills", &HeroRecord::skills},
        {"skill_m", &HeroRecord::skill_m},
        {"soul_stone", &HeroRecord::soul_stone},
        {"soldier_id", &HeroRecord::soldier_id},
        {"soldier_lv", &HeroRecord::soldier_lv},
        {"soldier_num", &HeroRecord::soldier_num},
        {"soldier_max_num", &HeroRecord::soldier_max_num},
        {"hero_pos", &HeroRecord::hero_pos},
        {"battle_on", &HeroRecord::battle_on},
        {"fsword", &HeroRecord::fsword},
        {"anger", &HeroRecord::anger},
        {"rate_hp", &HeroRecord::rate_hp},
    };
}

int HeroRecord::getSkillLv(std::string_view skill) const {
    const auto found = skills.find(skill);
    return found == skills.end() ? 0 : found->second;
}

void HeroRecord::take(const Data& fields) {
    Reading reading("hero " + id, Reading::Fractions::Rounded);
    if (fields) readFields(fields, reading, *this);
    reading.logProblems();
    // The server's text "null" means no soldiers and must not pass for an id. Both corrections
    // follow the reading, as they judge the values just taken: a `hero_pos` of 7 is logged and
    // becomes 0, the front row.
    if (soldier_id == "null") soldier_id.reset();
    if (!formation::isRow(hero_pos)) {
        log::warn("hero ", id, " stands in no row: hero_pos ", hero_pos);
        hero_pos = 0;
    }
}
