// What a won or lost battle is shown with.

#include "base/Text.h"
#include "engine/standins/Letters.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

// Paints three pictures for the end of a battle: a lettered ribbon, one frame of a star that
// flashes up, and a disc of beams. Each function reads its wishes from `board.wanted`, scales its
// shapes to the board and fills them from back to front, so the order of the fills decides what
// covers what. The functions share no state; a picture depends on the board alone, and the star
// finds its moment in the number at the end of the id.
constexpr float pi = std::numbers::pi_v<float>;

// Angle 0 points up and growing angles turn clockwise, as y grows downwards: pi / 2 lands to the
// right of the centre.
Vec2 around(Vec2 centre, float radius, float angle) {
    return centre + Vec2{std::sin(angle), -std::cos(angle)} * radius;
}

}  // namespace

namespace look {

/// A ribbon with swallow tails and the row's word; one with `laurels` is trimmed with gold, any other with
/// steel.
void flag(Board& board) {
    const Color cloth = board.wanted.color().value_or(palette::red);
    const bool hasLaurels = board.wanted.has("laurels");
    const Color metal = hasLaurels ? palette::brightGold : palette::mist;
    const float w = board.box.width, h = board.box.height;
    const Rect band{w * 0.14f, h * 0.3f, w * 0.72f, h * 0.52f};
    const Paint trim = Paint::vertical(band.y, lighter(metal, 0.3f), h, darker(metal, 0.55f));

    for (const float side : {-1.0f, 1.0f}) {
        const auto at = [&](float out, float down) { return Vec2{w / 2 + side * out * w, down * h}; };
        // Leaves come first so that tails and band cover their roots. Further out they grow longer
        // and lean more, from 0.35 to 1.1 radians, and `side` mirrors them.
        for (int leaf = 0; hasLaurels && leaf < 6; ++leaf) {
            const Vec2 root = at(0.17f + 0.037f * float(leaf), 0.36f);
            const Vec2 tip =
                around(root, h * (0.27f + 0.018f * float(leaf)), side * (0.35f + 0.15f * float(leaf)));
            // `across` is the leaf's direction turned by a right angle, so the blade bulges by 17%
            // of its length to either side.
            const Vec2 middle = (root + tip) * 0.5f, across = Vec2{tip.y - root.y, root.x - tip.x} * 0.17f;
            const Shape blade = shape::polygon({root, middle + across, tip, middle - across}).grown(1.5f);
            board.sketch.fill(blade.grown(1.2f), palette::darkGold);
            board.sketch.fill(blade, Paint::vertical(tip.y, palette::brightGold, root.y, palette::gold));
        }
        const Shape tail = shape::polygon(
            {at(0.28f, 0.46f), at(0.485f, 0.46f), at(0.435f, 0.705f), at(0.485f, 0.95f), at(0.28f, 0.95f)});
        board.sketch.fill(tail.grown(2), trim);
        board.sketch.fill(tail, Paint::vertical(h * 0.46f, darker(cloth, 0.25f), h, darker(cloth, 0.55f)));
        // The shaded fold starts where the band ends: 0.36 out from the middle is 0.86 of the
        // width, and 0.82 down is the band's lower edge.
        board.sketch.fill(shape::polygon({at(0.28f, 0.8f), at(0.36f, 0.82f), at(0.28f, 0.95f)}),
                          darker(cloth, 0.75f));
    }
    const Shape body = shape::box(band, 3);
    board.sketch.fill(body.moved({0, 4}), faded(palette::ink, 0.6f), 8);
    board.sketch.fill(body.grown(3), trim);
    board.sketch.fill(body, Paint::vertical(band.y, lighter(cloth, 0.1f), band.top(), darker(cloth, 0.4f)));
    board.sketch.fill(body.grown(-5).outline(1), faded(metal, 0.55f));
    const Rect words = inset(band, h * 0.1f);
    // Rows are split at spaces, so a sign of several words has to be written with dots, which
    // become spaces here.
    board.letters.fit(board.image, text::replaced(board.wanted.sign, "·", " "), words,
                      Paint::vertical(words.y, lighter(metal, 0.7f), words.top(), darker(metal, 0.15f)));
}

/// A frame of a star that appears in a flash, which is over by the fifth.
void star(Board& board) {
    constexpr float frames = 5;
    const auto numbers = board.wanted.numbers();
    const float share = numbers.empty() ? 1 : std::min(1.0f, float(numbers.back()) / frames);
    const Vec2 centre = board.box.centre();
    const float reach = board.middle(1).width / 2, flash = 1 - share;
    // The first term is full from a share of 0.4 on, and the sine adds a swell that is gone at the
    // end. Frame 2 gives 0.74 + 0.15 = 0.89 of the reach, frame 5 settles at 0.74. Without a
    // number the share is 1, the star at rest.
    const float outer = reach * (0.74f * std::min(1.0f, 2.5f * share) + 0.16f * std::sin(pi * share));
    const Color gold = lighter({255, 196, 40}, flash);

    board.sketch.fill(shape::circle(centre, reach),
                      Paint::radial(centre, reach, faded(palette::brightGold, 0.5f + flash / 2),
                                    faded(palette::brightGold, 0)));
    std::vector<Vec2> corners;
    for (int corner = 0; corner < 10; ++corner)
        corners.push_back(around(centre, corner % 2 ? outer * 0.48f : outer, float(corner) * pi / 5));
    board.sketch.fill(shape::polygon(corners).grown(2.5f), mix(darker(palette::darkGold, 0.3f), gold, flash));
    board.sketch.fill(shape::polygon(corners), gold);
    // Two facets meet at every tip, the one on its clockwise side dark and the other light. The
    // remainder joins the last corner to the first.
    for (int corner = 0; corner < 10; ++corner)
        board.sketch.fill(shape::polygon({centre, corners[corner], corners[(corner + 1) % 10]}),
                          corner % 2 ? lighter(gold, 0.45f) : darker(gold, 0.12f));
}

/// Beams that fade from the middle outwards, to be turned slowly behind a prize.
void rays(Board& board) {
    const Color color = board.wanted.color().value_or(palette::brightGold);
    const Vec2 centre = board.box.centre();
    const float reach = board.middle(1).width / 2;
    board.sketch.fill(shape::circle(centre, reach), Paint([=](Vec2 point) {
                          const Vec2 way = point - centre;
                          const float near = std::max(0.0f, 1 - std::hypot(way.x, way.y) / reach);
                          // The clamp flattens the sine into beams with soft edges. The factor 14
                          // must stay whole, or a seam would show where the angle jumps from pi to
                          // -pi.
                          const float beam =
                              std::clamp(0.5f + 1.4f * std::sin(14 * std::atan2(way.y, way.x)), 0.0f, 1.0f);
                          return faded(color, near * (0.45f * beam + 0.5f * near * near));
                      }));
}

}  // namespace look
