/*
 * Checks the band edges configured for ranks: 100 is still in band 1, 101 in band 2, and 1001, 0
 * or an empty rank give 5.
 */
#include "game/arena/ArenaTables.h"

#include "base/Tables.h"

#include <gtest/gtest.h>

TEST(ArenaTables, ARankOutsideAllBandsCountsAsTheLast) {
    Tables tables({"assets/config"});
    for (const auto& [rank, band] :
         {std::pair{1, 1}, {100, 1}, {101, 2}, {1000, 4}, {1001, 5}, {2001, 5}, {0, 5}})
        EXPECT_EQ(arena_refresh_rule::getSectionByRank(rank), band) << rank;
    EXPECT_EQ(arena_refresh_rule::getSectionByRank({}), 5);
}
