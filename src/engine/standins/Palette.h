/*
 * Gives names to the colours, as red, green and blue, that the drawing code mixes, lightens,
 * darkens and fades into its tones. They are constexpr, so other constant tables can be built from
 * them, and the header can be included in many places without clashing definitions.
 */
#pragma once

#include "engine/Geometry.h"

/// The colors that all stand-ins share.
namespace palette {

constexpr Color ink{14, 18, 26};
constexpr Color night{26, 32, 44};
constexpr Color slate{46, 56, 74};
constexpr Color navy{62, 88, 132};
constexpr Color steel{92, 106, 128};
constexpr Color mist{176, 188, 204};
constexpr Color parchment{236, 220, 186};
constexpr Color sand{196, 170, 124};
constexpr Color leather{112, 78, 50};
constexpr Color gold{216, 164, 72};
constexpr Color brightGold{255, 226, 150};
constexpr Color darkGold{126, 86, 34};
constexpr Color skin{232, 188, 152};

constexpr Color green{84, 148, 62};
constexpr Color blue{52, 112, 176};
constexpr Color red{178, 58, 48};
constexpr Color crimson{134, 30, 38};
constexpr Color yellow{216, 150, 40};
constexpr Color violet{132, 74, 176};
constexpr Color orange{212, 104, 36};
constexpr Color grey{104, 110, 120};

}  // namespace palette
