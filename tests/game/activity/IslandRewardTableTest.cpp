/*
 * Checks which band of the daily island rewards a medal count falls into, against the real tables.
 */
#include "game/activity/IslandRewardTable.h"

#include "base/Tables.h"

#include <gtest/gtest.h>

TEST(IslandRewardTable, MedalsFallIntoBandsThatIncludeBothEnds) {
    Tables tables({"assets/config"});
    const auto coins = [](int medals) {
        const auto* rewards = isres_daily_reward::getRewardByMedalNum(medals);
        // No band gives null, which counts as 0: -1 and 10000000 lie outside, while 50 and 51 fall
        // into neighbouring bands.
        return rewards ? rewards->at(5).front().second : 0;
    };
    for (const auto& [medals, expected] :
         {std::pair{-1, 0}, {0, 100}, {50, 100}, {51, 110}, {10000, 190}, {10001, 200}, {10000000, 0}})
        EXPECT_EQ(coins(medals), expected) << medals;
}
