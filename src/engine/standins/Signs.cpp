// What stands on a plate: an emoji, a small drawing of our own or letters, and the marks in its corners.

#include "engine/standins/Emblems.h"
#include "engine/standins/Glyphs.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include "base/Text.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

/// Marks would be specks on a smaller picture.
constexpr float leastSideWithMarks = 44;

/// Keeps light and shade, and gives the middle tones the colour.
void dye(Image& image, Color color) {
    constexpr float middle = 0.68f;
    for (std::size_t i = 0; i < image.pixels.size(); i += 4) {
        std::uint8_t* pixel = &image.pixels[i];
        const float light = (0.3f * pixel[0] + 0.55f * pixel[1] + 0.15f * pixel[2]) / 255;
        const Color dyed =
            light < middle ? darker(color, 1 - light / middle) : lighter(color, (light - middle) * 2.4f);
        std::copy_n(&dyed.r, 3, pixel);
    }
}

/// A frame of a tool's blow. The glyph turns round the end of its handle, which is its lower right corner,
/// and its head comes down on the middle of the picture.
Image swung(const Image& glyph, int frame) {
    constexpr float degrees[] = {-45, 10, 26,  38,  42,
                                 30,  -5, -45, -34, -42};  // clockwise; frames count from 1
    const float angle = degrees[std::size_t(frame) % std::size(degrees)] * std::numbers::pi_v<float> / 180;
    const float side = float(glyph.width), cos = std::cos(angle), sin = std::sin(angle);
    const Vec2 handle{0.9f * side, 0.9f * side}, hand{2.2f * side, 1.3f * side};
    Image turned(int(2.6f * side), int(2.6f * side));
    for (int y = 0; y < turned.height; ++y)
        for (int x = 0; x < turned.width; ++x) {
            const Vec2 way = Vec2{float(x), float(y)} - hand;
            const Vec2 from = handle + Vec2{way.x * cos + way.y * sin, way.y * cos - way.x * sin};
            if (from.x >= 0 && from.y >= 0 && from.x < side && from.y < float(glyph.height))
                std::copy_n(glyph.at(int(from.x), int(from.y)), 4, turned.at(x, y));
        }
    return turned;
}

/// With a dark edge and a shadow, so that it stands out on any ground.
void drawGlyph(Board& board, const Image& glyph, const Rect& square) {
    Image placed(board.image.width, board.image.height);
    Sketch(placed).picture(glyph, square);
    const float edge = std::clamp(square.width / 50, 0.6f, 2.0f);
    board.sketch.stamp(placed, faded(palette::ink, 0.3f), {0, int(2 * edge + 1)});
    const int step = int(edge + 0.5f);
    for (const Sketch::Shift shift : {Sketch::Shift{-step, 0}, {step, 0}, {0, -step}, {0, step}})
        board.sketch.stamp(placed, faded(palette::ink, 0.5f * std::min(edge, 1.0f)), shift);
    board.sketch.picture(placed, board.box);
}

void drawEmblemOrLetters(Board& board, const std::string& sign, const Rect& square, Color color) {
    if (const Emblem emblem = findEmblem(sign)) return emblem(board.sketch, square, color);
    board.letters.fit(board.image, sign, square,
                      Paint::vertical(square.y, lighter(color, 0.45f), square.top(), darker(color, 0.12f)));
}

/// The row's sign, else the first word that names an emblem.
std::string signOf(const Wanted& wanted) {
    if (!wanted.sign.empty()) return wanted.sign;
    const auto word = std::find_if(wanted.words.begin(), wanted.words.end(), findEmblem);
    return word == wanted.words.end() ? "" : *word;
}

}  // namespace

bool Board::hasSign() const { return !signOf(wanted).empty(); }

bool Board::hasGlyph() const { return !wanted.has("plain") && glyphs.has(wanted.sign); }

void Board::drawSign(const Rect& square, Color color) {
    if (!hasGlyph())
        return drawEmblemOrLetters(*this, hasSign() ? signOf(wanted) : "◆", square,
                                   wanted.tint.value_or(color));
    Image glyph = glyphs.picture(wanted.sign);
    if (const auto tint = wanted.isDisabled() ? palette::grey : wanted.tint) dye(glyph, *tint);
    if (wanted.has("swung") && !wanted.numbers().empty()) glyph = swung(glyph, wanted.numbers().back());
    drawGlyph(*this, glyph, square);
}

/// The other two corners are left free: screens write the count at the lower right and tick the upper left.
void Board::drawMarks() {
    const Rect square = middle(0.86f);
    const float side = square.width;
    if (middle(1).width < leastSideWithMarks) return;
    if (!wanted.with.empty()) {
        const Rect corner{square.x, square.top() - side * 0.46f, side * 0.46f, side * 0.46f};
        if (const Image glyph = glyphs.picture(wanted.with))
            drawGlyph(*this, glyph, corner);
        else
            drawEmblemOrLetters(*this, wanted.with, corner, palette::gold);
    }
    if (wanted.mark.empty()) return;
    const float height = side * 0.27f;
    const float width = std::min(side, height * (0.5f + 0.52f * float(text::length(wanted.mark))));
    const Rect tag{square.right() - width, square.y, width, height};
    sketch.fill(shape::box(tag, height * 0.35f), palette::gold);
    sketch.fill(shape::box(inset(tag, 1), height * 0.3f), palette::night);
    letters.fit(image, wanted.mark, inset(tag, height * 0.2f), palette::brightGold);
}
