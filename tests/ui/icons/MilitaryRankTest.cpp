/*
 * Checks which frame, badge and number a military rank leads to.
 */
#include "ui/icons/MilitaryRank.h"

#include "core/TestCore.h"

#include <gtest/gtest.h>

TEST(MilitaryRank, FrameAndBadgeTellIt) {
    TestCore core;
    // Ranks 1 and 12 show a frame alone, with empty names for badge and number, while 3 and 7 have
    // all three.
    struct {
        int rank;
        const char *frame, *badge, *number;
    } const cases[] = {
        {1, "hero_frame_color1.png", "", ""},
        {3, "hero_frame_color2.png", "rank_frame_under_color2.png", "rank_frame_under_num2.png"},
        {7, "hero_frame_color3.png", "rank_frame_under_color3.png", "rank_frame_under_num3.png"},
        {12, "hero_frame_color5.png", "", ""},
    };
    for (const auto& [rank, frame, badge, number] : cases) {
        const auto look = militaryLookOf(rank);
        ASSERT_TRUE(look) << rank;
        EXPECT_EQ(look->frame, frame);
        EXPECT_EQ(look->badge, badge);
        EXPECT_EQ(look->number, number);
    }
    // Beyond the last rank there is no look at all.
    EXPECT_FALSE(militaryLookOf(13));
}
