/*
 * Draws the moving pictures of a battle: a flying shot, a hit, a skill landing on a team, a circle
 * under the feet and power being gathered. Each function in `look` makes one Spell from its board,
 * which settles the element, its colours and the moment, and then lays shapes over one another, so
 * the order of the calls is the order of the layers. Nothing is kept from frame to frame: places
 * and sizes follow from `spell.time` and from `Spell::luck`, which gives a particle the same
 * number in each frame.
 */
#include "engine/standins/Palette.h"
#include "engine/standins/battle/Spell.h"

#include <algorithm>
#include <cmath>

namespace {

/// An arrow of twice this length.
void feathered(Spell& spell, float half, float thick) {
    // The shaft is drawn twice, first dark and double as thick, which leaves an outline around the
    // light one. It stops at 0.7 of the half length, under the head, which starts at 0.62.
    spell.line({-half, 0}, {half * 0.7f, 0}, thick * 2, faded(palette::ink, 0.7f));
    spell.line({-half, 0}, {half * 0.7f, 0}, thick, palette::parchment);
    spell.drop({half * 0.62f, 0}, thick * 1.9f, {half * 1.06f, 0}, palette::slate);
    spell.drop({half * 0.62f, 0}, thick * 1.3f, {half, 0}, spell.element.core);
    for (const float side : {-1.8f, 1.8f})
        spell.area(
            {{-half * 0.55f, 0}, {-half * 0.8f, side * thick}, {-half, side * thick}, {-half * 0.85f, 0}},
            {});
}

/// A blade's sweep through the middle, drawn up to its age.
void slash(Spell& spell, Vec2 centre, float turns, float reach, float age) {
    // The width is 0 for an age outside 0 to 1, so a sweep that has not begun or is over ends at
    // the next line.
    const float width = reach * 0.2f * Spell::swell(age);
    if (width <= 0) return;
    const Vec2 way = Spell::around(turns), aside = Spell::around(turns - 0.25f);
    for (const auto& [share, color] :
         {std::pair{1.0f, faded(spell.element.deep, 0.8f)}, {0.55f, spell.element.core}}) {
        std::vector<Vec2> corners;
        // One walk round the outline: -5 to -1 follow the outer edge, 0 to 4 lead back along the
        // inner one. `along` runs 1, 0.6, 0.2, -0.2, -0.6, -1, -0.6, -0.2, 0.2, 0.6, and as `bow`
        // is 0 at 1 and -1, both edges meet there in points.
        for (int corner = -5; corner < 5; ++corner) {
            const float along = (float(std::abs(corner)) / 2.5f - 1), bow = 1 - along * along;
            const float out = reach * 0.25f + (corner < 0 ? width : -width) * share / 2;
            // The sweep begins at half its length and has all of it from an age of 0.25.
            corners.push_back(centre + way * (along * reach * std::min(1.0f, 0.5f + 2 * age)) +
                              aside * (bow * out));
        }
        spell.area(std::move(corners), color);
    }
}

// A wedge that stands on the ground. `width` is half its breadth, and the front corner lies lower
// in the picture, so the bright face and the ridge seem nearer than the dark body.
void spike(Spell& spell, Vec2 foot, float width, Vec2 point) {
    const Element& element = spell.element;
    const Vec2 left = foot - Vec2{width, 0}, right = foot + Vec2{width, 0}, front = foot + Vec2{0, width / 2};
    spell.area({left, point, right, front}, element.deep);
    spell.area({left, point, front}, element.bright);
    spell.line(front, point, width * 0.14f, element.core);
}

/// What the element raises from, or sends down on, one spot of the ground.
void column(Spell& spell, Vec2 foot, int number, float age) {
    const Element& element = spell.element;
    const float size = Spell::swell(age) * (0.75f + 0.35f * Spell::luck(number, 1));
    // This also leaves out columns whose turn has not come or is over, for which `swell` gives 0.
    if (size <= 0.05f) return;
    // Tops lean away from the middle: a foot at x 0.29 has its top at 0.3625.
    const Vec2 top = foot + Vec2{foot.x * 0.25f, -0.36f * size};
    switch (element.kind) {
        case Element::Fire:
        case Element::Water: {
            // `number` shifts the wave, so that neighbours do not sway in step. The two small
            // flames lean against the big one.
            const Vec2 sway{0.03f * std::sin(age * 14 + float(number)), 0};
            for (const float side : {-0.045f, 0.045f})
                spell.flame(foot + Vec2{side * size, 0}, 0.035f * size,
                            foot + Vec2{side * 2, -0.19f * size} - sway);
            return spell.flame(foot, 0.062f * size, top + sway);
        }
        case Element::Ice:
        case Element::Soil:
        case Element::Leaf: {
            const float width = (element.kind == Element::Soil  ? 0.07f
                                 : element.kind == Element::Ice ? 0.045f
                                                                : 0.028f);
            for (const float side : {-0.04f, 0.04f})
                spike(spell, foot + Vec2{side, 0}, width * 0.6f * size,
                      foot + Vec2{side * 2.4f, -0.15f * size});
            return spike(spell, foot, width * size, foot + (top - foot) * 0.8f);
        }
        case Element::Thunder:
            if (age > 0.6f) return;
            spell.glow(foot, {0.14f, 0.08f}, element.bright);
            // The seed changes with each 0.05 of age, which gives the bolt new bends while it
            // stands. Its upper end is nearer to the middle, so the strokes spread downwards.
            return spell.bolt({foot.x * 0.6f, -0.47f}, foot, 0.013f * size, number + int(age * 20));
        case Element::Holy:
            spell.glow(foot - Vec2{0, 0.17f}, {0.085f * size, 0.27f}, faded(element.bright, 0.9f));
            spell.drop(foot, 0.02f * size, {foot.x, -0.49f}, element.core);
            return spell.ring(foot, Vec2{0.1f, 0.05f} * age, 0.014f * size, element.core);
        case Element::Poison:
        case Element::Dark:
            spell.glow(foot - Vec2{0, 0.05f + 0.1f * age}, Vec2{0.17f, 0.16f} * size, element.deep);
            spell.glow(foot - Vec2{0, 0.07f + 0.12f * age}, Vec2{0.12f, 0.11f} * size,
                       faded(element.bright, 0.8f));
            return spell.mote(foot - Vec2{0, 0.3f * age}, 0.04f * size, {0, -1});
        case Element::Steel:
        case Element::Blood:
            // Odd and even numbers cut at 36 and 144 degrees, so that neighbouring cuts cross. At
            // 1.4 times the pace a cut is over at an age of about 0.71.
            return slash(spell, foot * 0.7f - Vec2{0, 0.1f}, number % 2 ? 0.1f : 0.4f, 0.24f, age * 1.4f);
    }
}

/// Particles fly apart and shrink.
void scatterMotes(Spell& spell, int count, Vec2 reach, float size) {
    for (int mote = 0; mote < count; ++mote) {
        // Each mote keeps to its own slice of the circle: luck moves it by 0.7 of a slice at the
        // most, so no two fly the same way.
        const Vec2 way = Spell::around((float(mote) + Spell::luck(mote, 0) * 0.7f) / float(count));
        // The root makes them start fast and slow down: a quarter of the time covers half the way.
        const float far = std::sqrt(spell.time) * (0.65f + 0.35f * Spell::luck(mote, 2));
        spell.mote(way * reach * far, size * std::sqrt(1 - spell.time), way);
    }
}

}  // namespace

