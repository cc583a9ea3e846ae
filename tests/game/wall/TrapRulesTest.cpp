/*
 * Checks the arithmetic behind traps and the limits that the server sets, without any screen. The
 * first two tests call the rules directly after filling gUser with known stocks. The last one
 * sends requests that must all fail and compares the server's state afterwards.
 */
#include "game/wall/TrapRules.h"

#include "game/army/SoldierMgr.h"
#include "game/army/SoldierTable.h"
#include "game/buffs/BuffMgr.h"
#include "game/wall/HCityWallCommand.h"
#include "net/ProxyManager.h"
#include "net/TestPlayer.h"

TEST(WallTraps, TrainingRoundsTheDiamondsForTimeDownAndRepairUp) {
    TestPlayer player;
    // Plenty of both resources, so that the diamonds pay for time alone.
    for (const char* code : {"W", "S"}) gUser->setItem(code, 1e9);
    const SoldierRow row{.train_time = 125};
    // The buff shortens the time by a fifth: 125 × 0.8 = 100 seconds.
    gBuffMgr->setCommonBuff({"10_spd_trap", 0.2});
    EXPECT_EQ(trap::trainingCost(row, 1).seconds, 100);
    EXPECT_EQ(trap::trainingCost(row, 1).diamonds, 9);
    EXPECT_EQ(trap::repairCost({{"T1", 21}, {"T2", 1}}).diamonds, 10);  // 100.5 seconds
    // Beyond the last tier of 30 days, its rate of 58 seconds holds.
    EXPECT_EQ(trap::trainingCost(row, 58'000).diamonds, 100'000);
    // A T2 takes 6 seconds to repair: 580,000 × 6 / 58 = 60,000.
    EXPECT_EQ(trap::repairCost({{"T2", 580'000}}).diamonds, 60'000);
}

TEST(WallTraps, AnOrderStartsAtWhatTheScarcestResourcePaysFor) {
    TestPlayer player;
    const struct {
        double wood, stone;
        int count;
    } cases[] = {{1000, 50, 2}, {90, 1000, 2}, {1000, 23, 0}, {30, 0, 1}};
    for (const auto& [wood, stone, count] : cases) {
        // A T1 takes 40 wood and 24 stone. So 90 wood pay for two, 50 stone also for two, and 23
        // stone for none.
        gUser->setItem("W", wood);
        gUser->setItem("S", stone);
        EXPECT_EQ(gSoldierMgr->getMaxCanTrainSoldierById("T1"), count) << wood << " and " << stone;
    }
    for (const char* code : {"R", "W"}) gUser->setItem(code, 1'400'000);
    EXPECT_EQ(gSoldierMgr->getMaxCanTrainSoldierById("S1"), 70'000);
    // With a building given, its limit of 150 holds instead of the 70,000 that the stock would pay
    // for.
    EXPECT_EQ(gSoldierMgr->getMaxCanTrainSoldierById("S1", "B7", 1), 150);
}

TEST(WallTraps, TheServerRefusesWhatDoesNotFit) {
    TestPlayer player;
    const auto& proxy = *_GPHP<HCityWallProxy>();
    player.with([](Data& state) {
        // Without a repair under way, the orders below can only fail for their own counts.
        state["wall_data"].set("repair_data", {});
        for (const char* code : {"W", "S", "I", "D"}) state["user_info"]["score"].set(code, 1e6);
    });
    proxy.requestTrainTraps("T4", 1, true);
    proxy.requestTrainTraps("T1", 0, true);
    // 63 of the 800 places are taken, so this is one trap more than fits.
    proxy.requestTrainTraps("T1", 800 - 63 + 1, true);
    // The T2 part is too large, and the T1 part must not be carried out on its own.
    proxy.requestRecoveryTraps({{"T1", 1}, {"T2", 3}}, true);
    proxy.requestRecoveryTraps({{"T1", 0}}, true);
    proxy.requestDestoryTraps("T2", 16);
    player.pass(0.5);
    EXPECT_EQ(player.state()["user_info"]["score"]["W"].number(), 1e6);
    EXPECT_EQ(player.state()["wall_data"]["traps_list"]["T2"]["sum"].number(), 15);
}
