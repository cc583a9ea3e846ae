/*
 * Reads the land of the kingdom from its row files and answers for single cells. `load` starts the
 * reading once, on `PrepareWorld` or with the first question, and a background task fills `land_`;
 * `terrainAt` waits for that task if it is asked too early. `getTileProperties` then looks up the
 * tile numbers in `allTilesImageId`.
 */
#include "game/world/map/WorldData.h"

#include "base/Background.h"
#include "base/Files.h"
#include "base/Log.h"
#include "base/TileRows.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/Resources.h"
#include "game/world/map/MapGeometry.h"
#include "ui/scenes/SceneMessages.h"

#include <algorithm>

namespace {

const ConfigTable<Data> mapData{"worldTMXParseData"};

const SessionStart start("land of the world map", {[](const Scope& session) {
                             gQuestions->obey<PrepareWorld>(session, [](const auto&) { gWorldData->load(); });
                         }});

// Must cover every file that `exchangeCoordinate` makes, or the last rows stay without land.
constexpr int mostFiles = 6;

/// Copies the rows of one file into the kingdom's.
template <class Land>
void readRows(const std::string& path, Land& land) {
    const auto rows = TileRows::unpacked(files::read(path).value_or(""));
    if (!rows) return log::error("The map file ", path, " is damaged.");
    // Keeps the copies below from starting or running beyond the last row. A file that is refused
    // leaves its rows at 0, which means no tile.
    if (rows->columns != G_MapWidth || rows->first + rows->count() > G_MapHeight)
        return log::error("The map file ", path, " is of a map of another size.");
    // Row 201 starts at 201 * 512 = 102912.
    const auto place = rows->first * G_MapWidth;
    std::ranges::copy(rows->ground, land.ground.begin() + place);
    std::ranges::copy(rows->overlay, land.overlay.begin() + place);
}

}  // namespace

const ConfigTable<TileImage> allTilesImageId{"allTilesImageId"};
template <>
Fields<TilePlace> fieldsOf() {
    return {{"x", &TilePlace::x},
            {"y", &TilePlace::y},
            {"width", &TilePlace::width},
            {"height", &TilePlace::height}};
}
template <>
Fields<TileProperty> fieldsOf() {
    return {{"type", &TileProperty::type}};
}
template <>
Fields<TileImage> fieldsOf() {
    return {{"firstgid", &TileImage::firstgid, required}, {"index", &TileImage::index, required},
            {"image", &TileImage::image, required},       {"tilesetName", &TileImage::tilesetName, required},
            {"imagewidth", &TileImage::imagewidth},       {"imageheight", &TileImage::imageheight},
            {"rect", &TileImage::rect, required},         {"properties", &TileImage::properties}};
}

Tileset getTileset(std::string_view name) {
    const Data set = mapData["tilesets"][name];
    return {static_cast<int>(set["firstgid"].whole()), static_cast<int>(set["tilecount"].whole())};
}

std::vector<std::string> getTilesetNames() {
    std::vector<std::string> names;
    mapData["tilesets"].each([&](std::string_view name, const Data&) { names.emplace_back(name); });
    return names;
}

// --- The land

void WorldData::load() {
    // The flag is set with the first call, so later ones, such as those from `terrainAt`, return
    // here.
    if (std::exchange(isAsked_, true)) return;
    if (mapData["width"].whole() != G_MapWidth || mapData["height"].whole() != G_MapHeight)
        log::error("The map data are of a kingdom of another size.");
    // The paths are found before the task starts, so it works with copies and doesn't touch the
    // resources.
    std::vector<std::string> paths;
    for (int number = 0; number < mostFiles; ++number)
        if (const auto path =
                engine().resources().find(text::of("worldMapCoordinateData_bg_", number, ".tiles")))
            paths.push_back(*path);
    land_ = std::make_shared<Land>();
    // The task shares the ownership of the land, so the lists stay alive for it even if this
    // object goes first.
    engine().background().run(
        scope(),
        [paths, land = land_] {
            land->ground.resize(std::size_t(G_MapWidth) * G_MapHeight);
            land->overlay.resize(std::size_t(G_MapWidth) * G_MapHeight);
            for (const std::string& path : paths) readRows(path, *land);
            // Must come last: it tells `terrainAt` that the lists are complete. It is set even if
            // a file was refused.
            land->isRead = true;
        },
        [] {});
}

Terrain WorldData::terrainAt(MeshId cell) {
    if (!isOnMap(cell)) return {};
    load();
    // Blocks the caller until the background work is done.
    if (!land_->isRead) engine().background().finish();
    const auto [column, row] = gridCellOf(cell);
    // Row by row: cell (3, 1) is column 1 of row 1, at 512 + 1 = 513.
    const auto place = std::size_t(row) * G_MapWidth + std::size_t(column);
    return {land_->ground[place], land_->overlay[place]};
}

std::optional<TileProperties> WorldData::getTileProperties(MeshId cell) {
    const auto [ground, overlay] = terrainAt(cell);
    // The overlay comes first, so a wood counts before the ground beneath it.
    for (const int tile : {overlay, ground})
        if (const auto& properties = allTilesImageId[tile].properties) return properties->type;
    return {};
}
