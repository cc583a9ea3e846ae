/*
 * Looks up the bonus for gaps on both sides of a band's edge.
 */
#include "game/stage/ServerLevelTables.h"

#include "base/Tables.h"

#include <gtest/gtest.h>

TEST(ServerLevelTables, TheBonusGrowsWithTheGapAndBothEndsOfABandCount) {
    Tables tables({"assets/config"});
    EXPECT_EQ(server_lv_rule::getUnlockLv(), 30);
    // A gap of 10 still gives nothing and 11 gives 0.25; 45 belongs to the lower band and 46 to
    // the next. Far beyond the bands it is 0 again.
    for (const auto& [gap, bonus] :
         {std::pair{0, 0.0}, {10, 0}, {11, 0.25}, {45, 0.5}, {46, 0.65}, {71, 0.8}, {10000, 0}})
        EXPECT_EQ(server_lv_bonus::getLordLvBonusDataByLv(gap), bonus) << gap;
}
