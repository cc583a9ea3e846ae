/*
 * Checks the lookups in the building tables against the real configuration, and the count of
 * buildings a castle level still allows. The lookups are free functions in the building namespace
 * that answer once the fixture has loaded its tables. BuildingNum adds state of its own: it
 * subtracts what has been built until it is reloaded.
 */
#include "game/city/BuildingTable.h"

#include "game/city/BuildingNum.h"
#include "game/city/BuildingPosTable.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::Not;
using testing::Pair;

namespace {

struct BuildingTables : testing::Test {
    // The path is relative, so the tests have to run from a directory that contains assets/config.
    Tables tables{{"assets/config"}};
};

}  // namespace

TEST_F(BuildingTables, TellWhatTheCastleOpens) {
    EXPECT_EQ(building::getUnlocklv("B8"), 2);
    EXPECT_EQ(building::getUnlocklv("B1"), std::nullopt);
    EXPECT_THAT(building::getUnlockBuildings(1), Not(Contains("B8")));
    EXPECT_THAT(building::getUnlockBuildings(2), AllOf(Contains("B3"), Contains("B8")));
}

TEST_F(BuildingTables, CopeWithLevelsAndPlacesThatThereAreNot) {
    // A level without a row gives an empty row, not an error, so callers can tell it by its empty
    // build_id.
    EXPECT_EQ(building::getConfigById_Lv("B1", 0).build_id, "");
    EXPECT_FALSE(building::getEffect("B1", 0));
    EXPECT_EQ(building::getBuildingMaxLvById("B1"), 30);
    EXPECT_EQ(building::getBuildingMaxLvById("B23"), 1);
    EXPECT_EQ(building::getResLimiteNumByType("W"), 8000);
    // No value means that there is no limit, which differs from a limit of 0.
    EXPECT_EQ(building::getResLimiteNumByType("D"), std::nullopt);
    EXPECT_EQ(buildingPositions.find("999"), nullptr);
    EXPECT_EQ(buildingPositions[45].pos, (Vec2{2305, 1044}));
}

TEST_F(BuildingTables, SoldiersComeWithTheLevelsOfTheirBarracks) {
    // The ids come in the order of text, not of numbers: S12 stands before S2.
    EXPECT_THAT(building::getCanTrainedSoldier("B8"), ElementsAre("S12", "S17", "S2", "S22", "S7"));
    EXPECT_EQ(building::getSoldierUnlockLv("B7", "S6"), 4);
    EXPECT_THAT(building::getCanUnlockSoldier("B7", 4), ElementsAre("S10", "S6"));
    EXPECT_TRUE(building::getCanUnlockSoldier("B7", 3).empty());
}

TEST_F(BuildingTables, ACastleAllowsSoManyBuildings) {
    BuildingNum left;
    EXPECT_EQ(left.getBuildingLimitNum(1, "B5"), 0);
    EXPECT_THAT(left.getNextCanBuildLv(1, "B5"), testing::Optional(Pair(4, 2)));
    EXPECT_EQ(left.getBuildingLimitNum(0, "B3"), std::nullopt);
    // A castle level above the top one, 30, still gets an answer, while level 0 gets none.
    EXPECT_EQ(left.getBuildingLimitNum(45, "B3"), 6);
    EXPECT_EQ(left.getNextCanBuildLv(30, "B3"), std::nullopt);

    // Level 1 allows two, so a third one built would leave -1, which is reported as 0. The same
    // three count against level 2 as well, where two are still left.
    for (int built = 0; built < 3; ++built) left.delBuildingNum(1, "B3");
    EXPECT_EQ(left.getBuildingLimitNum(1, "B3"), 0);
    EXPECT_EQ(left.getBuildingLimitNum(2, "B3"), 2);

    EXPECT_EQ(left.getBuildingLimitNum(3, "B12"), 1);
    left.delBuildingNum(3, "B12");
    EXPECT_EQ(left.getBuildingLimitNum(3, "B12"), 0);
    EXPECT_EQ(left.getNextCanBuildLv(3, "B12"), std::nullopt);

    // Reloading forgets what was built: the two of level 1 are back.
    left.reloadData();
    EXPECT_EQ(left.getBuildingLimitNum(1, "B3"), 2);
}
