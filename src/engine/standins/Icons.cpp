/*
 * Draws the small pictures of a screen: items, icons, lettering, arrows, digits and glows. Each
 * look takes its colour from the wanted one or a default, sizes its parts by the box, and leaves
 * signs to the board and texts to its letters. shine() gives lettering and arrows the same light.
 */
#include "base/Text.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <numbers>
#include <string>

namespace {

// An icon without a colour takes one by its id's hash: 20 % 9 is 2, green. Adding or moving an
// entry recolours existing icons.
constexpr Color iconColors[] = {palette::slate, palette::leather, palette::green,
                                palette::blue,  palette::violet,  palette::orange,
                                palette::red,   {44, 122, 122},   {150, 120, 70}};

Paint shine(const Rect& box, Color color) {
    return Paint::vertical(box.y, lighter(color, 0.45f), box.top(), darker(color, 0.12f));
}

}  // namespace

namespace look {

/// Without a ground: the screen lays it on the plate of the item's quality. A `pulsing` one grows and
/// shrinks.
void item(Board& board) {
    const bool isSmall = board.middle(1).width <= 40;
    // The poses share one full turn, so the last leads back into the first. With 4 poses, pose 1
    // swells the share from 0.74 to 0.79 and pose 3 shrinks it to 0.69.
    const float turn = 2 * std::numbers::pi_v<float> * float(board.wanted.pose) / float(board.wanted.poses);
    const float swell = board.wanted.has("pulsing") ? 0.05f * std::sin(turn) : 0;
    board.drawSign(board.middle((isSmall ? 0.9f : 0.74f) + swell),
                   board.wanted.color().value_or(palette::gold));
}

void icon(Board& board) {
    const Wanted& wanted = board.wanted;
    const Color color = wanted.color().value_or(iconColors[hashOf(wanted.id) % std::size(iconColors)]);
    const Rect body = board.middle(0.86f);
    // All measures below are meant for a body 70 pixels wide and scale with it.
    const float unit = body.width / 70;
    const Shape ground = shape::box(body, 8 * unit);
    board.sketch.fill(ground, darker(color, 0.7f));
    board.sketch.fill(ground.grown(-1.2f * unit),
                      Paint::radial({body.centre().x, body.y + body.height * 0.3f}, body.width * 0.85f,
                                    lighter(color, 0.22f), darker(color, 0.45f)));
    board.sketch.bevel(ground.grown(-1.2f * unit), 3 * unit, 0.35f);
    if (board.hasSign())
        board.drawSign(board.middle(0.66f), palette::gold);
    else  // above the count that most places write on an icon
        board.letters.writeId(
            board.image, wanted.id,
            {body.x + 5 * unit, body.y + 5 * unit, body.width - 10 * unit, body.height * 0.64f},
            {255, 244, 214});
}

void sign(Board& board) { board.drawSign(board.middle(0.86f), board.wanted.color().value_or(palette::gold)); }

/// Pictures of lettering: "LV", "FLASH·SALE", or the "WIN" of "battle_result_title_win".
void word(Board& board) {
    const Color color = board.wanted.color().value_or(palette::gold);
    std::string text = board.wanted.sign.empty() ? board.wanted.who() : board.wanted.sign;
    // toupper() is undefined for negative values, which a plain char can hold for bytes outside
    // ASCII.
    for (char& c : text) c = char(std::toupper(static_cast<unsigned char>(c)));
    text = text::replaced(text, "·", " ");
    board.letters.fit(board.image, text, inset(board.box, board.box.height * 0.08f), shine(board.box, color));
}

/// One white digit, the last word of the name.
void numeral(Board& board) {
    board.letters.fit(board.image, board.wanted.who(), inset(board.box, 1.5f), Color{255, 250, 235});
}

void arrow(Board& board) {
    const Wanted& wanted = board.wanted;
    const Color color = wanted.color().value_or(palette::gold);
    const float w = board.box.width, h = board.box.height;
    // A direction in the name wins. Without one the shape decides: a box of 20 by 30 gets an
    // upright arrow, which points down.
    const bool upright = wanted.hasAny({"up", "down"}) || (h > w * 1.1f && !wanted.hasAny({"left", "right"}));
    const bool backwards = wanted.hasAny({"left", "up"});
    // Lets one outline serve all four directions: `along` runs from tail to tip, `across` over the
    // width. For left and up it is mirrored, so the tip at 0.94 lands at 0.06.
    const auto at = [&](float along, float across) {
        if (backwards) along = 1 - along;
        return upright ? Vec2{across * w, along * h} : Vec2{along * w, across * h};
    };
    const Shape body = shape::polygon({at(0.06f, 0.34f), at(0.5f, 0.34f), at(0.5f, 0.08f), at(0.94f, 0.5f),
                                       at(0.5f, 0.92f), at(0.5f, 0.66f), at(0.06f, 0.66f)});
    const float unit = std::clamp(std::min(w, h) / 40, 0.5f, 2.0f);
    board.sketch.fill(body.grown(unit), darker(color, 0.7f));
    board.sketch.fill(body, shine(board.box, color));
    board.sketch.bevel(body, 2 * unit, 0.4f);
}

void digits(Board& board) {
    // Ten equal cells from 0 to 9, so a digit's place follows from the width alone. In a strip of
    // 300 pixels the 3 has its cell at 90 and its box from 93 to 117.
    const float cell = board.box.width / 10;
    const Color color = board.wanted.color().value_or(palette::gold);
    for (int digit = 0; digit < 10; ++digit) {
        const Rect box{digit * cell + cell * 0.1f, board.box.height * 0.08f, cell * 0.8f,
                       board.box.height * 0.84f};
        board.letters.fit(board.image, std::string(1, char('0' + digit)), box, shine(box, color));
    }
}

void glow(Board& board) {
    const Color color = board.wanted.color().value_or(palette::brightGold);
    const Vec2 radii{board.box.width / 2, board.box.height / 2};
    board.sketch.fill(shape::box(board.box), Paint([=](Vec2 p) {
                          const float away = std::hypot(p.x / radii.x - 1, p.y / radii.y - 1);
                          // The corners lie more than 1 away. Without the limit the square below
                          // would turn their negative share positive and light them up again.
                          const float share = std::max(0.0f, 1 - away);
                          return faded(color, share * share * 0.8f);
                      }));
}

}  // namespace look
