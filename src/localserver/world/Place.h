#pragma once

#include "base/Data.h"
#include "base/Text.h"

#include <cstdint>
#include <string>

namespace localserver {

/// A cell of the world map. The cells of a row stand two apart, and x is odd where y is.
struct Place {
    std::int64_t x = 0, y = 0;

    friend bool operator==(Place, Place) = default;
    /// "120,240", by which cells are kept.
    std::string key() const { return text::of(x, ",", y); }
};

inline Place placeOf(const Data& record) { return {record["x"].whole(), record["y"].whole()}; }

constexpr bool isOnMap(Place place) {
    constexpr std::int64_t size = 1024;  // rows, and twice the columns
    return place.x >= 0 && place.x < size && place.y >= 0 && place.y < size && (place.x + place.y) % 2 == 0;
}

}  // namespace localserver
