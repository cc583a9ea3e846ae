/*
 * Gives battle records in JSON to readBattleRecordText and readBattleRecord, which return either a
 * record or an error that says where the fault is. One test goes through faults, one through the
 * loose forms that are accepted and one through the limit on casts. The tables go along because
 * the ids of heroes and soldiers and the number of soldiers are checked against them. recordWith
 * builds a good record around the part under test.
 */
#include "battle/RecordReader.h"

#include "base/Json.h"
#include "base/Text.h"
#include "battle/tables/BattleTables.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace battle;

namespace {

// Loaded at the first call and then shared by the tests. The path is relative, so they have to run
// from the folder that holds assets.
const BattleTables& tables() {
    static const BattleTables shipped({"assets/config"});
    return shipped;
}

/// A sound record but for these teams of camp 2 and these further fields.
std::string recordWith(std::string_view teams, std::string_view fields = "") {
    // The teams go inside camp 2's list and the fields behind campList, so fields has to be empty
    // or start with a comma.
    return text::of(R"({"seed": 7, "lord": {"1": {}}, "campList": {"1": [], "2": [)", teams, "]}", fields,
                    "}");
}

}  // namespace

TEST(RecordReader, RefusesABadRecordWholeAndSaysWhere) {
    // Each text is just the start of the expected error. Camps, teams and casts count from 1
    // there, so the second entry of lord is "camp 2, lord". The ten empty teams are refused for
    // their number before the missing team_pos of the first is noticed, and a team_pos of 4 and
    // one of "4" are the same place.
    const std::pair<std::string, const char*> cases[] = {
        {"{\"seed\": ", "record: no JSON"},
        {"7", "record: not a record"},
        {R"({"lord": [{}], "campList": [[], []]})", "record, seed: missing"},
        {R"({"seed": "ten", "lord": [{}], "campList": [[], []]})", "record, seed: not a number"},
        {R"({"seed": 1000000000001, "lord": [{}], "campList": [[], []]})", "record, seed: out of range"},
        {R"({"seed": 1, "lord": [{}], "campList": [[]]})", "record, camp 2: missing in campList"},
        {R"({"seed": 1, "lord": [{}], "campList": [4, []]})", "record, camp 1: not a list of teams"},
        {R"({"seed": 1, "lord": {"2": {}}, "campList": [[], []]})", "record, camp 1, lord: missing"},
        {R"({"seed": 1, "lord": [{}, {"sword": -1e13}], "campList": [[], []]})",
         "record, camp 2, lord, sword: "},
        {recordWith("{}"), "record, camp 2, team 1, team_pos: missing"},
        {recordWith("5"), "record, camp 2, team 1: not a record"},
        {recordWith(R"({"team_pos": 0})"), "record, camp 2, team 1, team_pos: not 1 to 9"},
        {recordWith(R"({"team_pos": 10})"), "record, camp 2, team 1, team_pos: not 1 to 9"},
        {recordWith(R"({"team_pos": 4}, {"team_pos": "4"})"), "record, camp 2, team 2, team_pos: another"},
        {recordWith("{}, {}, {}, {}, {}, {}, {}, {}, {}, {}"), "record, camp 2: more than 9 teams"},
        {recordWith(R"({"team_pos": 1, "heroid": "H1"})"), "record, camp 2, team 1, hero_pos: missing"},
        {recordWith(R"({"team_pos": 1, "heroid": "H1", "hero_pos": 3})"),
         "record, camp 2, team 1, hero_pos: not"},
        {recordWith(R"({"team_pos": 1, "hero_pos": -1})"), "record, camp 2, team 1, hero_pos: not"},
        {recordWith(R"({"team_pos": 1, "heroid": "../H1", "hero_pos": 0})"),
         "record, camp 2, team 1, heroid: no"},
        {recordWith(R"({"team_pos": 1, "soldier": {"id": "S0"}})"),
         "record, camp 2, team 1, soldier, id: no"},
        {recordWith(R"({"team_pos": 1, "soldier": {"id": "S1", "num": -1}})"),
         "record, camp 2, team 1, soldier, num: not 0 to 15"},
        {recordWith(R"({"team_pos": 1, "soldier": {"id": "S1", "num": 16}})"),
         "record, camp 2, team 1, soldier, num: not 0 to 15"},
        {recordWith(R"({"team_pos": 1, "hero_pos": 1, "soldier": {"id": "S1", "num": 13}})"),
         "record, camp 2, team 1, soldier, num: not 0 to 12"},
        {recordWith(R"({"team_pos": 1, "property": {"anger": 1}})"),
         "record, camp 2, team 1, property, anger: "},
        {recordWith(R"({"team_pos": 1, "property": {"hp": 1e13}})"),
         "record, camp 2, team 1, property, hp: "},
        {recordWith(R"({"team_pos": 1, "buff": {"dmg": "nan"}})"), "record, camp 2, team 1, buff, dmg: "},
        {recordWith(R"({"team_pos": 1, "item": {"G": 1e13}})"), "record, camp 2, team 1, item: out of range"},
        {recordWith(R"({"team_pos": 1, "skills": {"a\nb": "x"}})"),
         "record, camp 2, team 1, skills, a?b: not a"},
        {recordWith("", R"(, "self_pos": 3)"), "record, self_pos: not 1 or 2"},
        {recordWith("", R"(, "pk_type": "arena")"), "record, pk_type: not a number"},
        {recordWith("", R"(, "replay": [{"frameIndex": 1.5}])"),
         "record, replay, 1, frameIndex: not a whole"},
    };
    // A hero_pos of 1 lowers the most soldiers that S1 may have from 15 to 12, even with no heroid
    // given. A line break in a skill's name appears as ?, which keeps the error on one line.
    for (const auto& [json, start] : cases)
        EXPECT_THAT(readBattleRecordText(json, tables()).error, testing::StartsWith(start)) << json;
}

