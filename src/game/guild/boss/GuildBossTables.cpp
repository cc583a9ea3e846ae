#include "game/guild/boss/GuildBossTables.h"

#include "core/tables/ConfigTable.h"
#include "core/tables/ItemTable.h"

#include <algorithm>

template <>
Fields<GuildBossRewardRow::Prize> fieldsOf() {
    return {{"item", &GuildBossRewardRow::Prize::item, required}};
}
template <>
Fields<GuildBossRewardRow::RankPrize> fieldsOf() {
    using Prize = GuildBossRewardRow::RankPrize;
    return {{"item", &Prize::item, required},
            {"num1", &Prize::num1},
            {"num2", &Prize::num2},
            {"num3", &Prize::num3},
            {"num4", &Prize::num4}};
}
template <>
Fields<GuildBossRewardRow> fieldsOf() {
    return {{"reward", &GuildBossRewardRow::reward},
            {"dmg_rank_reward", &GuildBossRewardRow::dmg_rank_reward},
            {"final_kill_reward", &GuildBossRewardRow::final_kill_reward}};
}

namespace {

const ConfigTable<Data> rules{"union_barrier_general"};
const ConfigTable<GuildBossRewardRow> rewards{"union_barrier_reward"};
const ConfigTable<GuildBossRewardRow::Prize> damageItems{"union_barrier_damage_reward"};

int numberOf(std::string_view name) { return static_cast<int>(rules[name].whole()); }

}  // namespace

double guildBossRules::getActivityTime() { return rules["activity_time"].number(); }
int guildBossRules::getNeedScore() { return numberOf("need_score"); }
int guildBossRules::getFreeTime() { return numberOf("free_time"); }
int guildBossRules::getPurchaseNum() { return numberOf("purchase_num"); }
int guildBossRules::getPurchasePrice() { return numberOf("price"); }
double guildBossRules::getInspireRate() { return rules["inspire_rate"].number(); }

/// The list's order decides, not the times.
int guildBossRules::getDiamondByTime(double remaining) {
    for (const Data& price : rules["revive_price"].values())
        if (price["remain_time"].number() < remaining) return static_cast<int>(price["D"].whole());
    return 0;
}

const GuildBossRewardRow& getGuildBossReward(int level) { return rewards[text::of("UBR", level)]; }

Amounts<int> getGuildBossKillReward(int level) {
    Amounts<int> reward = getGuildBossReward(level).final_kill_reward;
    std::ranges::stable_sort(reward, {}, [](const auto& prize) { return items[prize.first].sort; });
    return reward;
}

std::vector<std::string> getGuildBossDamageItems() {
    std::vector<std::string> ids;
    for (const auto& [key, row] : damageItems) ids.push_back(row.item);
    return ids;
}
