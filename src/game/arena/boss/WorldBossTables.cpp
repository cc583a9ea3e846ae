/*
 * Answers questions about prices, the bonus, places and heroes from two configuration tables,
 * which are looked up anew at each call.
 */
#include "game/arena/boss/WorldBossTables.h"

#include "core/tables/ConfigTable.h"

#include <algorithm>
#include <cmath>

namespace {

const ConfigTable<Data> rules{"worldboss_general"};
const ConfigTable<Data> bosses{"worldboss_barrier"};

int numberOf(std::string_view name) { return static_cast<int>(rules[name].whole()); }

}  // namespace

int worldBossRules::inspirePrice(int inspired) {
    // With a = 10, b = 5 and a maximum of 50, the price is 20 after two times and stays at 50 from
    // the eighth on.
    return std::min(numberOf("a") + inspired * numberOf("b"), numberOf("inspire_price_max"));
}

int worldBossRules::inspireBonus(int inspired) {
    // In percent: a rate of 0.05 gives 15 after three times. Rounding keeps a product just below a
    // whole number from losing one.
    return static_cast<int>(std::lround(100 * std::min(1.0, rules["inspire_rate"].number() * inspired)));
}

int worldBossRules::revivePrice() { return numberOf("revive_price"); }

std::optional<Vec2> worldBossRules::placeOf(int BossPos) {
    const Data place = rules["pos_list"][BossPos];
    // The fight leaves out a boss whose place is empty.
    if (!place) return {};
    return Vec2{float(place["x"].number()), float(place["y"].number())};
}

std::string worldBossRules::heroOf(const std::string& bossId) {
    constexpr int placeOfBoss = 5;
    return bosses[bossId]["formation"][placeOfBoss].text();
}
