#pragma once

#include "core/player/ModuleBase.h"
#include "core/player/User.h"
#include "core/tables/ConfigTable.h"
#include "game/world/WorldRecords.h"

#include <atomic>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

// The land of the kingdom and the pictures of its tiles. `map/export/` makes these data.

/// The tiles of one picture. They are numbered row by row from `firstgid` on, and each tile of the map is
/// known by its number.
struct Tileset {
    int firstgid = 0;
    int tilecount = 0;
};
/// An empty one when there is none of this name.
Tileset getTileset(std::string_view name);
std::vector<std::string> getTilesetNames();

struct TileProperty {
    TileProperties type{};
};
/// In points from the top left of the image.
struct TilePlace {
    int x = 0, y = 0, width = 0, height = 0;
};
/// Where a tile's picture is. It stands on the lower left corner of its cell, and may reach over the cell.
struct TileImage {
    int firstgid = 0;
    int index = 0;  ///< in its tileset
    std::string image;
    std::string tilesetName;
    int imagewidth = 0, imageheight = 0;
    TilePlace rect;
    std::optional<TileProperty> properties;
};
/// By the numbers of the tiles.
extern const ConfigTable<TileImage> allTilesImageId;

/// The land of one cell, as numbers of tiles; 0 is none.
struct Terrain {
    int ground = 0;
    int overlay = 0;  ///< lies on the ground: a wood, a shore
};

class WorldData : public ModuleBase {
public:
    /// Reads the land of the whole kingdom beside the frame loop. It is kept from then on.
    void load();

    /// Nothing where the map has no cell. Waits until the land is read.
    Terrain terrainAt(MeshId cell);
    /// What may stand on a cell's land; nothing when it is plain.
    std::optional<TileProperties> getTileProperties(MeshId cell);

private:
    struct Land {
        std::vector<std::uint16_t> ground, overlay;
        std::atomic<bool> isRead = false;
    };
    std::shared_ptr<Land> land_;
    bool isAsked_ = false;
};

inline constexpr Module<WorldData> gWorldData;
