// The config tables fit each other. Those that no code reads may name what they like.

#include "base/PackedTable.h"
#include "base/Text.h"
#include "localserver/Tables.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <regex>
#include <set>
#include <string>

namespace {

using testing::IsEmpty;

// The build_id whose level decides the lord's level and which buildings and places are open.
const std::string castle = "B1";

struct TableRules : testing::Test {
    // The path is relative, which works because main() goes to the project's folder before the
    // tests run.
    localserver::Tables tables{"assets/config"};

    // Keys join kind and level, as in "B1_7". A level without a row counts as false in a
    // condition, on which lastLevel() and allows() rely.
    Data building(const std::string& id, std::int64_t level) {
        return tables.row("building", text::of(id, "_", level));
    }
    // Counts up until a row is missing, so a gap ends the count: levels 1, 2 and 4 give 2, and no
    // level 1 gives 0.
    std::int64_t lastLevel(const std::string& id) {
        std::int64_t level = 0;
        while (building(id, level + 1)) ++level;
        return level;
    }
    // The table has a row for each level of a kind; the set folds them into one id.
    std::set<std::string> kinds() {
        std::set<std::string> kinds;
        for (const Data& row : tables.rows("building").values()) kinds.insert(row["build_id"].text());
        return kinds;
    }
};

/// A city that takes every level that its other buildings allow. Its lord is the one that its castle asked
/// for.
struct GrowingCity {
    TableRules& test;
    // A kind that is not there counts as level 0, and reading it through [] adds it with 0. That
    // is why hasPlaceFor() counts only entries above 0.
    std::map<std::string, std::int64_t> levels{{castle, 1}};
    std::set<std::string> offered{};

    // Read from the castle's present row, so it rises as soon as grow() raises the castle, even
    // within a round.
    std::int64_t lord() { return test.building(castle, levels[castle])["lord_lv"].whole(); }
    /// One place for each kind at least, wherever the player puts the others.
    bool hasPlaceFor(const std::string& id) {
        const auto typeOf = [&](const std::string& kind) { return test.building(kind, 1)["type"].text(); };
        const auto standing = std::ranges::count_if(
            levels, [&](const auto& entry) { return entry.second > 0 && typeOf(entry.first) == typeOf(id); });
        const auto open =
            std::ranges::count_if(test.tables.rows("building_pos").values(), [&](const Data& place) {
                return place["type"].text() == typeOf(id) && place["unlock_b1_lv"].whole() <= levels[castle];
            });
        // grow() asks only for a building at level 0, which is not among those standing. With 3
        // open places of its type and 2 taken there is room; with 3 taken there is none.
        return standing < open;
    }
    bool allows(const Data& row) {
        // No row means that the last level is reached. The castle is spared the comparison because
        // lord() comes from its own present row: a next level with a higher lord would block
        // itself for good.
        if (!row || (row["build_id"].text() != castle && row["lord_lv"].whole() > lord())) return false;
        return std::ranges::all_of(row["need_build"].entries(), [&](const auto& need) {
            return levels[need.first] >= need.second.whole();
        });
    }
    void grow() {
        // A building refused early in a round may be let in by one that rises later, so rounds go
        // on until one changes nothing. Levels never fall and the rows are finite, so this ends.
        for (bool grows = true; grows;) {
            grows = false;
            // Only the row of the present level is read. The castle rises by at most one level a
            // round, so the offers of no level are passed over.
            for (const Data& id : test.building(castle, levels[castle])["effect"]["unlock_build"].values())
                offered.insert(id.text());
            for (const std::string& id : test.kinds()) {
                if (id != castle && !offered.contains(id)) continue;
                // A place is needed for level 1 only; higher levels stay where the building
                // stands.
                if (levels[id] == 0 && !hasPlaceFor(id)) continue;
                if (!allows(test.building(id, levels[id] + 1))) continue;
                ++levels[id];
                grows = true;
            }
        }
    }
};

/// The codes under the fields that name goods, as texts or as keys beside their counts.
void collectGoods(const Data& part, bool areGoods, std::set<std::string>& found) {
    static const std::set<std::string_view> fields{
        "item",           "item_id",     "items",   "reward",    "res",      "need_item",   "need_res",
        "boss_reward",    "must_reward", "demand",  "sell_item", "exchange", "score_item",  "consume_item",
        "special_reward", "soulstone",   "resolve", "gift",      "res_type", "up_need_res", "reward_show"};
    static const std::regex code("[A-Z][A-Z0-9_]*");
    part.each([&](std::string_view key, const Data& value) {
        // Below a field that names goods everything counts, however deep it lies.
        const bool goOn = areGoods || fields.contains(key);
        if (value.isContainer()) return collectGoods(value, goOn, found);
        // Keys count only inside such a field, since the field's own name is no code: {"reward":
        // {"GOLD": 5}} gives GOLD by its key, {"item": "A1"} gives A1 by the value in the next
        // line.
        if (areGoods && std::regex_match(std::string(key), code)) found.emplace(key);
        if (goOn && value.isText() && std::regex_match(value.text(), code)) found.insert(value.text());
    });
}

}  // namespace

