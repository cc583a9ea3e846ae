#pragma once

#include "engine/Geometry.h"

#include <optional>
#include <string_view>

/// The colours of the game. `ricewhite` is the usual one for text. `red` and `violet` are light enough to be
/// read on the dark panels.
namespace QVColor {

inline constexpr Color black{0, 0, 0};
inline constexpr Color white{255, 255, 255};
inline constexpr Color red{255, 84, 72};
inline constexpr Color green{9, 172, 1};
inline constexpr Color grassgreen{117, 229, 94};
inline constexpr Color yellow{255, 153, 0};
inline constexpr Color ricewhite{255, 229, 196};
inline constexpr Color goldwhite{244, 226, 140};
inline constexpr Color brown{76, 65, 53};
inline constexpr Color yellowbrown{177, 146, 1};
inline constexpr Color lightbrown{214, 183, 133};
inline constexpr Color darkbrown{23, 8, 4};
inline constexpr Color orange{246, 107, 6};
inline constexpr Color darkorange{181, 80, 6};
inline constexpr Color lightblue{133, 187, 209};
inline constexpr Color blue{1, 166, 201};
inline constexpr Color midblue{68, 163, 212};
inline constexpr Color darkblue{0, 112, 192};
inline constexpr Color gold{255, 228, 0};
inline constexpr Color darkgold{177, 146, 1};
inline constexpr Color coppergold{225, 159, 31};
inline constexpr Color gray{126, 126, 126};
inline constexpr Color midgray{126, 126, 126};
inline constexpr Color violet{208, 122, 255};
inline constexpr Color artgold{255, 188, 58};
inline constexpr Color orangegold{242, 181, 17};

}  // namespace QVColor

/// "#f66b06", or a colour of the game by its name, "ricewhite" or "QVColor.ricewhite". Nothing for any other
/// text.
std::optional<Color> readColor(std::string_view text);
