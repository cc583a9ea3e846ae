/*
 * Draws human figures from simple shapes, laid from back to front so that later parts cover the
 * ends of earlier ones. The two functions in look fit a grid into the board's box, by choosing an
 * origin and the pixels to a grid step, and hand both to a Person with a Face from faceOf. Its
 * draw() must keep its order of steps. bust goes on using the person's grid afterwards, to put a
 * sign on the chest.
 */
#include "engine/standins/Face.h"
#include "engine/standins/Looks.h"
#include "engine/standins/Palette.h"

#include <algorithm>
#include <utility>

namespace {

/// Draws a person on a grid whose x runs from the middle and whose y runs down: the head lies between 16 and
/// 70, the shoulders at 80, and the body goes on to the end of the picture.
class Person {
public:
    Person(Sketch& sketch, const Face& face, Vec2 origin, float unit)
        : sketch_(sketch), face_(face), origin_(origin), unit_(unit) {}

    void draw() {
        drawBehindHead();
        drawBody();
        drawFace();
        drawHair();
        drawGear();
    }

    // Turns grid units into pixels; ball, line and area all go through it. With unit 2 and origin
    // (100, 20), at(-9, 103) is (82, 226).
    Vec2 at(float x, float y) const { return origin_ + Vec2{x, y} * unit_; }
    Shape ball(float x, float y, float rx, float ry) const {
        return shape::ellipse(at(x, y), Vec2{rx, ry} * unit_);
    }
    // The grown shape in ink goes first, and the colour then covers all but a rim 1.3 units wide.
    void part(const Shape& shape, Color color) {
        sketch_.fill(shape.grown(1.3f * unit_), palette::ink);
        sketch_.fill(shape, color);
        sketch_.bevel(shape, 8 * unit_, 0.22f);
    }

private:
    static constexpr float sides[] = {-1, 1};

    Shape line(Vec2 from, Vec2 to, float width) const {
        return shape::line(at(from.x, from.y), at(to.x, to.y), width * unit_);
    }
    Shape area(std::vector<Vec2> corners) const {
        for (Vec2& corner : corners) corner = at(corner.x, corner.y);
        return shape::polygon(std::move(corners));
    }
    Shape above(float y) const { return area({{-50, -20}, {50, -20}, {50, y}, {-50, y}}); }

    void drawBehindHead() {
        // Hood and long hair reach down to 84 and 85, past the body's upper edge at 76, so they
        // must come before the body, which covers their lower ends.
        if (face_.gear == Gear::Hood)
            part(ball(0, 48, 30, 36) + area({{-14, 18}, {0, 5}, {14, 18}}), darker(face_.cloth, 0.2f));
        if (face_.cut == Cut::Long) part(ball(0, 53, 26, 32), darker(face_.hair, 0.15f));
    }

    void drawBody() {
        part(area({{-43, 150}, {-40, 110}, {-36, 86}, {-14, 76}, {14, 76}, {36, 86}, {40, 110}, {43, 150}})
                 .grown(3 * unit_),
             face_.cloth);
        for (const float side : sides) {
            sketch_.fill(line({side * 27, 104}, {side * 28, 150}, 1.2f), darker(face_.cloth, 0.45f));
            if (!face_.hasArmour) continue;
            part(ball(side * 35, 98, 12, 9), darker(palette::mist, 0.2f));
            part(ball(side * 32, 88, 14, 10), palette::mist);
        }
        // Over the body but before the face, so that the head hides the neck's upper end.
        part(line({0, 62}, {0, 76}, 15), darker(face_.skin, 0.12f));
        part(area({{-18, 76}, {0, 88}, {18, 76}, {22, 81}, {0, 97}, {-22, 81}}), palette::gold);
    }

    void drawFace() {
        part(ball(0, 45, 20, 24), face_.skin);
        // The first cut frees the face down to 53 in the middle (44 + 9), the second leaves a gap
        // for the mouth, which is drawn last.
        if (face_.beard == Beard::Long)
            part(ball(0, 68, 19, 24) - ball(0, 44, 24, 9) - ball(0, 57, 7, 3), face_.hair);
        if (face_.beard == Beard::Short) sketch_.fill(ball(0, 58, 17, 13) - ball(0, 49, 14, 12), face_.hair);
        for (const float side : sides) {
            sketch_.fill(ball(side * 8, 45, 3.4f, 2.8f), Color{250, 248, 240});
            sketch_.fill(ball(side * 8, 45.3f, 1.8f, 2.2f), Color{46, 40, 44});
            sketch_.fill(line({side * 4.5f, 39.5f}, {side * 12, 38.5f}, 1.8f), darker(face_.hair, 0.2f));
        }
        sketch_.fill(line({0, 47}, {1.5f, 52}, 1.3f), darker(face_.skin, 0.25f));
        sketch_.fill(line({-5, 57}, {0, 58.5f}, 1.5f) + line({0, 58.5f}, {5, 57}, 1.5f), Color{150, 70, 60});
    }

