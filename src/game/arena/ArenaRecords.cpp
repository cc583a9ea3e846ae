/*
 * Turns the servers' answers about the arenas into records. The field lists pair the keys of an
 * answer with the members they fill, and the read functions add what a list can't: order,
 * fallbacks and times. Seconds that remain become ends by adding `now`, so `now` has to come from
 * the server's clock. Opponents and the top three both pass through `readOpponents`; the top three
 * are then cut and sorted once more.
 */
#include "game/arena/ArenaRecords.h"

#include "base/Log.h"
#include "base/Text.h"
#include "core/tables/ServerRecord.h"

#include <algorithm>
#include <cmath>

template <>
Fields<ArenaFighter> fieldsOf() {
    using Row = ArenaFighter;
    return {{"uid", &Row::uid},
            {"name", &Row::name},
            {"npc_id", &Row::npc_id},
            {"rank", &Row::rank},
            {"sword", &Row::sword},
            {"lv", &Row::lv},
            {"img", &Row::img},
            {"head", &Row::head},
            {"fashion_id", &Row::fashion_id},
            {"weapon_id", &Row::weapon_id},
            {"wing_id", &Row::wing_id},
            {"mounts_id", &Row::mounts_id}};
}

template <>
Fields<ArenaStanding> fieldsOf() {
    using Row = ArenaStanding;
    // `ArenaInfo::read` fills this from the same map as the player's `ArenaFighter`, so a key
    // named in both lists would fill both records.
    return {{"attack_num", &Row::attack_num},
            {"buy_num", &Row::buy_num},
            {"scores", &Row::scores},
            {"scores2", &Row::scores2}};
}

template <>
Fields<ArenaRankRow> fieldsOf() {
    using Row = ArenaRankRow;
    return {{"rank", &Row::rank}, {"uid", &Row::uid},     {"name", &Row::name},
            {"lv", &Row::lv},     {"sword", &Row::sword}, {"gain_admired", &Row::gain_admired},
            {"img", &Row::img},   {"head", &Row::head}};
}

template <>
Fields<ArenaRanking> fieldsOf() {
    using Row = ArenaRanking;
    return {{"rank", &Row::rank},
            {"page", &Row::page},
            {"total_page", &Row::total_page},
            {"myRank", &Row::myRank}};
}

template <>
Fields<ArenaBattle> fieldsOf() {
    using Row = ArenaBattle;
    return {{"time", &Row::time},
            {"pk_key", &Row::pk_key},
            {"win", &Row::win},
            {"rank_change", &Row::rank_change},
            {"offensive", &Row::offensive},
            {"defensive", &Row::defensive}};
}

template <>
Fields<ArenaLogs> fieldsOf() {
    using Row = ArenaLogs;
    // `time` isn't listed because it is no part of the answer; `ArenaLogs::read` sets it
    // afterwards.
    return {{"uid", &Row::uid},
            {"arenaLog", &Row::arenaLog},
            {"top3_log", &Row::top3_log},
            {"new10_log", &Row::new10_log}};
}

/// A map's keys are whole numbers, and their order is the one that is meant.
std::vector<ArenaFighter> ArenaInfo::readOpponents(const Data& list) {
    auto entries = list.entries();
    // Compared as text, "10" would come before "2". A key that is no whole number counts as 0, and
    // equal keys keep the order they had.
    std::ranges::stable_sort(entries, {},
                             [](const auto& entry) { return text::toWhole(entry.first).value_or(0); });
    std::vector<ArenaFighter> fighters;
    for (const auto& [key, entry] : entries) {
        auto fighter = readServerEntry<ArenaFighter>(entry);
        if (!fighter) continue;
        // Rank 0 means no rank, so such an entry is dropped and can't be offered or shown among
        // the top three.
        if (fighter->rank > 0)
            fighters.push_back(std::move(*fighter));
        else
            log::warn("an arena's opponent ", key, " has no rank");
    }
    return fighters;
}

ArenaInfo ArenaInfo::read(const Data& info, double now) {
    constexpr int lastOfTop = 3;
    // With `now` at 1000, a field of 30 gives 1030. A negative one gives 1000, an end that has
    // just been reached and not one in the past.
    const auto endOf = [&](const char* field) { return now + std::max(0.0, info[field].number()); };
    // The opponents may come under either key; `list_rank` wins when it has something.
    const Data opponents = info["list_rank"] ? info["list_rank"] : info["pk_list"];
    // Without a usable `my_info` both of the player's records are read from an empty map.
    const Data self = info["my_info"].isContainer() ? info["my_info"] : Data::map();
    // The arena counts as closed as soon as `close_time` is there, whatever its value. The two
    // reward and purchase flags need exactly 1.
    ArenaInfo read{.my_info = readServerRecord<ArenaFighter>(self),
                   .own = readServerRecord<ArenaStanding>(self),
                   .opponents = readOpponents(opponents),
                   .top3 = readOpponents(info["top3"]),
                   .isClosed = info.has("close_time"),
                   .coolDown = endOf("pk_time"),
                   .refresh = endOf("refresh_time"),
                   .need_diamond = int(info["need_diamond"].whole()),
                   .can_buy = info["can_buy"].whole() == 1,
                   .reward_fn = info["reward_fn"].whole() == 1,
                   .reward_rank = int(info["reward_rank"].whole(self["rank"].whole()))};
    // Left empty without a time, so that a reader can tell "not known" from "settled now".
    if (info["rank_time"]) read.settlement = endOf("rank_time");
    // Ranks below 1 are gone already, so 1 to 3 remain.
    std::erase_if(read.top3, [](const ArenaFighter& fighter) {
        if (fighter.rank > lastOfTop) log::warn("rank ", fighter.rank, " among an arena's top three");
        return fighter.rank > lastOfTop;
    });
    // `readOpponents` has ordered them by key, which needn't be the order of their ranks.
    std::ranges::stable_sort(read.top3, {}, &ArenaFighter::rank);
    return read;
}

ArenaRanking ArenaRanking::read(const Data& info) { return readServerRecord<ArenaRanking>(info); }

/// An item counts as it stands in the first group that has it.
ArenaPurchases ArenaPurchases::read(const Data& info, double now) {
    ArenaPurchases purchases{.refresh = now + std::max(0.0, info["last_time"].number())};
    // The groups are flattened into one map by item, so the group of a purchase can't be told
    // afterwards.
    for (const Data& group : info["item_list"].values())
        for (const auto& [item, bought] : group.entries())
            purchases.buy_num.emplace(item, int(bought["buy_num"].whole()));
    return purchases;
}

int ArenaPurchases::of(const std::string& item) const {
    const auto found = buy_num.find(item);
    // An item that the answer doesn't name has not been bought, hence 0.
    return found == buy_num.end() ? 0 : found->second;
}

ArenaLogs ArenaLogs::read(const Data& info, double time) {
    auto logs = readServerRecord<ArenaLogs>(info);
    // Whole seconds, as the record promises: 1000.7 becomes 1000.
    logs.time = std::floor(time);
    return logs;
}
