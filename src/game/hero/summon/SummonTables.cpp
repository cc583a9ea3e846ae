/*
 * Binds the columns of three config tables to their rows and answers questions about prices,
 * possible rewards and where busts stand. Columns marked `required` have to be in the data; the
 * others may be left out.
 */
#include "game/hero/summon/SummonTables.h"

#include <set>

template <>
Fields<HeroCallRow> fieldsOf() {
    return {{"cost_num", &HeroCallRow::cost_num, required},
            {"cost_type", &HeroCallRow::cost_type, required},
            {"f_time", &HeroCallRow::f_time},
            {"free_CD", &HeroCallRow::free_CD}};
}
const ConfigTable<HeroCallRow> heroCalls{"f_hero_call"};

// The keys of these four match the values of `SummonRecord::Type`, so both must change together.
int f_hero_call::getCommonOnceCallGoldNum() { return heroCalls[1].cost_num; }
int f_hero_call::getCommonTenCallGoldNum() { return heroCalls[2].cost_num; }
int f_hero_call::getTopOnceCallNum() { return heroCalls[3].cost_num; }
int f_hero_call::getTopTenCallNUm() { return heroCalls[4].cost_num; }

template <>
Fields<LotteryEntry> fieldsOf() {
    return {{"odds", &LotteryEntry::odds, required},
            {"r1", &LotteryEntry::r1},
            {"r2", &LotteryEntry::r2},
            {"type", &LotteryEntry::type, required},
            {"item", &LotteryEntry::item, required}};
}
const ConfigTable<std::vector<LotteryEntry>> lotteryPools{"f_lottery_list"};

// Walks pools 1 and 2, or 3 and 4, in order. An id that comes again is dropped, so its first entry
// stands with that entry's odds. Entries without an item are skipped, which lets callers read
// `item.front()` unchecked.
std::vector<LotteryEntry> f_lottery_list::getRewards(bool ofTopSummon) {
    const int firstPool = ofTopSummon ? 3 : 1;
    std::vector<LotteryEntry> rewards;
    std::set<std::string> taken;
    for (const int pool : {firstPool, firstPool + 1})
        for (const LotteryEntry& entry : lotteryPools[pool])
            if (!entry.item.empty() && taken.insert(entry.item.front().first).second)
                rewards.push_back(entry);
    return rewards;
}

template <>
Fields<HeroCardPlace> fieldsOf() {
    return {{"prex", &HeroCardPlace::prex, required},
            {"preY", &HeroCardPlace::preY, required},
            {"lastX", &HeroCardPlace::lastX, required},
            {"lastY", &HeroCardPlace::lastY, required}};
}
static const ConfigTable<HeroCardPlace> heroCardPlaces{"hero_card_place"};

// The result refers into the table and needs no copy. The fallback relies on a row "H1".
const HeroCardPlace& getHeroCardPlace(std::string_view hero) {
    const HeroCardPlace* place = heroCardPlaces.find(hero);
    return place ? *place : heroCardPlaces["H1"];
}