    void drawHair() {
        if (face_.cut == Cut::Bald) return;
        // Braids go from the bottom up, at 84, 76 and so on to 44, so each ball overlaps the one
        // below it.
        if (face_.cut == Cut::Braids)
            for (const float side : sides)
                for (float y = 84; y > 40; y -= 8) part(ball(side * 22, y, 4.5f, 5.5f), face_.hair);
        // The cap of hair starts at 16 and the cut-out at 31 (48 - 17), which sets the hairline.
        // For Parted the cut-out moves 8 to the right, so more hair stays on the left.
        part((ball(0, 42, 23, 26) & above(38)) - ball(face_.cut == Cut::Parted ? 8.0f : 0.0f, 48, 17, 17),
             face_.hair);
    }

    void drawGear() {
        switch (face_.gear) {
            case Gear::Horns:
                for (const float side : sides)
                    part(area({{side * 16, 22},
                               {side * 28, 18},
                               {side * 31, 4},
                               {side * 36, 22},
                               {side * 22, 33}}),
                         palette::parchment);
                // The helmet must follow the horns, since it covers their roots.
                [[fallthrough]];
            case Gear::Helm:
                part(ball(0, 42, 24, 27) & above(36), palette::mist);
                return part(line({0, 14}, {0, 35}, 5), palette::gold);
            case Gear::Hood:
                // Just the rim round the face; the back of the hood came from drawBehindHead.
                return part((ball(0, 44, 27, 31) & above(50)) - ball(0, 51, 20, 24), face_.cloth);
            case Gear::Hat:
                part(area({{-19, 28}, {-6, 8}, {10, -2}, {9, 10}, {19, 28}}), face_.cloth);
                return part(ball(0, 28, 34, 5), darker(face_.cloth, 0.2f));
            case Gear::Crown:
                part(area({{-18, 27}, {-21, 9}, {-10, 17}, {0, 5}, {10, 17}, {21, 9}, {18, 27}}),
                     palette::gold);
                return part(ball(0, 21, 2.5f, 2.5f), palette::red);
            case Gear::Circlet:
                part(line({-19, 31}, {0, 33}, 2) + line({0, 33}, {19, 31}, 2), palette::gold);
                return part(ball(0, 33, 2.5f, 3), face_.cloth);
            case Gear::None:
                return;
        }
    }

    Sketch& sketch_;
    const Face face_;
    const Vec2 origin_;
    const float unit_;
};

}  // namespace

namespace look {

/// Down to the chest, with room above the head.
void bust(Board& board) {
    const Rect box = board.box;
    // Grid y 128 falls on the box's lower edge, as top() is the edge with the greater y. A box of
    // 208 by 292 gives unit 2 and shows y from -18 to 128.
    const float unit = std::min(box.width / 104, box.height / 146);
    Person person(board.sketch, faceOf(board.wanted, board.wanted.who()),
                  {box.centre().x, box.top() - 128 * unit}, unit);
    person.draw();
    if (board.wanted.sign.empty()) return;
    person.part(person.ball(0, 112, 12, 12), palette::night);
    const Vec2 corner = person.at(-9, 103);
    board.drawSign({corner.x, corner.y, 18 * unit, 18 * unit}, palette::gold);
}

/// Head and shoulders before a ground, for squares and circles.
void portrait(Board& board) {
    const Rect box = board.box;
    const Face face = faceOf(board.wanted, board.wanted.who());
    board.sketch.fill(shape::box(box), Paint::radial({box.centre().x, box.height * 0.4f}, box.height * 0.7f,
                                                     mix(palette::steel, face.cloth, 0.25f), palette::night));
    const float nearness = board.wanted.has("close") ? 1.4f : 1;
    // Grid y 100 falls on the lower edge. A box of 100 by 200 gives unit 1, or 1.4 when close; in
    // a square the height is the limit and close changes nothing.
    const float unit = std::min(box.width * nearness, box.height) / 100;
    Person(board.sketch, face, {box.centre().x, box.top() - 100 * unit}, unit).draw();
}

}  // namespace look
