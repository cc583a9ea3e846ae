#pragma once

#include "base/Data.h"
#include "core/tables/Cost.h"

#include <string>
#include <vector>

/// The guild's boss.
namespace guildBossRules {

double getActivityTime();  ///< seconds that a summoned boss stays
int getNeedScore();        ///< guild score for a summon
int getFreeTime();         ///< summons a day
int getPurchaseNum();      ///< further ones that can be bought …
int getPurchasePrice();    ///< … for so many diamonds each
double getInspireRate();   ///< the share of damage that each inspiration adds
/// Diamonds that end the wait before the next fight.
int getDiamondByTime(double remaining);

}  // namespace guildBossRules

/// What a boss of a level brings.
struct GuildBossRewardRow {
    struct Prize {
        std::string item;
    };
    /// Counts for the first four places by damage.
    struct RankPrize {
        std::string item;
        int num1 = 0, num2 = 0, num3 = 0, num4 = 0;
    };
    std::vector<Prize> reward;
    std::vector<RankPrize> dmg_rank_reward;
    Amounts<int> final_kill_reward;
};
/// An empty row for a level that there isn't.
const GuildBossRewardRow& getGuildBossReward(int level);
/// What the last blow brings, in the order of the item table.
Amounts<int> getGuildBossKillReward(int level);
/// Items that damage may bring besides.
std::vector<std::string> getGuildBossDamageItems();
