/*
 * Checks the tower's tables and the readers that turn server answers into records, without opening
 * a screen. The tests feed short JSON texts, hand-built entries or the tables themselves through
 * the record code and compare plain values. The fixture loads the tables before a test's body and
 * demands at its end that no error was logged, so a reading that gives the right value but logs a
 * complaint still fails.
 */
#include "game/campaign/tower/TowerRecords.h"

#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "core/tables/ItemTable.h"
#include "game/campaign/StoreGoodsTable.h"
#include "game/campaign/tower/TowerTables.h"
#include "localserver/Tables.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class TowerRecords : public testing::Test {
protected:
    // Members outlive the destructor's body, so the collected errors can still be read here.
    ~TowerRecords() override { EXPECT_THAT(errors.take(), testing::IsEmpty()); }
    static Data json(const char* text) { return readJson(text).data; }

    Tables tables{{"assets/config"}};
    LoggedErrors errors;
};

}  // namespace

TEST_F(TowerRecords, AllThatTheTablesNameHasItsRow) {
    localserver::Tables files("assets/config");
    for (const auto& [key, level] : dungeon::getData()) {
        const auto [units, power] = dungeon::getFormationById(key);
        const EnemyFormation enemy = makeEnemyFormation(units, power);
        EXPECT_EQ(enemy.order.size(), 6u) << key;
        EXPECT_THAT(enemy.order, testing::Contains(testing::Pair(
                                     testing::_, testing::Field(&HeroRecord::id, level.boss_id))))
            << key;
        EXPECT_TRUE(files.row("BattleBgEffect", level.scene) && dungeon_reward.find(key)) << key;
    }
    for (const auto& [key, target] : dungeon_reward_target) {
        for (const auto& [code, count] : target.reward) {
            EXPECT_TRUE(items.find(code)) << code;
            // A reward can itself be an item with contents, so what it yields needs a row as well.
            for (const auto& [content, amount] : items[code].effect.entries())
                EXPECT_TRUE(items.find(content)) << code;
        }
    }
    for (const auto& [id, good] : dungeon_store_item) EXPECT_TRUE(items.find(good.item)) << good.item;
    EXPECT_EQ(dungeon::getMaxLvByType("DG2"), dungeon_chanllenge::barrier_num());
    // A difficulty without levels counts as 0 floors, and asking for it must log nothing.
    EXPECT_EQ(dungeon::getMaxLvByType("DG4"), 0);
}

TEST_F(TowerRecords, ARunShowsFourFloorsFromTheCurrentOneOn) {
    const auto run =
        TowerRun::read(json(R"({"type": "DG10", "lv": "9", "rev_num": 2, "buy_num": 1, "dnf_info": {
        "DG10_8": {"dc_lv": 1}, "DG10_9": {"dc_lv": 2}, "DG10_10": [], "DG10_11": {}, "DG10_12": {}, "DG10_13": {},
        "total": 6}})"));
    // The answer names floors up to 13, but the list stops after four, counted from "lv".
    EXPECT_THAT(run.shownFloors(), ElementsAre(9, 10, 11, 12));
    // The grade comes from "DG10_9", the floor in "lv", and not from "DG10_8", which has 1.
    EXPECT_EQ(run.lastGrade(), 2);
    EXPECT_EQ(run.attemptsLeft(), 1);
    EXPECT_EQ(run.need_diamond(), 15);
    // A wildly negative "lv" must still lead to the first floor.
    EXPECT_EQ(TowerRun::read(json(R"({"type": "DG1", "lv": -2000000000})")).nextFloor(), 1);
}

TEST_F(TowerRecords, TheCardsReachSomeWayBeyondTheHighestOpenOne) {
    // The pairs fit (open / 3 + 2) * 3, held to the 12 entries of the list: 5 gives 9, while 12
    // would give 18 and stays at 12.
    for (const auto& [open, cards] : {std::pair{0, 6}, {2, 6}, {3, 9}, {5, 9}, {6, 12}, {12, 12}}) {
        TowerEntry entry{.dnf_list = std::vector<TowerDifficulty>(12)};
        // Just this one entry is open, so the count has to follow the highest open position and
        // not the number of open entries.
        if (open > 0) entry.dnf_list[open - 1].open = true;
        EXPECT_EQ(entry.cardCount(), cards) << open;
    }
}

TEST_F(TowerRecords, ASweepHasABoxAfterEveryFifthFloor) {
    const struct {
        int from;
        const char *answer, *entries;
    } cases[] = {
        {3, R"({"reward": {"DG1_5": {"DBOX1": 1}}})", "4:2 5:2 box:1 6:2 7:2 8:2 9:2 10:2 box:0 11:2 "},
        {0, R"({"max_lv": 5})", "1:2 2:2 3:2 4:2 5:2 "},
        {11, "{}", ""},
    };
    for (const auto& [from, answer, expected] : cases) {
        std::string entries;
        for (const auto& entry :
             TowerSweep::read(json(answer), {.type = "DG1", .lv = from, .max_lv = 11}).entries)
            entries += text::of(entry.isBox ? "box" : text::of(entry.floor), ":", entry.item.size(), " ");
        EXPECT_EQ(entries, expected);
    }
}

TEST_F(TowerRecords, TheBestVideoComesFirst) {
    const auto videos =
        TowerVideo::readAll(json(R"({"a": {"name": "A"}, "best": {"name": "B"}, "c": {"name": "C"}})"));
    ASSERT_EQ(videos.size(), 3u);
    EXPECT_EQ(videos[0].player.name, "B");
}
