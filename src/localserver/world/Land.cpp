/*
 * Reads the map's tile files into one array of land kinds, row after row, and answers which kind
 * lies at a place. landAt builds the Land at the first question and keeps it in the world, so
 * later questions only index the array. If a file fails, the constructor throws before anything is
 * kept, and the next question reads again.
 */
#include "localserver/world/Land.h"

#include "base/Files.h"
#include "base/TileRows.h"

#include <memory>
#include <stdexcept>

namespace localserver {

namespace {

constexpr int columns = 512, rows = 1024, mostFiles = 6;

LandKind kindOf(World& world, int tile) {
    return static_cast<LandKind>(
        world.tables.row("allTilesImageId", text::of(tile))["properties"]["type"].whole());
}

}  // namespace

Land::Land(World& world) : kinds_(std::size_t(columns * rows)) {
    for (int file = 0; file < mostFiles; ++file) readRows(world, file);
}

void Land::readRows(World& world, int file) {
    const std::string path =
        text::of(world.assets, "/config/layerData/worldMapCoordinateData_bg_", file, ".tiles");
    const auto read = TileRows::unpacked(files::read(path).value_or(""));
    // Checked before any cell is written: 24 rows from row 1000 just fit, 25 don't.
    if (!read || read->columns != columns || read->first + read->count() > rows)
        throw std::runtime_error(path + " is no part of the map");

    std::vector<std::optional<LandKind>> known(1 << 16);
    // Looks each tile number up once per file; tile 0 is Plain without a look at the table.
    const auto of = [&](int tile) {
        if (!known[std::size_t(tile)])
            known[std::size_t(tile)] = tile ? kindOf(world, tile) : LandKind::Plain;
        return *known[std::size_t(tile)];
    };
    for (std::size_t cell = 0; cell < read->ground.size(); ++cell) {
        const LandKind above = of(read->overlay[cell]);
        kinds_[std::size_t(read->first * columns) + cell] =
            above == LandKind::Plain ? of(read->ground[cell]) : above;
    }
}

LandKind Land::at(Place place) const {
    // Two neighbouring x share a cell: x 7, y 2 gives 2 * 512 + 3 = 1027.
    return isOnMap(place) ? kinds_[std::size_t(place.y * columns + place.x / 2)] : LandKind::NoBuildings;
}

LandKind landAt(const Caller& caller, Place place) {
    if (!caller.world.land) caller.world.land = std::make_shared<Land>(caller.world);
    return caller.world.land->at(place);
}

}  // namespace localserver
