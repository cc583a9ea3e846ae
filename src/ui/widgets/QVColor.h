#pragma once

#include "engine/Colors.h"

#include <string>

namespace QVColor {

/// The colour of an item's or a hero's quality: 1 is white, 6 is red.
constexpr Color getColorByQuality(int quality) {
    constexpr Color colors[] = {white, white, green, blue, violet, orange, red};
    return quality >= 1 && quality <= 6 ? colors[quality] : white;
}

/// A colour as markup writes it: "#09AC01".
std::string convertColor2(Color color);

}  // namespace QVColor
