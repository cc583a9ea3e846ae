/*
 * Checks how each kind of argument in a notice becomes a text, and which data is refused with a
 * DataError.
 */
#include "game/notices/SystemNoticeRecord.h"

#include "core/TestCore.h"
#include "core/tables/ServerRecord.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(SystemNoticeRecord, ArgumentsAreShownByTheirKinds) {
    const TestCore core;
    const auto shown = [](const char* arguments) {
        return readSystemNotice(Data::map({{"tpId", "2"}, {"data", arguments}})).data;
    };
    // An unknown hero or kind gives an empty text and is not dropped, so that the arguments after
    // it keep their numbers. A "str" stays as it is, even if it looks like a key.
    EXPECT_THAT(
        shown(R"([{"str": "word_ok"}, {"grade_lv": 9}, {"item_id": "G"}, {"npc_id": 2}, {"wonder_id": 100},
                          {"kingdom_buff": "KB1_1"}, {"hero_id": "H999"}, {"weather": 1}])"),
        ElementsAre("word_ok", "Leader", "Gold", "Cave Spider", "The Great Wonder",
                    "Swift harvest (production +10%)", "", ""));
    for (const char* bad : {"", "none", R"([{"wonder_id": 7}])", R"([{"kingdom_buff": 7}])"})
        EXPECT_THROW(shown(bad), DataError) << bad;
}
