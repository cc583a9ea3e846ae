#pragma once

#include "engine/Colors.h"

#include <string>

namespace QVColor {

/// Of items and heroes: 1 is white, 6 is red.
constexpr Color getColorByQuality(int quality) {
    constexpr Color colors[] = {white, white, green, blue, violet, orange, red};
    return quality >= 1 && quality <= 6 ? colors[quality] : white;
}

/// As markup writes it: "#09AC01".
std::string convertColor2(Color color);

}  // namespace QVColor
