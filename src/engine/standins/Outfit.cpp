/*
 * Splits a piece's number into race, kind and model and picks the colours from them, so that
 * pictures which share a number match. Model 0 has the plain cloth of its race, while higher
 * models take their suit whatever the race.
 */
#include "engine/standins/Outfit.h"

#include "engine/standins/Palette.h"
#include "engine/standins/Sketch.h"

#include <algorithm>
#include <array>

Outfit outfitOf(int piece) {
    constexpr std::array plain{palette::navy, Color{128, 70, 84}, Color{92, 104, 62}};
    constexpr std::array suits{palette::violet,     palette::red,         palette::green, palette::blue,
                               Color{50, 140, 140}, palette::orange,      palette::mist,  palette::yellow,
                               Color{120, 30, 40},  Color{214, 104, 150}, palette::slate};
    constexpr std::array skins{palette::skin, Color{246, 208, 176}, Color{198, 146, 108}};
    constexpr std::array hairs{Color{96, 62, 40}, Color{214, 172, 96}, Color{168, 74, 38}};
    // 2105 gives race 1, kind 1 and model 4, whose cloth is suits[3], the blue. The clamps turn
    // missing digits into 0, and suits repeat from model 12 on.
    const int race = std::max(piece / 1000 - 1, 0) % 3, model = std::max(piece % 100 - 1, 0);
    const bool isPlain = model == 0;
    const Color cloth = isPlain ? plain[race] : suits[(model - 1) % suits.size()];
    return {.kind = piece / 100 % 10 % 3,
            .race = race,
            .model = model,
            .cloth = cloth,
            .trim = isPlain ? palette::sand : palette::gold,
            .skin = skins[race],
            .hair = hairs[race],
            .blade = isPlain ? palette::mist : lighter(cloth, 0.45f),
            .feather = isPlain ? palette::parchment : lighter(cloth, 0.35f)};
}
