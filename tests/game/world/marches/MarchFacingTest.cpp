/*
 * Compares two ways of choosing a picture, its mirroring and its turn in degrees for a direction,
 * each told as one short text.
 */
#include "game/world/marches/MarchFacing.h"

#include "base/Text.h"

#include <gtest/gtest.h>

#include <cmath>

TEST(MarchFacing, FivePicturesServeAllDirections) {
    const auto told = [](const MarchFacing& facing) {
        return text::of(facing.code, facing.mirrored ? " mirrored " : " ", std::lround(facing.turn));
    };
    // (90, -10) lies 6 degrees off the horizontal: bySector() turns picture 2 by 6, while byAxis()
    // takes the diagonal picture 3 and turns it by 6 - 45 = -39.
    const struct {
        Vec2 way;
        const char *bySector, *byAxis;
    } cases[] = {
        {{0, 9}, "0 0", "0 0"},
        {{0, -9}, "4 0", "4 0"},
        {{9, 0}, "2 0", "2 0"},
        {{-9, 0}, "2 mirrored 0", "2 mirrored 0"},
        {{-94, 34}, "1 mirrored -25", "1 mirrored -25"},
        {{90, -10}, "2 6", "3 -39"},
        {{-50, -50}, "3 mirrored 0", "3 mirrored 0"},
        {{-1, 20}, "0 -3", "1 mirrored 42"},
        {{0, 0}, "0 0", "0 0"},
    };
    for (const auto& [way, bySector, byAxis] : cases) {
        EXPECT_EQ(told(MarchFacing::bySector(way)), bySector) << way.x << " " << way.y;
        EXPECT_EQ(told(MarchFacing::byAxis(way)), byAxis) << way.x << " " << way.y;
    }
}
