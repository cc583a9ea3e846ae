/*
 * Checks how a mail from the server becomes a record, and which part of it is filled. The type and
 * small type together choose how content_arr is read: the helper read builds the JSON around a
 * given content and passes it through readServerRecord. The parts that do not belong to the mail
 * stay empty, and a report whose main part is missing throws DataError.
 */
#include "game/mail/MailRecords.h"

#include "base/Json.h"
#include "core/TestCore.h"
#include "core/tables/ServerRecord.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::Pair;

namespace {

/// `read` of a mail of this type and small type, with this `content_arr`.
AM_ReadDataStruct read(int type, int smallType, const std::string& content) {
    // The content goes in as it stands, so it must be valid JSON. The replace values of preview2
    // come back in msgKey.value.
    const std::string json =
        text::of(R"({"mail": 12, "type": )", type, R"(, "tp": )", smallType,
                 R"(, "preview2": {"key": "mail_function_9", "replace": ["word_ok", "Bob"]},
                                           "content_arr": )",
                 content, "}");
    return readServerRecord<AM_ReadDataStruct>(readJson(json).data);
}

// The argument is the inside of the lord object, without its braces. Losses and soldiers are the
// same for both sides.
std::string side(const std::string& lord) {
    return R"({"lord": {)" + lord +
           R"(}, "total": {"hurt": 5}, "soldier_info": [{"soldier": {"S1": {"sum": 9}}}]})";
}

class MailRecordsTest : public testing::Test {
protected:
    TestCore core_;
};

}  // namespace

TEST_F(MailRecordsTest, ABattleTellsOfBothSides) {
    const auto mail = read(MailType::Report, 1,
                           text::of(R"({"win": 2, "side": 1, "map_type": 5, "reward": {"G": 40}, "1": )",
                                    side(R"("name": "Ann", "vip": 3)"), R"(, "2": )",
                                    side(R"("id": "lair_7", "name": "?")"), "}"));
    // An assertion that stops the test, as the report is dereferenced next.
    ASSERT_TRUE(mail.battleReportContent);
    const auto& [basic, sides] = *mail.battleReportContent;
    EXPECT_EQ(basic.win, 2);
    EXPECT_THAT(*basic.item, ElementsAre(Pair("G", 40)));
    // The sides "1" and "2" become indexes 0 and 1. The second is named "?", so it gets the name
    // of the tile, here that of map_type 5.
    EXPECT_EQ(sides[0].lord.name, "Ann");
    EXPECT_EQ(sides[0].soldier_info[0].soldier[0].second.sum, 9);
    EXPECT_EQ(sides[1].lord.name, _T("public_tile_name_5").text);
    EXPECT_EQ(sides[1].total.hurt, 5);
}

TEST_F(MailRecordsTest, NoticesUseTheNumbersOfReportsForThemselves) {
    // The number 99 is kept as text.
    EXPECT_EQ(read(MailType::System, 1, R"({"worth": 99})").rewardKey, "99");
    const auto purchase =
        read(MailType::System, 2, R"({"item_list": {"PW2": 3}, "diamond": 300, "extra_add_diamond": 30})");
    // The order counts: first the items, then the extra diamonds, then the diamonds.
    EXPECT_THAT(*purchase.payKey,
                ElementsAre(Pair("PW2", 3), Pair("extra_add_diamond", 30), Pair("diamond", 300)));
    EXPECT_THAT(purchase.msgKey.value, ElementsAre("word_ok", "Bob"));
    // Small type 2 is a purchase in a system mail but a hunt in a report, so CreepKey must stay
    // empty here.
    EXPECT_FALSE(purchase.CreepKey);

    // The empty array for the reward must be accepted.
    const char* hunt =
        R"({"reward": [], "hero": {"H1": {"lv": 8}}, "lord": {}, "boss": {"id": 3, "rate": 40}})";
    // A saved mail of small type 2 is read as the report is.
    for (const int type : {MailType::Report, MailType::Saved})
        EXPECT_EQ(read(type, 2, hunt).CreepKey->boss.rate, 40);
}

TEST_F(MailRecordsTest, TradersAndScouts) {
    const auto transport = read(MailType::Report, 9, R"([
        {"pos": {"k": 1, "x": 7, "y": 9}, "item_list": {"W": 500}, "from_name": "Ann", "to_name": "Bob"},
        {"pos": {}, "item_list": [], "from_name": "", "to_name": "Bob"},
        {"pos": {}, "item_list": [], "to_name": "Bob"}])");
    ASSERT_EQ(transport.transKey.size(), 3u);
    // The joined names give "Ann", so Bob is dropped. A from_name, even an empty one, leaves
    // Ttwo_to_name empty. It is filled when the key is absent, as in the third entry.
    EXPECT_EQ(transport.transKey[0].Tone_from_name.value_or("") + transport.transKey[0].Ttwo_to_name, "Ann");
    EXPECT_EQ(transport.transKey[1].Ttwo_to_name, "");
    EXPECT_EQ(transport.transKey[2].Ttwo_to_name, "Bob");

    const auto scouting = read(MailType::Report, 7, R"({"lord": {"name": "Ann"}, "soldier_e": {"S1": 100}})");
    // A lord without a head gets "1001". The absent soldier list stays unset, not empty.
    EXPECT_EQ(scouting.investigateKey->lord.head, "1001");
    EXPECT_THAT(*scouting.investigateKey->soldier_e, ElementsAre(Pair("S1", 100)));
    EXPECT_FALSE(scouting.investigateKey->soldier);
}

TEST_F(MailRecordsTest, AReportWithoutItsMainPartIsRefused) {
    // Small types 8 and 9 take a list, so there it is the entry that lacks its part.
    for (const auto& [smallType, content] : {std::pair{1, R"({"1": {}, "2": {}})"},
                                             {2, "{}"},
                                             {3, "{}"},
                                             {7, "{}"},
                                             {8, "[{}]"},
                                             {9, "[{}]"},
                                             {10, "{}"}})
        EXPECT_THROW(read(MailType::Report, smallType, content), DataError) << smallType;
}
