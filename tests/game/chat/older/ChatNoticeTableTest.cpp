/*
 * Looks up notices in the tables of assets/config by type and id, by type alone and without
 * either.
 */
#include "game/chat/older/ChatNoticeTable.h"

#include <gtest/gtest.h>

TEST(ChatNoticeTable, ANoticeIsFoundByTypeAndId) {
    const Tables tables({"assets/config"});
    EXPECT_EQ(getChatNotice().content, "guild_tips11");
    EXPECT_EQ(getChatNotice(5).id, 3);
    EXPECT_EQ(getChatNotice(6, 7).condition, 110);
    EXPECT_EQ(getChatNotice(2).id, 1);
    EXPECT_EQ(getChatNotice(2).content, "");
}