namespace look {

/// Flies to the right. An archer's is an arrow, and with `bare` it has no trail.
void missile(Board& board) {
    Spell spell(board);
    const Element& element = spell.element;
    if (board.wanted.has("bare")) return feathered(spell, 0.46f, 0.04f);
    if (board.wanted.has("orb")) {
        spell.glow({0.1f, 0}, {0.4f, 0.36f}, element.deep);
        return spell.flame({0.18f, 0}, 0.22f, {-0.5f, 0});
    }
    const bool isArrow = board.wanted.hasAny({"longbow", "crossbow"});
    spell.glow({0.05f, 0}, {0.42f, isArrow ? 0.1f : 0.22f}, faded(element.bright, 0.7f));
    if (!isArrow) spell.drop({0.16f, 0}, 0.09f, {-0.48f, 0}, faded(element.bright, 0.6f));
    constexpr int motes = 5;
    for (int mote = 0; mote < motes; ++mote) {
        const float age = spell.ageOf(mote, motes);
        // With age a mote falls back from x 0.08 towards -0.4 and strays further from the axis.
        // The 1.1 keeps its size above 0 to the end, from 0.066 down to 0.006.
        spell.mote({0.08f - 0.48f * age, (Spell::luck(mote, 0) - 0.5f) * 0.3f * age}, 0.06f * (1.1f - age),
                   {1, 0});
    }
    if (isArrow) return feathered(spell, 0.32f, 0.022f);
    spell.mote({0.2f, 0}, 0.16f, {1, 0});
}

/// A hit on one figure. The `general` one comes with every blow, and is small.
void burst(Board& board) {
    Spell spell(board);
    // The flash is gone from a time of about 0.59 on; the star then has no radius, and its drops
    // are left out as too thin.
    const float size = board.wanted.has("general") ? 0.5f : 1, flash = std::max(0.0f, 1 - 1.7f * spell.time);
    spell.glow({}, Vec2{0.42f, 0.42f} * size, faded(spell.element.bright, 0.8f * (1 - spell.time)));
    scatterMotes(spell, 7, Vec2{0.38f, 0.38f} * size, 0.1f * size);
    spell.star({}, 0.46f * size * flash, spell.element.core);
}

/// A skill lands on a team, whose ground lies just below the middle of the drawing.
void strike(Board& board) {
    constexpr Vec2 ground{0, 0.1f};
    // The Spell needs the ground as well, to move this very place under the team's feet when the
    // picture has a margin.
    Spell spell(board, ground);
    const Element& element = spell.element;
    spell.glow(ground, {0.48f, 0.27f}, faded(element.deep, 0.6f * Spell::swell(spell.time)));
    spell.ring(ground, Vec2{0.46f, 0.23f} * std::sqrt(spell.time), 0.03f * (1 - spell.time), element.bright);
    // From the back to the front.
    constexpr Vec2 spots[] = {{-0.1f, -0.04f}, {0.16f, -0.01f}, {-0.28f, 0.07f}, {0.01f, 0.1f},
                              {0.29f, 0.12f},  {-0.15f, 0.2f},  {0.13f, 0.23f}};
    // `spot * 3 % 7` gives 0, 3, 6, 2, 5, 1, 4, so each delay comes once and the columns do not
    // rise in a row. The last starts 0.3 late and reaches (1 - 0.3 + 0.03) / 0.74, about 0.99, as
    // the time ends. The 7 is the number of spots and must change with it.
    for (int spot = 0; spot < int(std::size(spots)); ++spot)
        column(spell, spots[spot], spot, (spell.time - float(spot * 3 % 7) * 0.05f + 0.03f) / 0.74f);
    scatterMotes(spell, 10, {0.44f, 0.36f}, 0.035f);
}

/// What lies under the feet: cracks for the elements of brute force, else a magic circle.
void circle(Board& board) {
    Spell spell(board);
    const Element& element = spell.element;
    const float strength = Spell::swell(spell.time),
                radius = 0.45f * std::min(1.0f, 0.55f + 1.8f * spell.time);
    const Vec2 radii{radius, radius / 2};
    spell.glow({}, radii * 1.1f, faded(element.deep, 0.75f * strength));
    constexpr int rays = 8;
    const bool cracks = element.kind == Element::Soil || element.kind == Element::Steel;
    for (int ray = 0; ray < rays; ++ray) {
        // The corners turn by half a step, a sixteenth of a turn, over the whole animation.
        // Numbers from 8 on come round to the first corners again, so `ray + 2` needs no wrapping.
        const auto corner = [&](float at) {
            return Spell::onGround((at + spell.time * 0.5f) / rays) * radius;
        };
        const Vec2 end = Spell::onGround(float(ray) / rays + 0.04f) * radius;
        // A crack has its kink halfway out, as its end lies 0.04 of a turn further round. No time
        // enters the angles, so cracks stay where they are while the motes turn.
        const Vec2 bend = Spell::onGround(float(ray) / rays) * radius * 0.5f;
        if (cracks) {
            spell.line({}, bend, 0.02f, faded({50, 34, 24}, strength));
            // The radius is half the line's width, so the crack goes on without a step and runs
            // out in a point.
            spell.drop(bend, 0.01f, end, faded({50, 34, 24}, strength));
        } else {
            // Joining each corner to the next but one makes two squares, 0-2-4-6 and 1-3-5-7, laid
            // across each other.
            spell.line(corner(float(ray)) * 0.8f, corner(float(ray + 2)) * 0.8f, 0.008f,
                       faded(element.core, strength));
        }
        spell.mote(corner(float(ray) + 0.5f) * 0.9f, 0.028f * strength, {0, -1});
    }
    spell.ring({}, radii, 0.018f, faded(element.bright, strength));
    if (!cracks) spell.ring({}, radii * 0.8f, 0.008f, faded(element.core, strength));
}

/// Power is drawn together before a skill, or `endless` into a portal.
void gather(Board& board) {
    Spell spell(board);
    // An endless one neither rises nor sinks, so that its last frame can lead on to its first.
    const float strength = board.wanted.has("endless") ? 1 : Spell::swell(spell.time);
    // A `faint` one lies over its caster, once for each target.
    spell.glow({}, Vec2{0.4f, 0.24f} * strength,
               faded(spell.element.bright, board.wanted.has("faint") ? 0.15f : 0.9f));
    for (int wave = 0; wave < 2; ++wave) {
        const float age = spell.ageOf(wave, 2);
        // A ring starts wide and without thickness and grows thicker as it closes in, so a new one
        // appears without a jump.
        spell.ring({}, Vec2{0.46f, 0.23f} * (1 - age), 0.025f * age * strength, spell.element.core);
    }
    constexpr int motes = 12;
    for (int mote = 0; mote < motes; ++mote) {
        // 5 and 12 have no common divisor, so the twelve ages all differ, and neighbours are 5/12
        // of a round apart instead of following each other in a spiral.
        const float age = spell.ageOf(mote * 5, motes);
        const Vec2 way = Spell::around(float(mote) / motes);
        // `swell` takes the size to 0 at both ends of the age, which hides the leap from the
        // middle back to the rim.
        spell.mote(way * Vec2{0.42f, 0.3f} * (1 - age), 0.04f * strength * Spell::swell(age), way * -1);
    }
}

}  // namespace look
