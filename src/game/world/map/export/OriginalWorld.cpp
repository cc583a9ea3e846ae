/*
 * Grows a staggered map out of hashed noise and returns its description apart from its cells.
 * Corners first gives the corners their land, clears the places to keep and parts lands that would
 * meet in one cell. drawOriginalWorld then takes each cell's strongest land and the sum of its
 * corners, and turns both into tile numbers for a ground and an overlay. The wonders' land is
 * written over the finished ground last. No clock or random generator takes part, so equal places
 * give equal maps.
 */
#include "game/world/map/export/OriginalWorld.h"

#include "game/world/map/MapGeometry.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace {

// The ground repeats after four columns and eight rows of cells, so that its tiles join without seams. Lakes,
// mountains and woods lie over it. Each of their tiles shows which corners of the cell belong to them: the
// tile's number in its set is the sum of 1 for the top, 2 for the right, 4 for the bottom and 8 for the left
// one.
constexpr int columnsOfSet = 4, rowsOfSet = 8, tilesOfSet = columnsOfSet * rowsOfSet;
constexpr int allCorners = 15;

struct TileSet {
    const char* name;
    int tileHeight;  ///< what is tall reaches over the cell
};
// A set's position here fixes its tile numbers through firstOf, and the constants below repeat
// these positions. Whoever inserts a set before the last one used there must move them too.
constexpr TileSet sets[] = {{"grass_soil", 128}, {"water_snow", 128}, {"mountain", 192}, {"thing", 128},
                            {"wood", 160},       {"Resources", 128},  {"castle", 128}};
// Number 0 stays free for "no tile", so the sets begin at 1, 33, 65 and so on.
constexpr int firstOf(int set) { return 1 + set * tilesOfSet; }
constexpr int meadow = firstOf(0), lake = firstOf(1), mountain = firstOf(2), wonderLand = firstOf(3),
              wood = firstOf(4);

// The order is the strength: of() takes the greatest and separate() clears the lesser. Grass has
// to stay first, because new corners start as value 0.
enum class Land { Grass, Wood, Mountain, Lake };

/// The same for the same place, without any order.
float scatter(int x, int y, int seed) {
    // Unsigned numbers wrap when they overflow, so negative places such as row -1 are hashed like
    // the others.
    auto mixed = static_cast<std::uint32_t>(x) * 0x9E3779B1u ^ static_cast<std::uint32_t>(y) * 0x85EBCA77u ^
                 static_cast<std::uint32_t>(seed) * 0xC2B2AE3Du;
    mixed = (mixed ^ mixed >> 15) * 0x2C1B3C6Du;
    mixed = (mixed ^ mixed >> 12) * 0x297A2D39u;
    // 24 bits fit a float exactly, so the result stays below 1, and times 16 it gives a whole
    // number from 0 to 15.
    return static_cast<float>((mixed ^ mixed >> 15) & 0xFFFFFF) / 0x1000000;
}

/// Soft spots between 0 and 1, of this size.
float spots(float x, float y, float size, int seed) {
    x /= size, y /= size;
    const float left = std::floor(x), top = std::floor(y);
    // The slope is 0 at both ends, so neighbouring squares of the grid meet without a crease.
    const auto soft = [](float share) { return share * share * (3 - 2 * share); };
    const float across = soft(x - left), down = soft(y - top);
    const auto at = [&](int right, int below) { return scatter(int(left) + right, int(top) + below, seed); };
    const float upper = at(0, 0) + (at(1, 0) - at(0, 0)) * across;
    const float lower = at(0, 1) + (at(1, 1) - at(0, 1)) * across;
    return upper + (lower - upper) * down;
}
float landscape(int x, int y, float size, int seed) {
    // The shares add up to 1, which keeps the sum in the range of spots. The finer noise uses seed
    // + 1, so the seeds of two lands must lie further apart than that.
    return 0.65f * spots(float(x), float(y), size, seed) +
           0.35f * spots(float(x), float(y), size / 2.6f, seed + 1);
}

