#include "game/world/map/WorldData.h"

#include "base/Files.h"
#include "base/Json.h"
#include "game/world/map/MapGeometry.h"
#include "net/TestPlayer.h"

#include <gtest/gtest.h>

TEST(WorldDataTest, TheLandIsPlainWhereSomethingStandsFromTheStart) {
    const TestPlayer player;
    EXPECT_EQ(gWorldData->getTileProperties({256, 512}), TileProperties::Wonder);
    EXPECT_EQ(gWorldData->getTileProperties({260, 512}), TileProperties::WonderGrassland);
    EXPECT_EQ(gWorldData->terrainAt({121, 240}).ground, 0) << "no cell is there";

    const auto start = readJson(files::read("assets/localserver/world/world.json").value_or(""));
    ASSERT_GT(start.data["cells"].size(), 0u);
    for (const Data& cell : start.data["cells"].values()) {
        const MeshId id{int(cell["x"].whole()), int(cell["y"].whole())};
        EXPECT_NE(gWorldData->getTileProperties(id), TileProperties::NoBuildings)
            << id.key() << ": draw-world makes the land around it anew";
    }
}
