#pragma once

#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

// The server makes every draw; these tables only show prices and possible rewards.

struct HeroCallRow {
    int cost_num = 0;       ///< scrolls for one draw of this kind
    std::string cost_type;  ///< the scroll
    int f_time = 0;         ///< free draws
    int free_CD = 0;        ///< seconds between two of them
};
/// By the kind of draw: 1 normal once, 2 normal ten times, 3 top once, 4 top ten times.
extern const ConfigTable<HeroCallRow> heroCalls;

namespace f_hero_call {

int getCommonOnceCallGoldNum();
int getCommonTenCallGoldNum();
int getTopOnceCallNum();
int getTopTenCallNUm();

}  // namespace f_hero_call

struct LotteryEntry {
    double odds = 0;
    int r1 = 0, r2 = 0;    ///< its slice of 1 to 1000000, both ends included
    std::string type;      ///< "item" or "hero"
    Amounts<double> item;  ///< one item or hero with its count
};
/// By pool: 1 and 2 are the normal summon, 3 and 4 the top summon, 60 the guild's treasure hunt.
extern const ConfigTable<std::vector<LotteryEntry>> lotteryPools;

namespace f_lottery_list {

/// What the normal or the top summon can give, each item and hero once, at its first place in the pools.
std::vector<LotteryEntry> getRewards(bool ofTopSummon);

}  // namespace f_lottery_list

/// Where a hero's bust stands in the reveal, on a screen of 960 x 640.
struct HeroCardPlace {
    float prex = 0, preY = 0;    ///< where it lands
    float lastX = 0, lastY = 0;  ///< where it rests beside the scroll
};
/// A hero without a row stands as "H1" does.
const HeroCardPlace& getHeroCardPlace(std::string_view hero);
