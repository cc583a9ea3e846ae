#pragma once

#include "core/tables/Cost.h"

#include <cstdint>
#include <string_view>

namespace hero {

/// What it takes to compose a rank item together with all parts that the bag lacks. A part that stands in two
/// branches of the recipe counts as owned in both.
struct Composition {
    bool isPossible = false;     ///< as far as items go; the gold may still be short
    std::int64_t gold = 0;       ///< of every recipe on the way
    Amounts<std::int64_t> used;  ///< what would leave the bag
};
Composition setComposeItem(std::string_view item, std::int64_t times = 1);

inline bool bolComposeState(std::string_view item, std::int64_t times = 1) {
    return setComposeItem(item, times).isPossible;
}
/// The item has a recipe, and the bag holds every part of it ready-made.
bool bolComposeItem2(std::string_view item, std::int64_t times = 1);

}  // namespace hero