/// What lies at the corners of the cells. They are counted like cells, with x and y of one parity: the left
/// corner of a cell has its x and y.
class Corners {
public:
    explicit Corners(const std::vector<FixedCell>& kept) {
        // The corners reach one row beyond the map on either side. In C++ -1 % 2 is -1, and abs
        // turns it into the odd start that row -1 needs.
        for (int y = -1; y <= G_MapHeight; ++y)
            for (int x = std::abs(y % 2); x <= 2 * G_MapWidth + 1; x += 2) at(x, y) = grown(x, y);
        // Counted from the middle of the cell, which is at x + 1 because x itself is its left
        // corner. The parity test skips places between corners, which would share an index with a
        // real one.
        constexpr int clearing = 3;
        for (const FixedCell& cell : kept)
            for (int y = cell.y - clearing; y <= cell.y + clearing; ++y)
                for (int x = cell.x + 1 - clearing; x <= cell.x + 1 + clearing; ++x)
                    if ((x + y) % 2 == 0) at(x, y) = Land::Grass;
        // A cell shows one kind of land only.
        for (const Land stronger : {Land::Lake, Land::Mountain})
            for (int y = 0; y < G_MapHeight; ++y)
                for (int x = y % 2; x < 2 * G_MapWidth; x += 2) separate({x, y}, stronger);
    }

    Land of(MeshId cell) {
        Land strongest = Land::Grass;
        for (const auto& [x, y] : cornersOf(cell)) strongest = std::max(strongest, at(x, y));
        return strongest;
    }
    // The bits follow the order of cornersOf: land at the top and left corners gives 1 + 8 = 9.
    int sumOf(MeshId cell, Land land) {
        int sum = 0, bit = 1;
        for (const auto& [x, y] : cornersOf(cell)) {
            if (at(x, y) == land) sum += bit;
            bit *= 2;
        }
        return sum;
    }

private:
    // Top, right, bottom, left, as sumOf needs them. Cell 2,4 has the corners 3,3 and 4,4 and 3,5
    // and 2,4.
    static std::vector<FixedCell> cornersOf(MeshId cell) {
        const auto [x, y] = cell;
        return {{x + 1, y - 1}, {x + 2, y}, {x + 1, y + 1}, {x, y}};
    }
    // The first land over its threshold wins, so a lake takes a corner that would also do for a
    // mountain or a wood.
    static Land grown(int x, int y) {
        if (landscape(x, y, 11, 1) > 0.74f) return Land::Lake;
        if (landscape(x, y, 15, 11) > 0.72f) return Land::Mountain;
        if (landscape(x, y, 9, 21) > 0.6f) return Land::Wood;
        return Land::Grass;
    }
    // Corners only ever turn to grass here, so no later call can bring back a mixture that an
    // earlier one has parted.
    void separate(MeshId cell, Land stronger) {
        if (sumOf(cell, stronger) == 0) return;
        for (const auto& [x, y] : cornersOf(cell))
            if (at(x, y) < stronger) at(x, y) = Land::Grass;
    }
    // Places outside read as grass, and what is written there is lost, so callers needn't check
    // the rim. The division drops the parity: in row 5, x = 7 is entry 3 of its row.
    Land& at(int x, int y) {
        constexpr int width = G_MapWidth + 2;
        static Land beyond;
        if (x < 0 || x >= 2 * width || y < -1 || y > G_MapHeight) return beyond = Land::Grass;
        return lands_[std::size_t((y + 1) * width + x / 2)];
    }

    std::vector<Land> lands_ = std::vector<Land>(std::size_t(G_MapWidth + 2) * (G_MapHeight + 2));
};

Data tilesetOf(int number) {
    const auto& [name, tileHeight] = sets[number];
    const int tileWidth = int(mapTileSize.width);
    Data tiles = Data::list();
    const auto setType = [&](int id, TileProperties type) {
        tiles.append(Data::map({{"id", id}, {"properties", Data::map({{"type", type}})}}));
    };
    const int first = firstOf(number);
    if (first == lake || first == mountain)
        for (int id = 0; id < tilesOfSet; ++id) setType(id, TileProperties::NoBuildings);
    if (first == wonderLand)
        for (int id = 0; id < tilesOfSet; ++id) {
            // The wonder stands on the first tile, and the set surrounds it.
            const int row = id / columnsOfSet, down = row > 4 ? rowsOfSet - row : row;
            // Both distances wrap round the edges of the set. Tile 31 is in row 7, so down is 1;
            // its x is 7, so across is 1. The sum of 2 still makes it part of the wonder.
            const int x = 2 * (id % columnsOfSet) + row % 2, across = x > 4 ? 2 * columnsOfSet - x : x;
            setType(id, across + down <= 2 ? TileProperties::Wonder : TileProperties::WonderGrassland);
        }
    Data set = Data::map({{"name", name},
                          {"firstgid", first},
                          {"tilecount", tilesOfSet},
                          {"columns", columnsOfSet},
                          {"tilewidth", tileWidth},
                          {"tileheight", tileHeight},
                          {"margin", 0},
                          {"spacing", 0},
                          {"image", std::string("world/TiledMap/") + name + ".png"},
                          {"imagewidth", tileWidth * columnsOfSet},
                          {"imageheight", tileHeight * rowsOfSet}});
    if (tiles.size() > 0) set.set("tiles", tiles);
    return set;
}

