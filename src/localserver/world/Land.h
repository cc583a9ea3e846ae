#pragma once

#include "localserver/Actions.h"
#include "localserver/world/Place.h"

#include <cstdint>
#include <vector>

namespace localserver {

/// What the land of the world map allows: the `type` of its tiles.
enum class LandKind : std::uint8_t { Plain = 0, NoBuildings = 1, WonderGrassland = 2, Wonder = 3 };

/// The kinds of all cells, from the same files as the client's map.
class Land {
public:
    /// Throws when a file can't be read.
    explicit Land(World& world);

    LandKind at(Place place) const;

private:
    void readRows(World& world, int file);

    std::vector<LandKind> kinds_;
};

/// Of the server's world, which reads its land when somebody first asks.
LandKind landAt(const Caller& caller, Place place);

}  // namespace localserver
