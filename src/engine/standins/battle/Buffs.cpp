/*
 * Paints the effects that lie on a figure or a team in battle: moving signs, a ring, a shell and a
 * falling element. Each function wraps the board in a Spell, which supplies the element's colours
 * and the time, and then lays its parts over one another from back to front. Movement comes from
 * `spell.time` or from ages that `ageOf` gives to numbered parts, so the functions keep nothing
 * between frames.
 */
#include "engine/standins/battle/Spell.h"

#include <cmath>

namespace look {

/// On one figure: the row's sign bobs, or three of it are `circling`. Without a sign the element rises.
void charm(Board& board) {
    Spell spell(board);
    constexpr int count = 3;
    if (board.hasSign() && !board.wanted.has("circling"))
        return spell.sign({0, 0.05f * Spell::around(spell.time).y}, 0.46f);
    for (int each = 0; each < count; ++each) {
        const float age = spell.ageOf(each, count);
        // While time runs from 0 to 1, every sign moves on by a third of the circle, to where the
        // next one started. As the signs are alike, the loop closes without a jump.
        if (board.hasSign())
            spell.sign(Spell::onGround((spell.time + float(each)) / count) * 0.24f, 0.27f);
        else
            spell.mote({0.2f * float(each - 1), 0.24f - 0.5f * age}, 0.13f * Spell::swell(age), {0, 1});
    }
}

/// A ring on the ground around a team, which carries the sign.
void halo(Board& board) {
    Spell spell(board);
    const Element& element = spell.element;
    const Vec2 radii{0.43f, 0.2f};
    spell.glow({}, radii * 1.2f, faded(element.bright, 0.4f));
    spell.ring({}, radii, 0.04f, faded(element.deep, 0.5f));
    spell.ring({}, radii, 0.014f, element.bright);
    spell.ring({}, radii * 0.84f, 0.006f, faded(element.core, 0.7f));
    // Quarters are exact in a float, so the loop runs four times and rounding cannot add a fifth
    // sign.
    for (float turns = 0; turns < 1; turns += 0.25f) spell.sign(Spell::around(turns) * radii, 0.095f);
}

/// A shell over a team, with the sign on its top.
void dome(Board& board) {
    Spell spell(board);
    const Element& element = spell.element;
    const Rect& box = board.box;
    const Vec2 foot{box.width / 2, box.height * 0.66f};
    // The upper half is cut one pixel below the foot line, so that it overlaps the flatter lower
    // ellipse and leaves no gap.
    const Shape above = shape::ellipse(foot, {box.width * 0.47f, box.height * 0.56f}) &
                        shape::box({0, 0, box.width, foot.y + 1});
    const Shape shell = above + shape::ellipse(foot, {box.width * 0.47f, box.height * 0.3f});
    board.sketch.fill(shell, Paint::radial(box.centre(), box.width * 0.5f, faded(element.bright, 0),
                                           faded(element.bright, 0.42f)));
    board.sketch.fill(shell.outline(box.width * 0.01f), faded(element.core, 0.75f));
    spell.glow({-0.22f, -0.16f}, {0.1f, 0.06f}, faded(element.core, 0.7f));
    if (board.wanted.poses > 1)
        for (int gust = 0; gust < 4; ++gust) {
            const float turns = (spell.time + float(gust)) / 4;
            // A quarter turn ahead on the circle is the direction in which the mote travels;
            // dividing by the length leaves the direction alone.
            const Vec2 way = Spell::onGround(turns + 0.25f);
            spell.mote(Spell::onGround(turns) * 0.4f + Vec2{0, 0.06f}, 0.03f, way * (1 / length(way)));
        }
    // The shell's top lies at 0.66 - 0.56 = 0.1 of the height, 0.4 above the middle; the division
    // turns that into a share of the width.
    spell.sign({0, -0.4f * box.height / box.width}, 0.12f);
}

/// A cloud over a team, from which the element falls.
void rain(Board& board) {
    Spell spell(board);
    constexpr int motes = 14;
    for (int mote = 0; mote < motes; ++mote) {
        // Multiples of 5 leave fourteen different remainders by 14 (0, 5, 10, 1, 6 and so on), so
        // neighbouring motes do not fall in a row.
        const float age = spell.ageOf(mote * 5, motes), fall = 0.3f + 0.25f * Spell::luck(mote, 0);
        spell.mote({0.62f * (float(mote) / motes - 0.48f), -0.27f + fall * age}, 0.026f * Spell::swell(age),
                   {0, 1});
    }
    const Color cloud = mix(spell.element.deep, {120, 126, 140}, 0.6f);
    // The cloud is painted after the motes and hides where they begin. Its second pass is smaller,
    // higher and lighter, like light from above.
    for (const float lit : {0.0f, 1.0f})
        for (int puff = -3; puff <= 3; ++puff)
            spell.glow({0.1f * float(puff), -0.33f - 0.03f * lit + 0.02f * float(puff % 2)},
                       Vec2{0.15f, 0.1f} * (1 - 0.25f * lit), lighter(cloud, 0.45f * lit));
}

}  // namespace look
