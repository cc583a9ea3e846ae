// What a login changes in games that an older build has kept.

#include "localserver/TwoPlayers.h"
#include "localserver/task/Tasks.h"

using namespace localserver;

using KeptGame = TwoPlayers;

TEST_F(KeptGame, ABuildingOfNoKnownKindLeavesItsPlaceAndItsQueue) {
    // Shares its content with the account, so the changes made by the login show up here without
    // fetching it again.
    Data city = state()["maincity"];
    city["building_list"].set("28", Data::map({{"build_id", "B999"}, {"build_lv", 2}}));
    city["queue"].set("1", Data::map({{"build_idu", 28}, {"start_time", now}, {"time", now + 600}}));
    const std::size_t standing = city["building_list"].size();
    ask("IndexAction.run");
    EXPECT_FALSE(city["building_list"].has("28"));
    EXPECT_EQ(city["building_list"].size(), standing - 1);
    // The queue entry itself stays, but its end moves from now + 600 to no later than now, which
    // frees it.
    EXPECT_LE(city["queue"]["1"]["time"].number(), now);
}

TEST_F(KeptGame, TasksHandedInLongAgoBringTheEquipmentOfTodayOnce) {
    Data lord = state()["lord"];
    // One old piece is worn and the bag is empty, so whatever lies in the bag later was brought by
    // a login.
    lord.set("equip_on", Data::map({{"3", Data::map({{"id", "EQ2_3"}, {"eq_idu", "old"}})}}));
    lord.set("equip_bag", Data::map());
    Caller caller = callerOf("a");
    Tasks tasks(caller);
    for (const char* task : {"MQ_160", "MQ_180", "MQ_203", "MQ_220"}) tasks.setMainTask(task);
    // The second login must find the same two pieces, not four.
    for (int login = 0; login < 2; ++login) {
        ask("IndexAction.run");
        std::vector<std::string> pieces;
        for (const Data& piece : lord["equip_bag"].values()) pieces.push_back(piece["id"].text());
        EXPECT_EQ(pieces, (std::vector<std::string>{"EQ1_2", "EQ1_4"})) << "for MQ_180 and MQ_203";
    }
}

TEST_F(KeptGame, TrapsThatNeverCountedForThePowerDoSoOnce) {
    ask("IndexAction.run");
    const std::int64_t power = state()["lord"]["sword"].whole();
    // Without this record the game looks like one whose traps were never counted.
    state()["more"].set("trap_power", {});
    for (int login = 0; login < 2; ++login) {
        ask("IndexAction.run");
        // The first login adds 92 + 51 = 143; the second must leave the sum as it is.
        EXPECT_EQ(state()["lord"]["sword"].whole(), power + 46 * 2 + 17 * 3);
    }
}
