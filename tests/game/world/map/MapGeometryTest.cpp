/*
 * Checks the arithmetic between cells, points and the screen. Cells are staggered: x and y add up
 * to an even number, and neighbouring rows are half a tile apart, with y running down into
 * negative positions.
 */
#include "game/world/map/MapGeometry.h"

#include <gtest/gtest.h>

TEST(MapGeometry, ThePointOfACellLeadsBackToIt) {
    for (const MeshId id : {MeshId{0, 0}, {1, 1}, {2, 0}, {120, 240}, {1023, 1023}, {1022, 0}})
        EXPECT_EQ(getMeshIdByPos(getMeshIdCenterPos(id)), id) << id.key();
    // A corner shared by three cells must still lead to just one of them.
    EXPECT_EQ(getMeshIdByPos({G_TileWidth, -G_TileHeight / 2}), (MeshId{2, 0})) << "where three cells meet";
    EXPECT_EQ(getMeshIdPos({1, 1}), (Vec2{G_TileWidth / 2, -1.5f * G_TileHeight}));
}

// A position inside the limits comes back unchanged; one beyond them is moved to the nearest
// border.
TEST(MapGeometry, TheMapCoversTheScreen) {
    constexpr Size screen{1136, 640};
    const Vec2 inside{-3000, 9000};
    EXPECT_EQ(checkMapNodePosLegitimate(inside, screen), inside);
    const Vec2 topLeft = checkMapNodePosLegitimate({500, -500}, screen);
    EXPECT_EQ(topLeft, (Vec2{-1.5f * G_TileWidth, 640 + G_TileHeight / 2}));
    const Vec2 bottomRight = checkMapNodePosLegitimate({-1e6f, 1e6f}, screen);
    EXPECT_EQ(bottomRight,
              (Vec2{-G_MapWidth * G_TileWidth + 1136 + 1.5f * G_TileWidth, 1023 * G_TileHeight / 2}));
}

TEST(MapGeometry, TheNearestCellThatCanStandInTheMiddleIsOneOfTheMap) {
    for (const MeshId id : {MeshId{0, 0}, {1023, 1023}, {0, 512}}) {
        const MeshId nearest = checkCenterMeshIdLegitimate(id);
        EXPECT_TRUE(isOnMap(nearest)) << nearest.key();
        EXPECT_LE(std::abs(nearest.x - id.x) + std::abs(nearest.y - id.y), 10) << nearest.key();
    }
    EXPECT_EQ(checkCenterMeshIdLegitimate({900, 512}), (MeshId{900, 512}));
}

// A window holds its first and last columns and rows. Before has {0, 0}, {2, 0}, {1, 1} and {3,
// 1}; after has {1, 1}, {3, 1} and {2, 2}, so two cells go and one comes.
TEST(MapGeometry, AWindowTellsTheCellsThatItHasMoreThanAnother) {
    const MeshWindow before{0, 0, 3, 1}, after{1, 1, 3, 2};
    std::vector<MeshId> gone, come;
    before.eachBeyond(after, [&](MeshId id) { gone.push_back(id); });
    after.eachBeyond(before, [&](MeshId id) { come.push_back(id); });
    EXPECT_EQ(gone, (std::vector<MeshId>{{0, 0}, {2, 0}}));
    EXPECT_EQ(come, (std::vector<MeshId>{{2, 2}}));
}
