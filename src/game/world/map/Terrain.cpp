#include "game/world/map/Terrain.h"

#include "core/tables/ConfigTable.h"

#include <vector>

namespace {

/// The cells of one row of the map, from a certain one on.
struct TerrainRow {
    int x = 0;  ///< of the first cell
    std::vector<int> ground, overlay;
};

/// Each file holds 200 rows by their y; a row that stands in two is taken from the later one.
const ConfigTable<TerrainRow> files[] = {
    ConfigTable<TerrainRow>{"worldMapCoordinateData_bg_5"},
    ConfigTable<TerrainRow>{"worldMapCoordinateData_bg_4"},
    ConfigTable<TerrainRow>{"worldMapCoordinateData_bg_3"},
    ConfigTable<TerrainRow>{"worldMapCoordinateData_bg_2"},
    ConfigTable<TerrainRow>{"worldMapCoordinateData_bg_1"},
    ConfigTable<TerrainRow>{"worldMapCoordinateData_bg_0"},
};

int at(const std::vector<int>& cells, int place) {
    return place >= 0 && place < int(cells.size()) ? cells[std::size_t(place)] : 0;
}

}  // namespace

template <>
Fields<TerrainRow> fieldsOf() {
    return {{"x", &TerrainRow::x, required},
            {"ground", &TerrainRow::ground, required},
            {"overlay", &TerrainRow::overlay}};
}

Terrain terrainAt(int x, int y) {
    const std::string key = std::to_string(y);
    for (const auto& file : files) {
        const TerrainRow* row = file.find(key);
        if (!row) continue;
        if ((x - row->x) % 2) return {};
        return {at(row->ground, (x - row->x) / 2), at(row->overlay, (x - row->x) / 2)};
    }
    return {};
}
