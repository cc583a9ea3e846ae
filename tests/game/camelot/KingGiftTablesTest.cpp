/*
 * Checks the gift tables loaded from assets/config: the bands of player numbers start at 0 and
 * join without gap or overlap, and the box counts of a band add up to its total_num.
 */
#include "game/camelot/KingGiftTables.h"

#include "base/Tables.h"

#include <gtest/gtest.h>

#include <set>

TEST(KingGiftTables, BandsFollowEachOtherAndNoPointStandsTwice) {
    const Tables tables({"assets/config"});
    int next = 0;
    for (const auto& [number, band] : camelot_gift_general) {
        EXPECT_EQ(band.player_min, next) << number;
        next = band.player_max + 1;
        int boxes = 0;
        for (const auto& [type, count] : band.type_and_num) boxes += count;
        EXPECT_EQ(boxes, band.total_num) << number;
    }
    std::set<std::pair<int, int>> points;
    for (const auto& [number, point] : camelot_point) points.emplace(point.x, point.y);
    // A set drops duplicates, so two rows with the same x and y would leave fewer than 102.
    EXPECT_EQ(points.size(), 102u);
    EXPECT_EQ(camelot_point[103].x, 0);
}
