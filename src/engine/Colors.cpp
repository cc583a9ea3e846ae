#include "engine/Colors.h"

#include <algorithm>
#include <charconv>
#include <iterator>

namespace {

struct NamedColor {
    std::string_view name;
    Color color;
};

constexpr NamedColor colors[] = {
    {"artgold", {255, 188, 58}},     {"black", {0, 0, 0}},           {"blue", {1, 166, 201}},
    {"brown", {76, 65, 53}},         {"coppergold", {225, 159, 31}}, {"darkblue", {0, 112, 192}},
    {"darkbrown", {23, 8, 4}},       {"darkgold", {177, 146, 1}},    {"darkorange", {181, 80, 6}},
    {"gold", {255, 228, 0}},         {"goldwhite", {244, 226, 140}}, {"grassgreen", {117, 229, 94}},
    {"gray", {126, 126, 126}},       {"green", {9, 172, 1}},         {"lightblue", {133, 187, 209}},
    {"lightbrown", {214, 183, 133}}, {"midblue", {68, 163, 212}},    {"midgray", {126, 126, 126}},
    {"orange", {246, 107, 6}},       {"orangegold", {242, 181, 17}}, {"red", {187, 3, 3}},
    {"ricewhite", {255, 229, 196}},  {"violet", {175, 1, 201}},      {"white", {255, 255, 255}},
    {"yellow", {255, 153, 0}},       {"yellowbrown", {177, 146, 1}},
};

std::optional<Color> readHexadecimal(std::string_view digits) {
    unsigned value = 0;
    const char* end = digits.data() + digits.size();
    const auto read = std::from_chars(digits.data(), end, value, 16);
    if (digits.size() != 6 || read.ptr != end) return std::nullopt;
    return Color{std::uint8_t(value >> 16), std::uint8_t(value >> 8), std::uint8_t(value)};
}

}  // namespace

std::optional<Color> readColor(std::string_view text) {
    if (text.starts_with('#')) return readHexadecimal(text.substr(1));
    const auto* found = std::find_if(std::begin(colors), std::end(colors),
                                     [text](const NamedColor& color) { return color.name == text; });
    return found == std::end(colors) ? std::nullopt : std::optional(found->color);
}