// Fails when unlocks, places, lord levels or needed buildings block each other, so that a building
// stays below its last row.
TEST_F(TableRules, ACityGrowsToTheLastLevelOfEachBuilding) {
    GrowingCity city{*this};
    city.grow();
    // A kind that no castle level offered stands at 0 here and fails too.
    for (const std::string& id : kinds()) EXPECT_EQ(city.levels[id], lastLevel(id)) << id;
    EXPECT_EQ(city.levels[castle], 30);
    EXPECT_TRUE(tables.row("lord_exp", text::of("lordlv_", city.lord())));
}

TEST_F(TableRules, WhatGoesByTheLevelOfABuildingKnowsAllItsLevels) {
    // Buffs with an entry "1" are kept by level and need exactly one entry for each level of the
    // building; others are passed over.
    for (const auto& [id, buffs] : tables.rows("building_buff").entries())
        if (buffs["1"]) {
            EXPECT_EQ(buffs.size(), lastLevel(id)) << id;
        }
    EXPECT_EQ(tables.rows("building_num").size(), lastLevel(castle));
    for (const auto& [key, soldier] : tables.rows("soldier").entries())
        if (const Data barracks = soldier["up_need_build"]) {
            EXPECT_LE(soldier["up_need_buildlv"].whole(), lastLevel(barracks.text())) << key;
        }
    // Soldiers name the building that they need; here the level is held against B19 for all.
    for (const auto& [id, levels] : tables.row("brannock_technology", "sourceData").entries())
        for (const Data& level : levels.values())
            EXPECT_LE(level["up_need_buildlv"].whole(), lastLevel("B19")) << id;
}

TEST_F(TableRules, AllGoodsThatTheyNameAreItemsOrHeroes) {
    const std::set<std::string> unread{"f_friend_invite", "f_store"};
    for (const auto& file : std::filesystem::directory_iterator("assets/config")) {
        const std::string table = file.path().stem();
        if (file.path().extension() != ".json" || unread.contains(table)) continue;
        std::set<std::string> goods;
        collectGoods(tables.rows(table), false, goods);
        // Taking away the known codes leaves just the unknown ones for the message to list.
        std::erase_if(goods, [this](const std::string& code) {
            return tables.row("item", code) || tables.row("hero", code);
        });
        EXPECT_THAT(goods, IsEmpty()) << table;
    }
}

TEST_F(TableRules, EveryWayThatAnItemNamesGivesIt) {
    const std::map<std::int64_t, std::vector<const char*>> ways{
        {2, {"f_lottery_list"}},
        {3, {"payment_login", "payment_login_novice", "d_reward_online", "d_reward_conditions"}},
        {4,
         {"dungeon_reward", "dungeon_reward_target", "themeactivity_expedition_formation",
          "worldboss_reward"}},
        {11,
         {"task_main", "task_branch", "task_daily", "task_daily_reward", "payment_sevenday_task",
          "payment_sevenday_total"}},
        {14, {"f_stonestore_item"}},
        {20, {"daily_store_item"}},
        {21, {"payment"}},
        {22, {"hero_store_item"}},
        {23, {"arena_store"}},
        {24, {"f_store_item"}},
        {27, {"union_store"}},
        {29, {"arena_store"}},
        {30, {"cross_arena_store"}},
        {101, {"arena_ranking_reward", "cross_arena_ranking_reward"}},
        {102, {"diamond_store_FB"}},
        {115, {"payment_mb"}}};
    std::map<std::int64_t, std::set<std::string>> goods;
    // The tables of one way are thrown together: an item must be in one of them, not in each.
    for (const auto& [way, names] : ways)
        for (const char* name : names) collectGoods(tables.rows(name), false, goods[way]);
    const PackedColumns stages(tables.rows("barrier_reward"));
    for (const auto& [id, item] : tables.rows("item").entries()) {
        // A text in "get_way" names a row of "barrier_reward" whose drops must hold the item;
        // numbers are looked up in `ways` further down.
        for (const Data& way : item["get_way"].values()) {
            if (!way.isText()) continue;
            std::set<std::string> drops;
            collectGoods(stages.row(way.text()), false, drops);
            EXPECT_TRUE(drops.contains(id)) << id << " in " << way.text();
        }
        // Numbers that `ways` does not list are not checked, and neither is the item "D".
        for (const char* list : {"get_way", "get_way_tips"})
            for (const Data& way : item[list].values())
                if (ways.contains(way.whole()) && id != "D") {
                    EXPECT_TRUE(goods[way.whole()].contains(id)) << id << " by way " << way.whole();
                }
    }
}
