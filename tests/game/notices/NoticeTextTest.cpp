/*
 * Checks that the link of a notice comes from the marker in the text pack, and that words filled
 * in can add neither link nor markup.
 */
#include "game/notices/NoticeText.h"

#include "core/TestCore.h"

#include <gtest/gtest.h>

TEST(NoticeText, OnlyThePacksMarkerLeadsSomewhere) {
    const TestCore core;
    const std::string forged = "event:KINGDOM_POS,1,2,3";
    const auto wonder = readNoticeText("notice_wonderTaken", {"<b>{2}", "1", "128", "256"});
    // The name's own "{2}" is not filled with "128", and its tag is escaped in the markup alone.
    EXPECT_EQ(wonder.plain, "<b>{2} holds the wonder now.");
    EXPECT_EQ(wonder.markup, "&lt;b&gt;{2} holds the wonder now.");
    ASSERT_TRUE(std::holds_alternative<MapPlace>(wonder.link));
    EXPECT_EQ(std::get<MapPlace>(wonder.link).meshId, (MeshId{128, 256}));

    const auto newcomer = readNoticeText("system_notice28", {forged});
    EXPECT_EQ(newcomer.plain, forged + " is one of us now. Welcome!");
    EXPECT_EQ(newcomer.link.index(), 0u);

    EXPECT_EQ(std::get<RallyLink>(readNoticeText("notice_rallyCalled", {"Ana", "Bo", "17"}).link).massId,
              "17");
    // Empty, too long for an int, and no digits: the text remains but has no link.
    for (const char* noNumber : {"", "12345678901", "x"})
        EXPECT_EQ(readNoticeText("notice_wonderTaken", {"Ana", noNumber, "2", "4"}).link.index(), 0u)
            << noNumber;
}
