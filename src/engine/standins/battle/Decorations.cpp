/*
 * Paints the things that stand or drift on a battlefield: fires and lamps on a stone post, a pond,
 * specks, smoke and a wall that rises. Most of it goes through a Spell, whose time and ages move
 * the parts, while the wall is modelled from blocks in a Clay and grows with the pose. Parts are
 * laid from back to front, and random-looking places depend on a part's number and not on the
 * time, so they hold still from frame to frame.
 */
#include "engine/standins/Palette.h"
#include "engine/standins/battle/Spell.h"
#include "engine/standins/figures/Clay.h"

#include <algorithm>

namespace {

constexpr Color stone{156, 152, 148};

/// A stone post that ends just below the middle of the picture.
void post(Spell& spell) {
    spell.glow({0, 0.3f}, {0.24f, 0.1f}, faded(palette::ink, 0.6f));
    spell.glow({0, 0.28f}, {0.48f, 0.21f}, faded(spell.element.bright, 0.3f));
    // The whole post is drawn dark and slightly thicker first, then in stone colour. Finishing the
    // dark pass before the light one gives the three strokes a common outline without lines where
    // they meet.
    for (const auto& [grow, color] : {std::pair{0.025f, darker(stone, 0.75f)}, {0.0f, darker(stone, 0.2f)}}) {
        spell.line({0, 0.12f}, {0, 0.27f}, 0.08f + grow, color);
        spell.line({-0.07f, 0.29f}, {0.07f, 0.29f}, 0.06f + grow, color);
        spell.line({-0.08f, 0.09f}, {0.08f, 0.09f}, 0.08f + grow, color);
    }
}

/// Its top and the two sides that the eye sees.
void block(Clay& clay, const Joint& joint, Vec3 low, Vec3 high, Color color) {
    const auto [x0, y0, z0] = low;
    const auto [x1, y1, z1] = high;
    // The remaining three faces are left out, so a joint has to be turned with its low x and high
    // y sides towards the eye.
    clay.plate(joint, {{x0, y0, z1}, {x1, y0, z1}, {x1, y1, z1}, {x0, y1, z1}}, lighter(color, 0.25f));
    clay.plate(joint, {{x0, y0, z0}, {x0, y1, z0}, {x0, y1, z1}, {x0, y0, z1}}, color);
    clay.plate(joint, {{x0, y1, z0}, {x1, y1, z0}, {x1, y1, z1}, {x0, y1, z1}}, darker(color, 0.2f));
}

}  // namespace

