#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <algorithm>

namespace {

/// Gold as a rail shows it, lit from above.
Paint rail(float top, float bottom) {
    return Paint::vertical(top, lighter(palette::gold, 0.4f), bottom, palette::darkGold);
}

/// Nearly black, since the texts' green and red are of a middle brightness: on a lighter blue they fade.
Color groundOf(const Wanted& wanted) {
    const auto color = wanted.color();
    return color ? mix(*color, palette::ink, 0.62f) : Color{19, 22, 32};
}

/// What shrinks and grows with a small frame, and stays with a large one.
float unitOf(const Rect& box) { return std::clamp(std::min(box.width, box.height) / 60, 0.4f, 1.5f); }

}  // namespace

namespace look {

/// Safe to stretch: between the outer thirds nothing changes.
void frame(Board& board) {
    const Color color = board.wanted.color().value_or(palette::slate);
    const float least = std::min(board.box.width, board.box.height);
    const float unit = unitOf(board.box);
    const float radius = 6 * unit;
    const Shape inner = shape::box(inset(board.box, 2.4f * unit), radius - 2 * unit);
    const Color rim = mix(palette::gold, color, 0.25f);
    board.sketch.fill(shape::box(inset(board.box, 0.5f), radius), darker(color, 0.7f));
    board.sketch.fill(shape::box(inset(board.box, 1.2f * unit), radius - unit),
                      Paint::vertical(0, lighter(rim, 0.2f), least / 3, darker(rim, 0.3f)));
    board.sketch.fill(inner, groundOf(board.wanted));
    board.sketch.bevel(inner, 5 * unit, -0.3f);
    if (least < 40) return;
    board.sketch.fill(shape::box(inset(board.box, 5.5f * unit), radius - 4 * unit).outline(unit * 0.8f),
                      faded(lighter(color, 0.3f), 0.35f));
    for (const float x : {5.5f * unit, board.box.width - 5.5f * unit})
        for (const float y : {5.5f * unit, board.box.height - 5.5f * unit})
            board.sketch.fill(shape::diamond({x - 3 * unit, y - 3 * unit, 6 * unit, 6 * unit}), rim);
    if (!board.hasSign()) return;
    const float side = least * 0.5f;
    board.drawSign({board.box.width - side - least * 0.25f, (board.box.height - side) / 2, side, side}, rim);
}

/// The plain ground of a dialog or a list. Safe to stretch, as all that follow.
void panel(Board& board) {
    const Color color = board.wanted.color().value_or(palette::slate);
    const Shape whole = shape::box(inset(board.box, 0.5f), 4 * unitOf(board.box));
    // The light edge is what shows a black text field on a dark ground.
    board.sketch.fill(whole, board.wanted.has("black") ? palette::steel : mix(color, palette::night, 0.3f));
    board.sketch.fill(whole.grown(-1), groundOf(board.wanted));
}

/// A thin gold border with nothing inside.
void outline(Board& board) {
    const float unit = unitOf(board.box);
    const Shape line = shape::box(inset(board.box, 1.5f * unit), 4 * unit);
    board.sketch.fill(line.outline(2.6f * unit), faded(palette::ink, 0.8f));
    board.sketch.fill(line.outline(1.2f * unit), board.wanted.color().value_or(palette::gold));
}

/// Fades towards its ends; in a high box it stays thin.
void line(Board& board) {
    const Color color = board.wanted.color().value_or(palette::gold);
    const bool upright = board.box.height > board.box.width;
    const float length = upright ? board.box.height : board.box.width;
    const float width = std::min(3.0f, upright ? board.box.width : board.box.height);
    const Vec2 middle = board.box.centre();
    const Rect thin =
        upright ? Rect{middle.x - width / 2, 0, width, length} : Rect{0, middle.y - width / 2, length, width};
    board.sketch.fill(shape::box(thin), Paint([=](Vec2 p) {
                          const float at = (upright ? p.y : p.x) / length;
                          return faded(color, std::clamp(std::min(at, 1 - at) * 4, 0.0f, 0.85f));
                      }));
}

/// The ground of a dialog with its whole border. The pieces that frames lay over it stand a few pixels
/// apart from style to style, so a border drawn on them would never close.
void dialog(Board& board) {
    const Rect box = board.box;
    board.sketch.fill(shape::box(box, 9), palette::ink);
    board.sketch.fill(shape::box(inset(box, 1), 8), palette::darkGold);
    board.sketch.fill(shape::box(inset(box, 2.8f), 6).outline(1.8f), lighter(palette::gold, 0.25f));
    board.sketch.fill(shape::box(inset(box, 5), 4), palette::ink);
    board.sketch.fill(shape::box(inset(box, 6), 3), palette::slate);
    board.sketch.fill(shape::box(inset(box, 14), 3), groundOf(board.wanted), 12);
    for (const Vec2 way : {Vec2{1, 1}, {-1, 1}, {1, -1}, {-1, -1}}) {
        const Vec2 corner{way.x > 0 ? 3 : box.width - 3, way.y > 0 ? 3 : box.height - 3};
        const auto at = [&](float x, float y) { return corner + Vec2{x * way.x, y * way.y}; };
        const Shape fitting =
            shape::polygon({at(0, 0), at(26, 0), at(11, 6), at(6, 11), at(0, 26)}).grown(1.5f);
        board.sketch.fill(fitting.grown(1), palette::ink);
        board.sketch.fill(fitting, palette::gold);
        board.sketch.bevel(fitting, 2.5f, 0.45f);
        board.sketch.fill(shape::circle(at(4, 4), 2.6f), palette::red);
    }
}

/// The coloured strip behind a title.
void ribbon(Board& board) {
    const Color color = board.wanted.color().value_or(palette::red);
    const float h = board.box.height;
    board.sketch.fill(shape::box(board.box).grown(1), rail(0, h));
    board.sketch.fill(shape::box({-2, 2, board.box.width + 4, h - 4}),
                      Paint::vertical(2, darker(color, 0.2f), h - 2, darker(color, 0.55f)));
}

/// A gold wing for the left end of a ribbon. It hides the end anywhere from 30 to 90 pixels from the left.
void tail(Board& board) {
    constexpr float half = 17, bossAt = 84;
    const float middle = board.wanted.has("top") ? 21 : board.box.height - half - 1;
    const float top = middle - half, bottom = middle + half;
    for (int feather = 3; feather >= 0; --feather) {
        const float y = top + 5 + 8 * float(feather), tip = 10 + 6 * float(feather);
        const Shape quill = shape::line({tip, y - 1}, {bossAt, y}, 9);
        board.sketch.fill(quill.grown(1.2f), palette::ink);
        board.sketch.fill(quill, rail(y - 6, y + 8));
    }
    const Shape boss = shape::circle({bossAt, middle}, half);
    board.sketch.fill(boss.grown(1), palette::ink);
    board.sketch.fill(boss, rail(top, bottom));
    board.sketch.fill(boss.grown(-5), palette::ink);
    board.sketch.fill(boss.grown(-6), Paint::radial({bossAt - 3, middle - 4}, half,
                                                    lighter(palette::red, 0.3f), darker(palette::red, 0.5f)));
}

/// A dark ground for a line of text. It fades towards its ends; a "deep" one only there, for text over text.
void band(Board& board) {
    const bool isDeep = board.wanted.has("deep");
    const Color color = darker(board.wanted.color().value_or(palette::night), 0.3f);
    const float width = board.box.width, height = board.box.height;
    const auto fading = [=](Color color, float most) {
        return Paint([=](Vec2 p) {
            const float at = p.x / width;
            return faded(color, std::clamp(std::min(at, 1 - at) * (isDeep ? 25 : 5), 0.0f, 1.0f) * most);
        });
    };
    board.sketch.fill(shape::box(board.box), fading(color, isDeep ? 0.97f : 0.9f));
    if (height < 16) return;
    board.sketch.fill(shape::box({0, 1, width, 1}), fading(palette::gold, 0.8f));
    board.sketch.fill(shape::box({0, height - 2, width, 1}), fading(palette::gold, 0.8f));
}

/// A light sheet for dark text.
void card(Board& board) {
    const Shape whole = shape::box(inset(board.box, 0.5f), 14);
    board.sketch.fill(whole, palette::darkGold);
    board.sketch.fill(whole.grown(-1.5f), palette::gold);
    board.sketch.fill(whole.grown(-4), lighter(palette::parchment, 0.6f));
}

/// Darkens or tints what lies beneath.
void shade(Board& board) {
    const float opacity = board.wanted.has("deep") ? 0.95f : 0.55f;
    board.sketch.fill(shape::box(board.box, 4), faded(board.wanted.color().value_or(palette::ink), opacity));
    if (board.wanted.has("edged"))
        board.sketch.fill(shape::box(inset(board.box, 1), 4).outline(1.2f), faded(palette::steel, 0.8f));
}

/// Marks a hole in a covered screen: hardly to be seen inside, yet opaque enough to cut.
void hole(Board& board) {
    const float edge = std::min(board.box.width, board.box.height) * 0.03f;
    board.sketch.fill(shape::box(board.box).grown(1), Color{255, 255, 255, 4});
    if (board.wanted.has("framed"))
        board.sketch.fill(shape::box(inset(board.box, edge / 2)).outline(edge), palette::brightGold);
}

/// From light to dark, to fill large letters with.
void mist(Board& board) {
    const Color color = lighter(board.wanted.color().value_or(palette::parchment), 0.4f);
    const float height = board.box.height;
    board.sketch.fill(shape::box(board.box).grown(1), Paint([=](Vec2 p) {
                          return faded(color, std::clamp((p.y / height - 0.35f) * 3, 0.0f, 0.95f));
                      }));
}

void gradient(Board& board) {
    const Color color = board.wanted.color().value_or(palette::gold);
    board.sketch.fill(shape::box(board.box).grown(1),
                      Paint::vertical(0, lighter(color, 0.6f), board.box.height, darker(color, 0.15f)));
}

/// Plain shapes, to cut other pictures with.
void box(Board& board) {
    board.sketch.fill(shape::box(board.box).grown(1), board.wanted.color().value_or(Color()));
}

void disc(Board& board) {
    board.sketch.fill(shape::ellipse(board.box.centre(), {board.box.width / 2, board.box.height / 2}),
                      board.wanted.color().value_or(Color()));
}

}  // namespace look
