/*
 * Turns tile rows into deflated 16-bit words, low byte first, and back: two header words, then the
 * whole ground layer, then the whole overlay.
 */
#include "base/TileRows.h"

#include "base/Inflate.h"

namespace {

constexpr std::size_t longest = 16u << 20;  ///< bytes of an unpacked file
constexpr std::size_t headerWords = 2;      ///< the first row and the number of columns

void append(std::string& plain, unsigned word) {
    plain += static_cast<char>(word & 255);
    plain += static_cast<char>(word >> 8 & 255);
}

}  // namespace

// Each number keeps its low 16 bits, so the first row and the column count must lie in 0 to 65535
// to come back unchanged. Both layers need the same length, since `unpacked` finds the overlay by
// halving.
std::string TileRows::packed() const {
    std::string plain;
    plain.reserve(2 * (headerWords + ground.size() + overlay.size()));
    append(plain, static_cast<unsigned>(first));
    append(plain, static_cast<unsigned>(columns));
    for (const auto* layer : {&ground, &overlay})
        for (const std::uint16_t tile : *layer) append(plain, tile);
    return deflated(plain);
}

std::optional<TileRows> TileRows::unpacked(std::string_view file) {
    const auto plain = inflated(file, longest);
    if (!plain || plain->size() < 2 * headerWords || plain->size() % 2 != 0) return std::nullopt;
    const auto word = [&](std::size_t place) {
        const auto byte = [&](std::size_t at) { return static_cast<unsigned char>((*plain)[at]); };
        return static_cast<std::uint16_t>(byte(2 * place) | byte(2 * place + 1) << 8);
    };
    TileRows rows{.first = word(0), .columns = word(1), .ground = {}, .overlay = {}};
    const std::size_t tiles = (plain->size() / 2 - headerWords) / 2;
    // Zero columns are ruled out before the remainder divides by them. The last test catches a
    // word lost in the halving: 15 words give 6 tiles, yet 2 + 12 is not 15.
    if (rows.columns == 0 || tiles % std::size_t(rows.columns) != 0 ||
        headerWords + 2 * tiles != plain->size() / 2)
        return std::nullopt;
    for (std::size_t tile = 0; tile < tiles; ++tile) {
        rows.ground.push_back(word(headerWords + tile));
        rows.overlay.push_back(word(headerWords + tiles + tile));
    }
    return rows;
}
