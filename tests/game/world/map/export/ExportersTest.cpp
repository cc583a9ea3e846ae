/*
 * Checks the export of the original map into the game's own files: the map data without its tile
 * lists, an image entry for each tile number, and the rows packed into several files. All of it
 * runs on a small made-up world whose tile values reveal their position.
 */
#include "game/world/map/export/Exporters.h"

#include "base/TileRows.h"

#include <gtest/gtest.h>

namespace {

// 402 rows are just enough for three files: 201, 200 and 1.
constexpr int width = 2, height = 402;

/// Two sets of tiles, of which the second tile has properties, and a map of two columns.
OriginalWorld smallWorld() {
    // An image 21 wide holds two tiles of 10, and the odd pixel is left over. With two rows of 5
    // that makes four tiles, so the first set has the numbers 1 to 4 and the second 5 to 8.
    const auto set = [](const char* name, int first) {
        return Data::map(
            {{"name", name},
             {"firstgid", first},
             {"tilewidth", 10},
             {"tileheight", 5},
             {"image", std::string(name) + ".png"},
             {"imagewidth", 21},
             {"imageheight", 10},
             {"tiles", Data::list({Data::map({{"id", 1}, {"properties", Data::map({{"type", 1}})}})})}});
    };
    OriginalWorld world{.map = Data::map({{"width", width},
                                          {"height", height},
                                          {"tilesets", Data::list({set("land", 1), set("things", 5)})},
                                          {"layers", Data::list({Data::map({{"name", "layer_bg"}})})}}),
                        .layers = {}};
    // Each ground tile holds its own index, row * width + column, so the first one in a file tells
    // its row: 201 * 2 = 402.
    for (int tile = 0; tile < width * height; ++tile) world.layers["layer_bg"].push_back(std::uint16_t(tile));
    world.layers["layer_res"].assign(width * height, 7);
    return world;
}

}  // namespace

// Number 8 is the fourth tile of the set that begins at 5, so it lies in the second column and
// second row, at x 10 and y 5. Number 6 is that set's second tile, the one with properties.
TEST(Exporters, EveryTileIsFoundByItsNumber) {
    const OriginalWorld world = smallWorld();
    // A clone, so that a change made to the map by the exporters would show in the comparison at
    // the end.
    const Data before = world.map.clone();
    const Data map = resetMapDataFile(world);
    EXPECT_EQ(map["tilesets"]["things"]["firstgid"].whole(), 5);
    EXPECT_FALSE(map["tilesets"]["things"].has("tiles"));
    EXPECT_TRUE(map["layers"].has("layer_bg"));

    const Data images = resetAllTilesId(world);
    EXPECT_EQ(images.size(), 8u) << "two sets of two columns and two rows";
    EXPECT_EQ(images["8"]["tilesetName"].text(), "things");
    EXPECT_EQ(images["8"]["rect"], Data::map({{"x", 10}, {"y", 5}, {"width", 10}, {"height", 5}}));
    EXPECT_EQ(images["6"]["properties"]["type"].whole(), 1);
    EXPECT_FALSE(images["7"].has("properties"));
    EXPECT_EQ(world.map, before) << "so that they can run again";
}

TEST(Exporters, TheFirstFileOfRowsHasOneMore) {
    const int firsts[] = {0, 201, 401}, counts[] = {201, 200, 1};
    const auto files = exchangeCoordinate(smallWorld());
    ASSERT_EQ(files.size(), 3u);
    for (std::size_t file = 0; file < files.size(); ++file) {
        const auto rows = TileRows::unpacked(files[file]);
        ASSERT_TRUE(rows);
        EXPECT_EQ(rows->first, firsts[file]);
        EXPECT_EQ(rows->count(), counts[file]);
        EXPECT_EQ(rows->ground.front(), firsts[file] * width);
        EXPECT_EQ(rows->overlay.back(), 7);
    }
}
