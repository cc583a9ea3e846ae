#pragma once

#include "engine/Geometry.h"

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

class Typeface;

/// The font files behind one font name: who lacks a character passes it on to the next.
using FontChain = std::vector<const Typeface*>;

/// A stretch of text in one font and size, or a box that stands in the flow like a letter.
struct TextRun {
    std::string_view text;
    const FontChain* fonts = nullptr;
    float size = 20;
    Size box;  ///< when set, there is no text
};

struct PlacedGlyph {
    const Typeface* face = nullptr;  ///< nothing for a box, and where no font has the character
    std::uint32_t glyph = 0;
    std::uint32_t run = 0;
    std::uint32_t byte = 0;  ///< where its character begins in the text of the run
    float size = 0;          ///< 0 for a box
    float x = 0;             ///< of the pen, from the left end of the line
    float y = 0;             ///< above the base line; of a box its lower edge
    float advance = 0;
};

struct TextLine {
    std::size_t first = 0;  ///< of its glyphs
    std::size_t count = 0;
    float width = 0;
    float top = 0;  ///< from the top of the text down to the line
    float height = 0;
    float baseLine = 0;  ///< from the top of the text down to it
};

/// A text broken into lines, each beginning at 0. Lengths are points.
struct TextLayout {
    std::vector<PlacedGlyph> glyphs;
    std::vector<TextLine> lines;
    Size size;                 ///< whole points
    bool splitsWords = false;  ///< one is wider than a whole line
};

enum class LineEnds {
    BetweenWords,  ///< or inside one that is wider than a whole line
    AfterAnyLetter,
};

/// Breaks lines where they would grow beyond the width. "\n" ends one, unless any letter does.
TextLayout layOut(std::span<const TextRun> runs, float width = 0, LineEnds ends = LineEnds::BetweenWords);
