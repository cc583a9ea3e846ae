/*
 * Clears the fog at points of a 590 by 300 area and reads back the sum held by single cells, or
 * nullopt where there is no cell.
 */
#include "game/world/map/views/older/FogWarMap.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

TEST(FogWarMap, ClearsAroundTheNearestCorner) {
    const TestEngine engine;
    FogWarMap fog({.mapSize = Size{590, 300}});
    fog.onUpdateSprite({100, 100});
    for (int again = 0; again < 2; ++again) fog.onUpdateSprite({185, 115});
    // A cleared corner gives its four cells 1, 2, 4 and 8. Cell (3, 3) touches both corners and
    // holds 8 + 4; the repeated update adds nothing.
    const struct {
        int row, column;
        std::optional<int> sum;
    } cells[] = {{3, 2, 4}, {2, 2, 1},  {3, 3, 8 + 4}, {2, 3, 2 + 1}, {3, 4, 8}, {2, 4, 2},
                 {1, 1, 0}, {5, 10, 0}, {6, 1, {}},    {1, 11, {}},   {0, 1, {}}};
    for (const auto& [row, column, sum] : cells)
        EXPECT_EQ(fog.getTagSprite(row, column), sum) << row << ',' << column;
    fog.onUpdateSprite({0, 0});
    EXPECT_EQ(fog.getTagSprite(1, 1), 8) << "the other cells of this corner lie beside the area";
}