TEST(RecordReader, TakesTheFormsInWhichServersWrite) {
    // Lists and objects with number keys stand for each other: camp 1 and the replay are objects,
    // camp 2 and lord are lists, and [] also serves as an empty object. Numbers may come as texts
    // and ids as numbers.
    const auto [record, error] = readBattleRecordText(
        R"({"seed": "-3", "pk_type": "77", "guide": true, "weather": "fair", "lord": [[], {"sword": "40"}],
            "campList": [{"9": {"team_pos": 9, "heroid": "", "soldier": {"id": "S1", "num": 15, "property": []}}},
                         [{"team_pos": "2", "heroid": "H1", "heroidu": 81, "hero_pos": 2, "skills": [], "buff": [],
                           "property": {"anger": 700, "luck": "much"}, "item": {"G": 5}}]],
            "replay": {"10": {"teamId": "b", "frameIndex": 9, "auto": 1}, "seed": -3, "is_mb": 1,
                       "2": {"teamId": 81, "frameIndex": 9}}})",
        tables());
    // The unknown names weather and luck don't refuse the record, not even with a luck that is no
    // number.
    ASSERT_EQ(error, "");
    EXPECT_EQ(record.seed, -3);
    EXPECT_EQ(record.pk_type, BATTLE_TYPE(77));
    EXPECT_TRUE(record.guide);
    EXPECT_EQ(record.lord[1].sword, 40);
    // The key "9" is not an index: the team is the first of its camp, and its place comes from
    // team_pos.
    EXPECT_EQ(record.campList[0].at(0).soldier.num, 15);
    const TeamRecord& team = record.campList[1].at(0);
    // Written as the number 81, the id is kept as a text, and so is the one in the replay below,
    // so the two can match.
    EXPECT_EQ(team.heroidu, "81");
    EXPECT_TRUE(team.skills && team.skills->empty()) << "no skills, which is not the same as all of them";
    EXPECT_EQ(team.property.find(&Attributes::anger), 700);
    // The keys are ordered as numbers, 2 before 10, although the text has them the other way
    // round; both casts are in frame 9, so the frame can't decide. The seed and is_mb that stand
    // among the casts are left out.
    EXPECT_EQ(record.replay, (std::vector<RecordedCast>{{"81", 9}, {"b", 9, true}}));
}

TEST(RecordReader, TakesTenThousandCastsAndNoMore) {
    Data record = readJson(recordWith("", R"(, "replay": [])")).data;
    // H1 is in neither camp, and the record is still accepted: reading doesn't compare casts with
    // the teams.
    const Data cast = Data::map({{"teamId", "H1"}, {"frameIndex", 1}});
    for (int count = 0; count < 10'000; ++count) record["replay"].append(cast);
    EXPECT_TRUE(readBattleRecord(record, tables()));
    // One cast above the limit refuses the whole record; the list isn't cut to fit.
    record["replay"].append(cast);
    EXPECT_EQ(readBattleRecord(record, tables()).error, "record, replay: more than 10000 casts");
}
