/*
 * Checks two lookups in the game's own tables: chat notices, where the id or both arguments may be
 * left out, and funnel events of one type, which come as a map by name.
 */
#include "core/tables/CoreTables.h"

#include <gtest/gtest.h>

TEST(CoreTables, AChatNoticeIsFoundByTypeAndId) {
    const Tables tables({"assets/config"});
    EXPECT_EQ(getChatNotice().content, "guild_tips11");
    EXPECT_EQ(getChatNotice(5).id, 3);
    EXPECT_EQ(getChatNotice(6, 7).condition, 110);
    EXPECT_EQ(getChatNotice(2).id, 1);
    EXPECT_EQ(getChatNotice(2).content, "");
}

TEST(CoreTables, FunnelEventsOfOneType) {
    const Tables tables({"assets/config"});
    const auto plots = getFunnelEvents("Click_Kongdi");
    ASSERT_EQ(plots.size(), 3u);
    EXPECT_EQ(plots.at("120_click_kongdi_B3")[1], Data(73));
    EXPECT_TRUE(getFunnelEvents("nothing").empty());
}
