
/*
 * Checks how JSON from the server becomes the records of marches, rallies and map cells. Each test
 * reads a small text through readServerRecord and looks at the values that are derived, converted
 * or filled in on the way. A missing field that a record can't do without ends in a DataError,
 * while optional parts simply stay empty.
 */
#include "base/Json.h"
#include "base/Text.h"
#include "core/tables/ServerRecord.h"
#include "game/world/marches/MarchRecords.h"

#include <gtest/gtest.h>

namespace {

template <class Record>
Record read(const std::string& json) {
    return readServerRecord<Record>(readJson(json).data);
}

// A march from 900 to 1000; only the state and the type differ between the checks, so a changed
// end time must come from those two.
std::string march(int state, int type) {
    return text::of(R"({"id": 5, "tp": )", type, R"(, "to": )", state,
                    R"(, "startTime": 900, "endTime": 1000, "startPosX": 120, "startPosY": 240,
                        "endPosX": 7, "endPosY": 9})");
}

}  // namespace

// Type 11 in state 1 ends two seconds early, at 998. In state 2 the same march keeps its 1000, so
// the type alone isn't enough.
TEST(WorldRecords, AMarchOnAMonsterEndsEarlyOnTheMap) {
    EXPECT_EQ(read<MarchDataStruct>(march(1, 11)).endTime, 998);
    EXPECT_EQ(read<MarchDataStruct>(march(2, 11)).endTime, 1000);
    EXPECT_EQ(read<MarchDataStruct>(march(1, 7)).endMeshId(), (MeshId{7, 9}));
}

// The size of the army is the sum over its soldiers, whether a number comes as text or not: "120"
// and 30 make 150. Renaming marchTp takes the type away, and the record is refused.
TEST(WorldRecords, AnArmyOfTheQueueIsCounted) {
    const std::string json = R"({"marchId": 5, "marchTp": 5, "marchTo": 4, "sTime": 1, "eTime": 2,
        "startPosX": 1, "startPosY": 1, "endPosX": 7, "endPosY": 9,
        "formation": {"lord": 1, "soldier": [{"k": "S1", "v": "120"}, {"k": "S2", "v": 30}]}})";
    const auto own = read<MarchQueueDataStruct>(json);
    EXPECT_EQ(own.legionScale, 150);
    EXPECT_EQ(own.state, March_State::Stay);
    EXPECT_THROW(read<MarchQueueDataStruct>(text::replaced(json, "marchTp", "other")), DataError);
}

// The start isn't sent but worked out as endTime - lastTime, 500 - 300 = 200. Participants are
// keyed by their uid as text even if it came as a number, and one without a sum is accepted.
TEST(WorldRecords, ARallyNeedsALeaderAndATarget) {
    const auto rally = read<MassDataStruct>(R"({"massId": 3, "endTime": 500,
        "publisher": {"uid": 1, "endTime": 500, "lastTime": 300},
        "participant": [{"uid": 8, "sum": 40}, {"uid": 9}], "beAttack": {"wonder": 101}})");
    EXPECT_EQ(rally.publisher.startTime, 200);
    EXPECT_EQ(rally.participant.at("8").soldierSum, 40);
    EXPECT_EQ(rally.assailant.head, "1001");
    EXPECT_THROW(read<MassDataStruct>(R"({"massId": 3, "endTime": 500, "beAttack": {}})"), DataError);
}

// Without a gid the guild is "0", and numbers sent as text are converted. The kind of the cell,
// tp, can't be left out.
TEST(WorldRecords, ACellTellsWhatStandsOnIt) {
    const auto cell =
        read<MapDataStruct>(R"({"x": 120, "y": 240, "tp": 1, "info": {"attack": "2", "jail": "1"}})");
    EXPECT_EQ(cell.guildId, "0");
    EXPECT_EQ(cell.meshId().key(), "120,240");
    EXPECT_EQ(cell.info.attack, Data(CityWallState::Fire));
    EXPECT_EQ(cell.info.jail, 1);
    EXPECT_THROW(read<MapDataStruct>(R"({"x": 120, "y": 240})"), DataError);

    const auto detail = read<MapMeshDetailDataStruct>(
        R"({"k": 1, "x": 2, "y": 4, "mapCityDetail": {"soldier": {"S1": 12, "S4": 3}, "jailList": []}})");
    // Stops the test here if a part is missing, since the next line reads through both optionals.
    ASSERT_TRUE(detail.mapCityDetail && detail.mapCityDetail->soldier);
    EXPECT_EQ(detail.mapCityDetail->soldier->size(), 2u);
    EXPECT_FALSE(detail.mapCityDetail->hero);
    EXPECT_FALSE(detail.mapResDetail);
}
