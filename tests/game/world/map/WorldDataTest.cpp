/*
 * Checks that the land in WorldData agrees with what stands on the map from the start: the wonders
 * of the tables and the cells of the local server's world.
 */
#include "game/world/map/WorldData.h"

#include "base/Files.h"
#include "base/Json.h"
#include "game/world/WorldTables.h"
#include "net/TestPlayer.h"

#include <gtest/gtest.h>

#include <cstdio>

TEST(WorldDataTest, TheLandIsPlainWhereSomethingStandsFromTheStart) {
    const TestPlayer player;
    for (const auto& [id, wonder] : wonders) {
        MeshId place;
        ASSERT_EQ(std::sscanf(wonder.pos.c_str(), "%5d|%5d", &place.x, &place.y), 2);
        EXPECT_EQ(gWorldData->getTileProperties(place), TileProperties::Wonder) << id;
        EXPECT_EQ(gWorldData->getTileProperties({place.x + 4, place.y}), TileProperties::WonderGrassland)
            << id;
    }
    EXPECT_EQ(gWorldData->terrainAt({121, 240}).ground, 0) << "no cell is there";

    const auto start = readJson(files::read("assets/localserver/world/world.json").value_or(""));
    // A file that can't be read is taken as empty text, and the loop would then pass without
    // having checked a single cell.
    ASSERT_GT(start.data["cells"].size(), 0u);
    for (const Data& cell : start.data["cells"].values()) {
        const MeshId id{int(cell["x"].whole()), int(cell["y"].whole())};
        EXPECT_NE(gWorldData->getTileProperties(id), TileProperties::NoBuildings)
            << id.key() << ": draw-world makes the land around it anew";
    }
}
