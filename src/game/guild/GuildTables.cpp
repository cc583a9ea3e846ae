/*
 * Reads the configuration tables for guilds and turns their rows into typed values and sorted
 * lists. Single rules are looked up by name in one table of mixed `Data`, while languages, rights
 * and goods have row types of their own. Lists are built afresh for each call and belong to the
 * caller, so changing one leaves the tables as they are.
 */
#include "game/guild/GuildTables.h"

#include <algorithm>
#include <tuple>

template <>
Fields<GuildLanguageRow> fieldsOf() {
    return {{"name", &GuildLanguageRow::name, required},
            {"sort", &GuildLanguageRow::sort},
            {"open_or_not", &GuildLanguageRow::open_or_not}};
}
template <>
Fields<GuildRightRow> fieldsOf() {
    return {
        {"power", &GuildRightRow::power, required},       {"clan_salary_1", &GuildRightRow::clan_salary_1},
        {"clan_salary_2", &GuildRightRow::clan_salary_2}, {"clan_salary_3", &GuildRightRow::clan_salary_3},
        {"clan_salary_4", &GuildRightRow::clan_salary_4}, {"clan_salary_5", &GuildRightRow::clan_salary_5}};
}
// `index` isn't a column: `getFixedData` sets it from the row's key.
template <>
Fields<GuildGoodsRow> fieldsOf() {
    return {{"item", &GuildGoodsRow::item, required},
            {"page", &GuildGoodsRow::page, required},
            {"need_score", &GuildGoodsRow::need_score, required},
            {"need_group_gold", &GuildGoodsRow::need_group_gold, required}};
}

// A `const` at namespace scope would be private to this file; the `extern` declarations in the
// header make these two visible elsewhere.
const ConfigTable<GuildLanguageRow> guildLanguages{"union_language"};
const ConfigTable<GuildRightRow> guildRights{"brannock_clan_power"};

namespace {

const ConfigTable<Data> rules{"union"};
const ConfigTable<int> lottery{"union_lottery_general"};
const ConfigTable<GuildGoodsRow> goods{"union_store"};

int numberOf(std::string_view name) { return static_cast<int>(rules[name].whole()); }

}  // namespace

int guildRules::getDiamondNum() { return numberOf("diamond"); }
int guildRules::getLvFree() { return numberOf("lord_lv"); }
int guildRules::getNumberByStatus(G_M_Status grade) {
    // The seats are keyed by the grade's number written as text, so renumbering `G_M_Status` would
    // break the lookup.
    return static_cast<int>(rules["member"][std::to_string(int(grade))].whole());
}
int guildRules::getBaseSum() {
    int sum = 0;
    // Sums whatever grades the table lists, without going through `G_M_Status`.
    rules["member"].each([&](std::string_view, const Data& seats) { sum += int(seats.whole()); });
    return sum;
}
std::string guildRules::getDefaultFlagID() { return rules["img"].text(); }
std::string guildRules::getTaskId() { return rules["task_id"].text(); }
double guildRules::getCoolTime() { return rules["cool_time"].number(); }
Amounts<double> guildRules::getReward() {
    Amounts<double> reward;
    rules["reward"].each(
        [&](std::string_view code, const Data& count) { reward.emplace_back(code, count.number()); });
    return reward;
}

std::vector<guildRules::Flag> guildRules::getUnionFlagList() {
    std::vector<Flag> flags;
    rules["flag_price"].each([&](std::string_view id, const Data& price) {
        flags.push_back({std::string(id), int(price.whole())});
    });
    // Flags of one price are ordered by id as text, where "BAN10" comes before "BAN2".
    std::ranges::sort(flags, {}, [](const Flag& flag) { return std::tie(flag.price, flag.id); });
    return flags;
}

int guildRules::getLotteryPrice() { return lottery["price"]; }

std::vector<std::string> offeredGuildLanguages() {
    std::vector<std::string> codes;
    for (const auto& [code, row] : guildLanguages)
        if (row.open_or_not) codes.push_back(code);
    // Languages with the same `sort` keep the order in which the table yields them.
    std::ranges::stable_sort(codes, {}, [](const std::string& code) { return guildLanguages[code].sort; });
    return codes;
}

std::vector<GuildGoodsRow> guildStore::getFixedData() {
    std::vector<GuildGoodsRow> rows;
    for (const auto& [key, row] : goods) {
        rows.push_back(row);
        // The number makes row 10 follow row 9, which text keys wouldn't. A key that is no number
        // counts as 0 and moves to the front.
        rows.back().index = static_cast<int>(text::toWhole(key).value_or(0));
    }
    std::ranges::stable_sort(rows, {}, &GuildGoodsRow::index);
    return rows;
}
std::vector<GuildGoodsRow> guildStore::getConfigByType(int page) {
    std::vector<GuildGoodsRow> rows = getFixedData();
    // Erasing keeps the order by index, so a page needs no sorting of its own.
    std::erase_if(rows, [&](const GuildGoodsRow& row) { return row.page != page; });
    return rows;
}
std::optional<GuildGoodsRow> guildStore::getConfigById(std::string_view item) {
    const std::vector<GuildGoodsRow> rows = getFixedData();
    // If several rows sell the item, the one with the lowest index wins, whatever its page. The
    // result is a copy, because `rows` ends with the call.
    const auto row = std::ranges::find(rows, item, &GuildGoodsRow::item);
    return row == rows.end() ? std::nullopt : std::optional(*row);
}