Data layerOf(const char* name) {
    return Data::map({{"type", "tilelayer"},
                      {"name", name},
                      {"width", G_MapWidth},
                      {"height", G_MapHeight},
                      {"visible", true},
                      {"opacity", 1}});
}

// For places that aren't negative. Cell 11,11 is in row 3 and column 1 of the set, which gives 3 *
// 4 + 1 = 13.
int placeInSet(MeshId cell) { return cell.y % rowsOfSet * columnsOfSet + cell.x / 2 % columnsOfSet; }

}  // namespace

OriginalWorld drawOriginalWorld(const std::vector<FixedCell>& wonders, const std::vector<FixedCell>& others) {
    std::vector<FixedCell> kept = others;
    constexpr int reach = 4;  ///< of a wonder's land, in x and y together
    // The clearings around the middle and the four tips overlap, so that together they free all
    // corners of the wonder's land. Otherwise a shore or a wood could lie over it.
    for (const auto& [x, y] : wonders)
        for (const int side : {-reach, 0, reach}) kept.insert(kept.end(), {{x + side, y}, {x, y + side}});
    Corners corners(kept);

    std::vector<std::uint16_t> ground, overlay;
    for (int row = 0; row < G_MapHeight; ++row)
        for (int column = 0; column < G_MapWidth; ++column) {
            const MeshId cell = meshIdOf({column, row});
            const Land land = corners.of(cell);
            // Lakes and woods have two pictures for each sum, 16 apart. The highest is 15 + 16 =
            // 31, the last of the set.
            const int sum = corners.sumOf(cell, land), variant = scatter(cell.x, cell.y, 31) < 0.5f ? 0 : 16;
            // A cell that is all lake or mountain replaces the meadow; a partly covered one lies
            // over it. A shore with sum 9 and variant 16 leaves the meadow below and puts 33 + 9 +
            // 16 = 58 above.
            int below = meadow + placeInSet(cell), above = 0;
            if (land == Land::Lake) (sum == allCorners ? below : above) = lake + sum + variant;
            if (land == Land::Mountain) {
                (sum == allCorners ? below : above) = mountain + sum;
                if (sum == allCorners && row % 2 == 0)
                    above = mountain + 16 + int(scatter(cell.x, cell.y, 32) * 16);
            }
            if (land == Land::Wood) above = wood + sum + variant;
            ground.push_back(std::uint16_t(below));
            overlay.push_back(std::uint16_t(above));
        }
    // Adding 8 to both distances keeps them from being negative and is a whole period of the set,
    // so the wonder's own cell gets its first tile. The division of x by 2 gives the column.
    for (const auto& wonder : wonders)
        for (int y = wonder.y - reach; y <= wonder.y + reach; ++y)
            for (int x = wonder.x - reach; x <= wonder.x + reach; ++x)
                if (isOnMap({x, y}) && std::abs(x - wonder.x) + std::abs(y - wonder.y) <= reach)
                    ground[std::size_t(y * G_MapWidth + x / 2)] = std::uint16_t(
                        wonderLand + placeInSet({x - wonder.x + 2 * columnsOfSet, y - wonder.y + rowsOfSet}));

    Data tilesets = Data::list();
    for (int set = 0; set < int(std::size(sets)); ++set) tilesets.append(tilesetOf(set));
    return {.map = Data::map({{"orientation", "staggered"},
                              {"staggeraxis", "y"},
                              {"staggerindex", "odd"},
                              {"width", G_MapWidth},
                              {"height", G_MapHeight},
                              {"tilewidth", int(mapTileSize.width)},
                              {"tileheight", int(mapTileSize.height)},
                              {"tilesets", tilesets},
                              {"layers", Data::list({layerOf("layer_bg"), layerOf("layer_res")})}}),
            .layers = {{"layer_bg", std::move(ground)}, {"layer_res", std::move(overlay)}}};
}
