/*
 * Checks that terrain is looked up by cell, and that a ground of 0 is the answer where none
 * exists.
 */
#include "game/world/map/Terrain.h"

#include "base/Tables.h"

#include <gtest/gtest.h>

TEST(Terrain, IsKnownByCell) {
    const Tables tables({"assets/config"});
    EXPECT_GT(terrainAt(120, 240).ground, 0);
    EXPECT_EQ(terrainAt(121, 240).ground, 0) << "no cell stands there";
    EXPECT_EQ(terrainAt(98, 240).ground, 0);
    EXPECT_EQ(terrainAt(120, 5000).ground, 0);
}
