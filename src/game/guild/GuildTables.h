#pragma once

#include "core/tables/CommonEnums.h"
#include "core/tables/ConfigTable.h"
#include "core/tables/Cost.h"

#include <array>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What holds for all guilds.

namespace guildRules {

int getDiamondNum();  ///< diamonds that founding a guild costs …
int getLvFree();      ///< … below this level of the lord
/// Seats of a grade. All together they are the members that a guild may have.
int getNumberByStatus(G_M_Status grade);
int getBaseSum();
std::string getDefaultFlagID();
std::string getTaskId();
double getCoolTime();
/// What a player gets for the first guild that he enters.
Amounts<double> getReward();

struct Flag {
    std::string id;
    int price = 0;  ///< diamonds; 0 for one that every guild has
};
/// The cheapest first.
std::vector<Flag> getUnionFlagList();

/// Guild honour for one draw of the treasure hunt.
int getLotteryPrice();

}  // namespace guildRules

/// A language that a guild may have for its own, by its code.
struct GuildLanguageRow {
    std::string name;
    int sort = 0;
    bool open_or_not = false;
};
extern const ConfigTable<GuildLanguageRow> guildLanguages;
/// The codes of those that are offered, in their order.
std::vector<std::string> offeredGuildLanguages();

/// A right that goes with the grades of a guild.
struct GuildRightRow {
    std::string power;  ///< text key
    int clan_salary_1 = 0, clan_salary_2 = 0, clan_salary_3 = 0, clan_salary_4 = 0, clan_salary_5 = 0;

    /// By rank, from R5 to R1, as the table of rights shows them.
    std::array<bool, 5> fromR5() const {
        return {clan_salary_5 == 1, clan_salary_4 == 1, clan_salary_3 == 1, clan_salary_2 == 1,
                clan_salary_1 == 1};
    }
};
extern const ConfigTable<GuildRightRow> guildRights;

/// What the guild's shop sells.
struct GuildGoodsRow {
    int index = 0;  ///< its key
    std::string item;
    int page = 0;
    int need_score = 0,
        need_group_gold = 0;  ///< the price in guild gold, as either family of screens reads it
};
namespace guildStore {

std::vector<GuildGoodsRow> getFixedData();
/// The first row that sells the item.
std::optional<GuildGoodsRow> getConfigById(std::string_view item);
std::vector<GuildGoodsRow> getConfigByType(int page);

}  // namespace guildStore
