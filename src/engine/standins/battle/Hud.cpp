// What moves on the battle screen's buttons and bars.

#include "engine/standins/Palette.h"
#include "engine/standins/battle/Spell.h"

#include <algorithm>
#include <cmath>

namespace look {

/// A glowing frame with sparks that run round it. Its inside stays clear for a portrait or a button.
void radiance(Board& board) {
    const bool isFaint = board.wanted.has("faint");
    const float half = isFaint ? 0.45f : 0.34f, breadth = isFaint ? 0.3f : 1;
    const int sparks = isFaint ? 0 : 4;
    Spell spell(board);
    const float unit = std::min(board.box.width, board.box.height) * breadth,
                pulse = Spell::around(spell.time).y;
    const float margin = (0.5f - half) * std::min(board.box.width, board.box.height);
    const Vec2 reach{0.5f - margin / board.box.width, 0.5f - margin / board.box.height};
    const Shape frame = shape::box(inset(board.box, margin), 0.05f * unit);
    board.sketch.fill(frame.grown((0.06f + 0.015f * pulse) * unit) - frame.grown(-0.02f * unit),
                      spell.element.bright, 0.09f * unit);
    board.sketch.fill(frame.outline(0.025f * unit), spell.element.core);
    for (int spark = 0; spark < sparks; ++spark) {
        const Vec2 way = Spell::around((spell.time + float(spark)) / float(sparks));
        const float toFrame = 1 / std::max(std::abs(way.x), std::abs(way.y));
        const Vec2 place{way.x * reach.x * toFrame, way.y * reach.y * toFrame};
        spell.glow(place, {0.12f, 0.12f}, spell.element.bright);
        spell.star(place, 0.1f, spell.element.core);
    }
}

/// The sign, many times: it springs up from the middle and comes to lie around it.
void spill(Board& board) {
    constexpr int pieces = 9;
    Spell spell(board);
    for (int piece = 0; piece < pieces; ++piece) {
        const float age = std::min(1.0f, spell.time * (1.2f + 0.6f * Spell::luck(piece, 0)));
        const Vec2 rest = Spell::onGround(float(piece) / pieces) * (0.08f + 0.22f * Spell::luck(piece, 1));
        spell.sign(rest * age - Vec2{0, 1.4f * age * (1 - age)}, 0.2f);
    }
}

/// Three dots that come one after the other, in four frames.
void dots(Board& board) {
    Spell spell(board);
    for (int dot = 0; dot < board.wanted.pose; ++dot) {
        const Vec2 place{0.32f * float(dot - 1), 0};
        spell.ball(place, 0.12f, palette::ink);
        spell.ball(place, 0.085f, spell.element.bright);
    }
}

}  // namespace look
