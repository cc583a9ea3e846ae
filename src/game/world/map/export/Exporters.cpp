/*
 * Makes the game's map tables out of an original world. `resetAllTiledMapData` gathers fixed cells
 * from the config and server files, has a world drawn from them and passes it to `exportWorld`,
 * which writes three kinds of output: the pictures of the tiles, the map's description without its
 * bulk, and the land in files of rows. `WorldData` reads these by the same names and numbers.
 */
#include "game/world/map/export/Exporters.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Text.h"
#include "base/TileRows.h"

#include <algorithm>
#include <cstdio>

namespace {

constexpr int rowsOfFile = 200;

int whole(const Data& record, const char* field) { return static_cast<int>(record[field].whole()); }

Data without(const Data& record, std::string_view field) {
    Data copy = Data::map();
    record.each([&](std::string_view key, const Data& value) {
        if (key != field) copy.set(key, value);
    });
    return copy;
}

// Turns a list into a map by `name`, which is how `getTileset` looks a set up.
Data byName(const Data& records, std::string_view dropped) {
    Data named = Data::map();
    for (const Data& record : records.values()) named.set(record["name"].text(), without(record, dropped));
    return named;
}

/// One entry to a line, as people compare tables.
std::string tableText(const Data& table) {
    std::string text = "{";
    table.each([&](std::string_view key, const Data& value) {
        text += text::of(text.size() > 1 ? ",\n" : "\n", writeJson(key), ": ", writeJson(value));
    });
    return text + "\n}\n";
}

Data readFile(const std::string& path) { return readJson(files::read(path).value_or("")).data; }

}  // namespace

Data resetAllTilesId(const OriginalWorld& world) {
    Data images = Data::map();
    for (const Data& set : world.map["tilesets"].values()) {
        const int width = whole(set, "tilewidth"), height = whole(set, "tileheight");
        // Whole tiles only: an image 1024 wide holds 4 columns of 254, and the rest is left out.
        // Width and height must be above 0.
        const int columns = whole(set, "imagewidth") / width, rows = whole(set, "imageheight") / height;
        // Tiles are counted row by row. With 4 columns of 254 by 128, index 6 is column 2 of row
        // 1, so its `rect` starts at (508, 128).
        for (int index = 0; index < columns * rows; ++index) {
            Data image = Data::map({{"firstgid", set["firstgid"]},
                                    {"index", index},
                                    {"image", set["image"]},
                                    {"tilesetName", set["name"]},
                                    {"imagewidth", set["imagewidth"]},
                                    {"imageheight", set["imageheight"]},
                                    {"rect", Data::map({{"x", index % columns * width},
                                                        {"y", index / columns * height},
                                                        {"width", width},
                                                        {"height", height}})}});
            // A tile without an entry here gets no `properties`, which `getTileProperties` passes
            // over.
            for (const Data& tile : set["tiles"].values())
                if (whole(tile, "id") == index && tile["properties"])
                    image.set("properties", tile["properties"]);
            // The key is the tile's number on the map: `firstgid` 101 and index 6 give "107".
            images.set(std::to_string(whole(set, "firstgid") + index), image);
        }
    }
    return images;
}

Data resetMapDataFile(const OriginalWorld& world) {
    Data map = without(world.map, "");
    // `tiles` and `data` are dropped: tile properties go to the picture table, and the land goes
    // to the row files.
    map.set("tilesets", byName(world.map["tilesets"], "tiles"));
    map.set("layers", byName(world.map["layers"], "data"));
    return map;
}

std::vector<std::string> exchangeCoordinate(const OriginalWorld& world) {
    const int columns = whole(world.map, "width"), height = whole(world.map, "height");
    // Both layers must hold columns * height numbers, row by row, since `cut` takes them by
    // position.
    const auto& ground = world.layers.at("layer_bg");
    const auto& overlay = world.layers.at("layer_res");
    std::vector<std::string> files;
    // `first` moves on to `end` at the foot of the loop. A height of 1024 gives the ends 201, 401,
    // 601, 801, 1001 and 1024, hence six files without shared rows.
    for (int first = 0; first < height;) {
        // The first file has a row more than the others.
        const int end = std::min(height, (first == 0 ? 0 : first - 1) + rowsOfFile + 1);
        const auto cut = [&](const std::vector<std::uint16_t>& layer) {
            return std::vector(layer.begin() + first * columns, layer.begin() + end * columns);
        };
        files.push_back(
            TileRows{.first = first, .columns = columns, .ground = cut(ground), .overlay = cut(overlay)}
                .packed());
        first = end;
    }
    return files;
}

bool exportWorld(const OriginalWorld& world, const std::string& folder) {
    // If the first table fails, the second isn't written, but the row files below are still tried.
    bool written = files::write(folder + "/allTilesImageId.json", tableText(resetAllTilesId(world))) &&
                   files::write(folder + "/worldTMXParseData.json", tableText(resetMapDataFile(world)));
    const auto rows = exchangeCoordinate(world);
    for (std::size_t number = 0; number < rows.size(); ++number)
        written &= files::write(text::of(folder, "/layerData/worldMapCoordinateData_bg_", number, ".tiles"),
                                rows[number]);
    return written;
}

bool resetAllTiledMapData(const std::string& assets) {
    std::vector<FixedCell> wonders, others;
    for (const Data& wonder : readFile(assets + "/config/brannock_wonder_coordinate.json").values()) {
        FixedCell cell;
        // `pos` is like "510|512"; an entry without both numbers is passed over.
        if (std::sscanf(wonder["pos"].text().c_str(), "%5d|%5d", &cell.x, &cell.y) == 2)
            wonders.push_back(cell);
    }
    const Data start = readFile(assets + "/localserver/newPlayer/world.json");
    others.push_back({whole(start, "x"), whole(start, "y")});
    for (const Data& cell : readFile(assets + "/localserver/world/world.json")["cells"].values())
        others.push_back({whole(cell, "x"), whole(cell, "y")});
    return exportWorld(drawOriginalWorld(wonders, others), assets + "/config");
}
