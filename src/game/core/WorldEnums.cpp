/*
 * Translates a resource type into its one-letter code by searching a small table.
 */
#include "game/core/WorldEnums.h"

#include <array>
#include <utility>

std::string_view ResType2Key(const Data& type) {
    constexpr std::array<std::pair<std::string_view, std::string_view>, 5> codes{{{ResType::Foodstuff, "R"},
                                                                                  {ResType::Wood, "W"},
                                                                                  {ResType::Stone, "S"},
                                                                                  {ResType::Iron, "I"},
                                                                                  {ResType::Gold, "G"}}};
    for (const auto& [known, code] : codes)
        if (type == Data(known)) return code;
    // An unknown type gives an empty view, so callers must expect that. The codes are string
    // literals, so the returned view outlives the local table.
    return {};
}
