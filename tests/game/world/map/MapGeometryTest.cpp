#include "game/world/map/MapGeometry.h"

#include <gtest/gtest.h>

TEST(MapGeometry, PicksEachCellByItsCentreAndTheEvenRowOnABorder) {
    for (const MeshId id : {MeshId{0, 0}, {1, 1}, {2, 0}, {511, 333}, {1022, 1022}, {1023, 1023}})
        EXPECT_EQ(getMeshIdByPos(getMeshIdCenterPos(id)), id) << id.key();
    EXPECT_EQ(getMeshIdByPos({G_TileWidth, -G_TileHeight / 2}), (MeshId{2, 0}))
        << "three diamonds meet there";
    EXPECT_EQ(getMeshIdByPos({10, 10}).y, -1) << "above the map";
}
