/*
 * Checks how JSON from the server becomes typed records. Required fields, lists, single parts,
 * counts and kinds each have their own rule for bad input. The helper read converts a text, and
 * refusal turns a DataError into its message so that the tests can compare it.
 */
#include "core/tables/ServerRecord.h"

#include "base/Json.h"
#include "game/army/ArmyRecords.h"
#include "game/city/CityRecords.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// Has a list and a single part, since the two treat a bad entry differently.
struct Stock {
    std::vector<SoldierDataStruct> soldiers;
    std::optional<HeroDataStruct> leader;
};

}  // namespace

// The specialization has to stand outside the unnamed namespace and before the first read of a
// Stock.
template <>
Fields<Stock> fieldsOf() {
    return {{"soldiers", &Stock::soldiers}, {"leader", &Stock::leader}};
}

namespace {

template <class Record>
Record read(const char* json) {
    return readServerRecord<Record>(readJson(json).data);
}

template <class Record>
std::string refusal(const char* json) {
    try {
        read<Record>(json);
    } catch (const DataError& error) {
        return error.what();
    }
    // No message equals this word, so it shows that nothing was thrown.
    return "taken";
}

}  // namespace

TEST(ServerRecord, RefusesWhatLacksARequiredField) {
    EXPECT_EQ(refusal<HeroDataStruct>(R"({"lv": 3})"),
              "ERRORDataBaseBegin| DataIsNil : HeroDataStruct id is nil |ERRORDataBaseEnd");
    EXPECT_EQ(refusal<SoldierDataStruct>(R"({"soldier_id": "S1"})"),
              "ERRORDataBaseBegin| DataIsNil : SoldierDataStruct sum is nil |ERRORDataBaseEnd");
    EXPECT_EQ(
        refusal<BarrackDataStruct>(R"({"build_id": "B7"})"),
        "ERRORDataBaseBegin| DataAndDefaultDataNil : BarrackDataStruct, build_lv: missing |ERRORDataBaseEnd");
    EXPECT_EQ(refusal<HeroDataStruct>(R"({"id": "H1"})"), "taken");
}

TEST(ServerRecord, ABadEntryIsLeftOutAndABadPartSpoilsTheRecord) {
    // The first entry lacks its id, the third is no record and the fourth lacks its sum, which
    // leaves S1 alone.
    const char* soldiers = R"([{"sum": 2}, {"soldier_id": "S1", "sum": 1}, 7, {"soldier_id": "S2"}])";
    const auto stock = read<Stock>(text::of(R"({"soldiers": )", soldiers, "}").c_str());
    ASSERT_EQ(stock.soldiers.size(), 1u);
    EXPECT_EQ(stock.soldiers[0].soldierId, "S1");
    EXPECT_EQ(readServerRecords<SoldierDataStruct>(readJson(soldiers).data).size(), 1u);
    // A bad part isn't skipped like a list entry: it refuses the whole Stock, and the message
    // names the part's type.
    EXPECT_EQ(refusal<Stock>(R"({"leader": {"lv": 3}})"),
              "ERRORDataBaseBegin| DataIsNil : HeroDataStruct id is nil |ERRORDataBaseEnd");
    EXPECT_THAT(refusal<HeroDataStruct>("7"), testing::HasSubstr("HeroDataStruct: not a record"));
}

TEST(ServerRecord, SoldiersAndTrapsAreCounted) {
    // 10 less 3 hurt leaves 7; a null march takes nothing away.
    EXPECT_EQ(read<SoldierDataStruct>(R"({"soldier_id": "S1", "sum": 10, "hurt": 3, "march": null})")
                  .currentCanUseNum(),
              7);
    // Numbers and texts may stand for each other. A negative hurt counts as 0, so 10 remain and
    // not 12.
    const auto odd = read<SoldierDataStruct>(R"({"soldier_id": 1, "sum": "10", "hurt": -2})");
    EXPECT_EQ(odd.soldierId, "1");
    EXPECT_EQ(odd.currentCanUseNum(), 10);
    // For traps the hurt ones are added: 5 + 2.
    EXPECT_EQ(read<TrapsDataStruct>(R"({"sum": 5, "hurt": 2})").sum(), 7);
    // The server reckons with shares and doesn't round.
    const auto shares = read<SoldierDataStruct>(R"({"soldier_id": "S1", "sum": 10.5, "hurt": "2.4"})");
    // Both are rounded to the nearest whole, even from text: 10.5 to 11 and 2.4 to 2.
    EXPECT_EQ(shares.sum, 11);
    EXPECT_EQ(shares.hurt, 2);
}

TEST(ServerRecord, KindsThatComeAsNumbers) {
    const auto warning = read<ObservationTowerDataStruct>(R"({"type": 3, "offensive": {"k": 7, "x": 12}})");
    EXPECT_EQ(warning.type, ObservationTower_Type::Mass);
    EXPECT_EQ(warning.info.kingdom, "7");
    // An unknown kind keeps its number instead of refusing the record.
    EXPECT_EQ(read<ObservationTowerDataStruct>(R"({"type": 99})").type, ObservationTower_Type{99});
}
