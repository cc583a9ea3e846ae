/*
 * Checks that asking the funnel table for one event type gives its rows by id, and nothing for an
 * unknown type.
 */
#include "game/guide/FunnelEventTable.h"

#include <gtest/gtest.h>

TEST(FunnelEventTable, EventsOfOneType) {
    const Tables tables({"assets/config"});
    const auto plots = getFunnelEvents("Click_Kongdi");
    ASSERT_EQ(plots.size(), 3u);
    EXPECT_EQ(plots.at("120_click_kongdi_B3")[1], Data(73));
    EXPECT_TRUE(getFunnelEvents("nothing").empty());
}