namespace look {

void brazier(Board& board) {
    Spell spell(board);
    post(spell);
    spell.glow({0, -0.05f}, {0.32f, 0.36f}, faded(spell.element.bright, 0.4f));
    // The middle tongue comes last because it is the tallest and stands in front of the other two.
    for (const int tongue : {-1, 1, 0}) {
        // The outer tongues circle twice while the middle one circles once. Whole factors bring
        // them all back to their start when the time begins again.
        const Vec2 flicker = Spell::around(spell.time * (tongue ? 2 : 1) + float(tongue) * 0.3f) * 0.035f;
        spell.flame({0.045f * float(tongue), 0}, tongue ? 0.05f : 0.07f,
                    Vec2{0.09f * float(tongue), tongue ? -0.17f : -0.29f} + flicker);
    }
    for (int spark = 0; spark < 3; ++spark) {
        const float age = spell.ageOf(spark, 3);
        spell.ball({0.07f * float(spark - 1), -0.15f - 0.3f * age}, 0.016f * (1 - age), spell.element.core);
    }
}

void lamp(Board& board) {
    Spell spell(board);
    post(spell);
    const float pulse = Spell::around(spell.time).y;
    spell.glow({0, -0.08f}, Vec2{1, 1} * (0.36f + 0.04f * pulse), faded(spell.element.bright, 0.6f));
    spell.flame({0, -0.05f + 0.012f * pulse}, 0.075f, {0, -0.17f + 0.012f * pulse});
}

/// With ripples, and `splashing` with a spring in its middle.
void pond(Board& board) {
    Spell spell(board);
    const Element& water = spell.element;
    const Rect& box = board.box;
    const auto bay = [&](Vec2 centre, float radius) {
        return shape::ellipse(box.centre() + centre * box.width, Vec2{radius, radius / 2} * box.width);
    };
    // Three overlapping ellipses make one uneven shore. The largest ripple, 0.32 wide, stays
    // inside the first of them with its 0.34.
    const Shape basin = bay({}, 0.34f) + bay({0.17f, 0.05f}, 0.24f) + bay({-0.2f, -0.05f}, 0.21f);
    board.sketch.fill(basin.grown(box.width * 0.04f), faded({96, 82, 60}, 0.75f), box.width * 0.06f);
    board.sketch.fill(basin, Paint::vertical(box.height * 0.25f, mix(water.deep, palette::slate, 0.5f),
                                             box.height * 0.8f, mix(water.bright, palette::steel, 0.4f)));
    for (int wave = 0; wave < 3; ++wave) {
        const float age = spell.ageOf(wave, 3);
        spell.ring({}, Vec2{0.32f, 0.16f} * age, 0.01f, faded(water.core, 0.7f * (1 - age)));
    }
    for (int jet = 0; jet < 8 && board.wanted.has("splashing"); ++jet) {
        const float age = spell.ageOf(jet * 3, 8);
        // The product age * (1 - age) is 0 at both ends and 0.25 halfway, so a drop leaves the
        // water, rises by 0.225 of the width and comes down again further out.
        spell.ball(Spell::onGround(float(jet) / 8) * 0.16f * age - Vec2{0, 0.9f * age * (1 - age)}, 0.014f,
                   water.core);
    }
}

/// Leaves, snow or sparks that drift upwards, or are `falling`.
void specks(Board& board) {
    Spell spell(board);
    constexpr int count = 12;
    const float way = board.wanted.has("falling") ? 1 : -1;
    for (int speck = 0; speck < count; ++speck) {
        const float age = spell.ageOf(speck, count);
        const Vec2 home = Vec2{Spell::luck(speck, 0) - 0.5f, Spell::luck(speck, 1) - 0.5f} * 0.75f;
        const Vec2 turn = Spell::around(age * 0.6f + Spell::luck(speck, 2));
        // The path is centred on `home`: a speck starts 0.07 to one side of it and ends 0.07 to
        // the other.
        spell.mote(home + Vec2{0.03f * turn.x, way * 0.14f * (age - 0.5f)}, 0.03f * Spell::swell(age), turn);
    }
}

void smoke(Board& board) {
    Spell spell(board);
    constexpr int puffs = 6;
    for (int puff = 0; puff < puffs; ++puff) {
        const float age = spell.ageOf(puff, puffs);
        spell.glow({(Spell::luck(puff, 0) - 0.5f) * 0.3f + 0.1f * age, 0.25f - 0.45f * age},
                   Vec2{0.16f, 0.13f} * (1 + 0.6f * age),
                   faded(spell.element.bright, 0.4f * Spell::swell(age)));
    }
}

/// Rises across the lane, and stands in the last frame.
void wall(Board& board) {
    constexpr int stones = 5, courses = 4;
    constexpr float length = 0.17f, course = 0.075f;
    const Rect& box = board.box;
    // The wall is complete before the last pose. With four poses `grown` is 0.375, 0.75, 1 and 1,
    // which lets the loop below build 2, 4, 5 and 5 rows.
    const float grown = std::min(1.0f, 1.5f * float(board.wanted.pose + 1) / float(board.wanted.poses));
    const Joint ground = Joint::standing({box.width / 2, box.height * 0.62f}, box.width, 42);
    Clay clay(box.width / 300);
    for (int row = 0; row <= int(grown * courses); ++row)
        for (int place = 0; place < stones; place += row == courses ? 2 : 1) {
            // Centres the five stones on the joint, from -0.425 to 0.425. The small amounts taken
            // off below leave joints between stones and courses.
            const float y = (float(place) - stones / 2.0f) * length, z = float(row) * course;
            block(clay, ground, {-0.06f, y + 0.004f, z}, {0.06f, y + length - 0.004f, z + course - 0.006f},
                  darker(stone, 0.2f * Spell::luck(row, place)));
        }
    // The stones are still held in the clay, so this shade lies beneath them once `drawOn` puts
    // them on the picture.
    Spell spell(board);
    for (const float along : {-1.0f, 0.0f, 1.0f})
        spell.glow({0.22f * along, 0.14f + 0.09f * along}, {0.24f, 0.12f}, faded(palette::ink, 0.45f));
    clay.drawOn(board.image, {0, 0, 0, 0});
}

}  // namespace look
