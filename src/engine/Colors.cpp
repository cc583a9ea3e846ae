/*
 * Reads a colour from text, either from hexadecimal digits after "#" or by its name in a fixed
 * list. Both ways give nothing for text that they can't read, so the caller chooses what to use
 * instead.
 */
#include "engine/Colors.h"

#include <algorithm>
#include <charconv>
#include <iterator>

namespace {

struct NamedColor {
    std::string_view name;
    Color color;
};

// A colour of `QVColor` can be read by name only if it has an entry here.
constexpr NamedColor colors[] = {
    {"black", QVColor::black},
    {"white", QVColor::white},
    {"red", QVColor::red},
    {"green", QVColor::green},
    {"grassgreen", QVColor::grassgreen},
    {"yellow", QVColor::yellow},
    {"ricewhite", QVColor::ricewhite},
    {"goldwhite", QVColor::goldwhite},
    {"brown", QVColor::brown},
    {"yellowbrown", QVColor::yellowbrown},
    {"lightbrown", QVColor::lightbrown},
    {"darkbrown", QVColor::darkbrown},
    {"orange", QVColor::orange},
    {"darkorange", QVColor::darkorange},
    {"lightblue", QVColor::lightblue},
    {"blue", QVColor::blue},
    {"midblue", QVColor::midblue},
    {"darkblue", QVColor::darkblue},
    {"gold", QVColor::gold},
    {"darkgold", QVColor::darkgold},
    {"coppergold", QVColor::coppergold},
    {"gray", QVColor::gray},
    {"midgray", QVColor::midgray},
    {"violet", QVColor::violet},
    {"artgold", QVColor::artgold},
    {"orangegold", QVColor::orangegold},
};

std::optional<Color> readHexadecimal(std::string_view digits) {
    unsigned value = 0;
    const char* end = digits.data() + digits.size();
    const auto read = std::from_chars(digits.data(), end, value, 16);
    // A stray letter stops the parser before the end and refuses the whole text. Eight digits just
    // fill 32 bits, so no accepted value has overflowed.
    if ((digits.size() != 6 && digits.size() != 8) || read.ptr != end) return std::nullopt;
    if (digits.size() == 6) value = value << 8 | 0xFF;  // two more digits are the opacity
    // Each cast keeps the lowest 8 bits. "f66b06" is 0xF66B06FF by now and gives 246, 107, 6 and
    // opacity 255.
    return Color{std::uint8_t(value >> 24), std::uint8_t(value >> 16), std::uint8_t(value >> 8),
                 std::uint8_t(value)};
}

}  // namespace

std::optional<Color> readColor(std::string_view text) {
    constexpr std::string_view table = "QVColor.";
    if (text.starts_with('#')) return readHexadecimal(text.substr(1));
    // "QVColor.gold" and "gold" find the same entry; the case of the letters matters.
    if (text.starts_with(table)) text.remove_prefix(table.size());
    const auto* found = std::find_if(std::begin(colors), std::end(colors),
                                     [text](const NamedColor& color) { return color.name == text; });
    return found == std::end(colors) ? std::nullopt : std::optional(found->color);
}
