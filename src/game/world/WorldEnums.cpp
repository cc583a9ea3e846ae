/*
 * Translates values of the world map into what other code shows or sends: resource names into
 * one-letter codes, and flag and arrow kinds into picture files. Unknown values give an empty text
 * instead of failing.
 */
#include "game/world/WorldEnums.h"

#include <array>
#include <utility>

std::string_view ResType2Key(const Data& type) {
    constexpr std::array<std::pair<std::string_view, std::string_view>, 5> codes{{{ResType::Foodstuff, "R"},
                                                                                  {ResType::Wood, "W"},
                                                                                  {ResType::Stone, "S"},
                                                                                  {ResType::Iron, "I"},
                                                                                  {ResType::Gold, "G"}}};
    // The names are texts, so each is wrapped in `Data` to compare like with like; "3" gives "S".
    for (const auto& [known, code] : codes)
        if (type == Data(known)) return code;
    return {};
}

namespace {

/// Kinds count from 1.
template <class Kind, std::size_t count>
const char* pictureOf(Kind kind, const std::array<const char*, count>& pictures) {
    // Kind 3 reads index 2. Kind 0 wraps round to the largest `size_t`, so the single upper bound
    // below rejects it as well.
    const auto index = static_cast<std::size_t>(kind) - 1;
    return index < count ? pictures[index] : "";
}

}  // namespace

// The pictures must stand in the order of the enum's numbers.
const char* World_Flag_FN(World_Flag flag) {
    return pictureOf(flag, std::array{"small_red_flag.png", "small_blue_flag.png", "big_red_flag.png",
                                      "big_green_flag.png", "big_blue_flag.png"});
}

const char* LineArrowName(March_Line_Type colour) {
    return pictureOf(colour, std::array{"ml_arrow_green.png", "ml_arrow_wathet.png", "ml_arrow_orange.png",
                                        "ml_arrow_red.png", "ml_arrow_blue.png", "ml_arrow_white.png",
                                        "ml_arrow_orange_2.png"});
}
