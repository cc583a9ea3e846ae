/*
 * Checks how guild records are read from the server's JSON: defaults, tolerated shapes, and
 * missing fields that throw.
 */
#include "game/guild/GuildRecords.h"

#include "base/Json.h"
#include "core/tables/ServerRecord.h"

#include <gtest/gtest.h>

namespace {

template <class Record>
Record read(const char* json) {
    return readServerRecord<Record>(readJson(json).data);
}

}  // namespace

TEST(GuildRecords, ACallForHelpIsKnownByWhoAsksForWhat) {
    auto help = read<GuildHelpDataStruct>(
        R"({"type": 2, "start_time": 1, "end_time": 2, "idu": 45, "tech_id": "T5"})");
    help.userId = "u7";
    // The last part follows the type: a 2 takes the tech_id T5, a 1 takes the idu 45. An unknown
    // type such as 9 keeps its number and leaves that part empty.
    EXPECT_EQ(help.getId(), "u7_2_T5");
    help.type = G_H_Help::Building;
    EXPECT_EQ(help.getId(), "u7_1_45");
    help.type = G_H_Help{9};
    EXPECT_EQ(help.getId(), "u7_9_");
    EXPECT_THROW(read<GuildHelpDataStruct>(R"({"type": 2})"), DataError);
}

TEST(GuildRecords, AGuildHasAFlagWhateverTheServerSends) {
    EXPECT_EQ(read<GuildRankDataStruct>(R"({"gid": 12})").guildFlag, "BAN1");
    EXPECT_EQ(read<GuildDiplomacyDataStruct>(R"({"gimg": ""})").guildFlag, "BAN1");
    EXPECT_THROW(read<GuildRankDataStruct>(R"({"g_name": "Oak"})"), DataError);
}

TEST(GuildRecords, AGuildWithoutNoticeOrWonderSendsEmptyLists) {
    // An empty list stands where an object is otherwise expected, and must read as an empty
    // record.
    const auto guild = read<GuildRankDataStruct>(R"({"gid": 1, "center_message": [], "wonder": []})");
    EXPECT_TRUE(guild.center_message.msg.empty() && guild.wonder.empty());
}
