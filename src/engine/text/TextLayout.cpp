/*
 * Turns runs of text and boxes into glyphs and cuts these into lines. The shaper goes through the
 * runs in order: it decodes the text, picks a font for each character, shapes stretches that share
 * a font and notes for each glyph whether a line may begin there. The line breaker then walks the
 * glyphs and these notes, two lists that must stay equally long, sets the pens and stacks the
 * lines downwards. Glyphs know their run by its index, so both steps need the same runs.
 */
#include "engine/text/TextLayout.h"

#include "engine/text/LineBreaks.h"
#include "engine/text/Typeface.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

enum class Place : std::uint8_t {
    Inside,  ///< of a letter that is built from several glyphs
    Letter,
    Break,  ///< a new line may begin here
    Blank,
    NewLine,
};

struct Character {
    char32_t code;
    std::uint32_t byte;
    const Typeface* face;
    Place place;
};

/// Reads one character and moves on. A byte that is no UTF-8 counts as an unknown character.
char32_t nextCharacter(std::string_view text, std::size_t& at) {
    // E2 82 AC has `more` 2: the code grows from 2 to 0x82 to 0x20AC.
    const auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    char32_t code = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        // Past the end stands 0, which continues nothing, so a character that is cut off does not
        // read beyond the text. Only its first byte is used up then, and reading goes on right
        // after that.
        const int next = at + i < text.size() ? static_cast<unsigned char>(text[at + i]) : 0;
        if ((next & 0xC0) != 0x80) return 0xFFFD;
        code = code << 6 | (next & 0x3F);
    }
    at += more;
    return more ? code : 0xFFFD;
}

// Characters that take no room where no font has them, and that stay with the font before them.
bool isIgnorable(char32_t c) {
    return c < 0x20 || (c >= 0x7F && c < 0xA0) || c == 0xAD || (c >= 0x200B && c <= 0x200F) ||
           (c >= 0x2028 && c <= 0x202E) || (c >= 0x2060 && c <= 0x206F) || (c >= 0xFE00 && c <= 0xFE0F) ||
           c == 0xFEFF;
}

struct Height {
    float above = 0;  ///< the base line
    float below = 0;
};

Height heightOf(const TextRun& run) {
    const bool hasFont = run.fonts && !run.fonts->empty();
    const float above = run.size * (hasFont ? run.fonts->front()->ascent() : 0.9f);
    const float below = run.size * (hasFont ? run.fonts->front()->descent() : 0.2f);
    if (!run.box.height) return {above, below};
    const float middle = (above - below) / 2;  // a label in the text thus shares its base line
    // With 18 above and 4 below, the middle lies 7 over the base line; a box 30 high then reaches
    // 22 above and 8 below.
    return {middle + run.box.height / 2, run.box.height / 2 - middle};
}

/// Turns runs into glyphs side by side, as if there were room for all of them.
class Shaper {
public:
    Shaper(std::vector<PlacedGlyph>& glyphs, std::vector<Place>& places) : glyphs_(glyphs), places_(places) {}

    void add(const TextRun& run, std::uint32_t number) {
        number_ = number;
        const bool isBox = run.box.width > 0 || run.box.height > 0;
        // Size 0 marks a box, which TextMesh does not draw.
        size_ = isBox ? 0 : run.size;
        if (!isBox) return addText(run);
        // For line breaks the box counts as one object character.
        addGlyph({.y = -heightOf(run).below, .advance = run.box.width}, placeOf(0xFFFC));
    }

private:
    void addText(const TextRun& run) {
        read(run);
        for (std::size_t from = 0, to = 0; from < characters_.size(); from = to) {
            const Character& first = characters_[from];
            to = from + 1;
            if (first.place == Place::NewLine) {
                addGlyph({.byte = first.byte}, Place::NewLine);
            } else if (!first.face) {
                // What no font has leaves a gap, unless it is invisible anyway.
                if (!isIgnorable(first.code))
                    addGlyph({.byte = first.byte, .advance = run.size * 0.6f}, first.place);
            } else {
                while (to < characters_.size() && characters_[to].face == first.face) ++to;
                shape(run, from, to);
            }
        }
    }

    void read(const TextRun& run) {
        characters_.clear();
        const Typeface* face = nullptr;
        for (std::size_t at = 0; at < run.text.size();) {
            const auto byte = std::uint32_t(at);
            const char32_t code = nextCharacter(run.text, at);
            const Place place = placeOf(code);
            face = place == Place::NewLine ? nullptr : faceFor(code, *run.fonts, face);
            characters_.push_back({code, byte, face, place});
        }
    }

    Place placeOf(char32_t code) {
        // Remembers the last character even across runs, so a break between two runs is judged
        // like any other. Must be called once for each character, in order.
        const char32_t before = std::exchange(before_, code);
        if (code == '\n') return Place::NewLine;
        if (isBlank(code)) return Place::Blank;
        return mayBreakBetween(before, code) ? Place::Break : Place::Letter;
    }

    static const Typeface* faceFor(char32_t code, const FontChain& fonts, const Typeface* before) {
        // A joiner or variation selector must be shaped together with the letter before it.
        if (isIgnorable(code)) return before;
        // Keeps a stretch whole instead of cutting it at a space that an earlier font has too.
        if (before && isBlank(code) && before->has(code)) return before;
        const auto found =
            std::find_if(fonts.begin(), fonts.end(), [=](auto* face) { return face->has(code); });
        return found == fonts.end() ? nullptr : *found;
    }

    void shape(const TextRun& run, std::size_t from, std::size_t to) {
        const std::uint32_t begin = characters_[from].byte;
        const std::size_t end = to < characters_.size() ? characters_[to].byte : run.text.size();
        shaped_.clear();
        // Passes the whole text, since neighbours outside the stretch can change a letter's shape.
        // `glyph.byte` thus counts from the start of the run.
        characters_[from].face->shape(run.text, begin, end - begin, shaped_);

        std::uint32_t letter = ~0u;
        for (const ShapedGlyph& glyph : shaped_) {
            while (from + 1 < to && characters_[from].byte < glyph.byte) ++from;
            // Glyphs of one letter share a byte, and only the first keeps the place, so no line
            // begins inside it. Characters merged into a ligature have no glyph of their own, and
            // their breaks are lost with them.
            const Place place = glyph.byte == letter ? Place::Inside : characters_[from].place;
            letter = glyph.byte;
            addGlyph({.face = characters_[from].face,
                      .glyph = glyph.glyph,
                      .byte = glyph.byte,
                      .x = glyph.x * run.size,
                      .y = glyph.y * run.size,
                      .advance = glyph.advance * run.size},
                     place);
        }
    }

    void addGlyph(PlacedGlyph glyph, Place place) {
        glyph.run = number_;
        glyph.size = size_;
        glyphs_.push_back(glyph);
        places_.push_back(place);
    }

    std::vector<PlacedGlyph>& glyphs_;
    std::vector<Place>& places_;
    std::vector<Character> characters_;
    std::vector<ShapedGlyph> shaped_;
    std::uint32_t number_ = 0;
    float size_ = 0;
    char32_t before_ = '\n';
};

class LineBreaker {
public:
    LineBreaker(TextLayout& layout, const std::vector<Place>& places, std::span<const TextRun> runs,
                float width)
        : layout_(layout), places_(places), runs_(runs), width_(width) {}

    void breakAll() {
        for (std::size_t first = 0, end = 0; first < places_.size(); first = end) {
            end = endOfLine(first);
            add(first, end);
        }
        // Allows the same 0.01 as `endOfLine`: 100.005 becomes 100, not 101.
        layout_.size = {std::ceil(widest_ - 0.01f), top_};
    }

private:
    // Returns the index after the line's last glyph. It goes back to the last break, or else cuts
    // before the letter that is too wide. A line takes at least one whole letter, or `breakAll`
    // would never end. With width 50 and glyphs 10 wide, "aaa bbb" overflows at the second b and,
    // if a break is allowed at the first, ends at index 4.
    std::size_t endOfLine(std::size_t first) {
        std::size_t good = first;
        std::size_t letter = first;
        float x = 0;
        for (std::size_t i = first; i < places_.size(); ++i) {
            if (places_[i] == Place::NewLine) return i + 1;
            if (places_[i] == Place::Break) good = i;
            if (places_[i] != Place::Inside) letter = i;
            x += layout_.glyphs[i].advance;
            // Blanks may hang over the end without starting a new line.
            const bool full = width_ > 0 && x > width_ + 0.01f && places_[i] != Place::Blank;
            if (!full || letter == first) continue;
            if (good > first) return good;
            layout_.splitsWords = true;
            return letter;
        }
        return places_.size();
    }

    void add(std::size_t first, std::size_t end) {
        // Measured before the end is trimmed: an empty line has its height from its "\n".
        const Height height = heightOfLine(first, end);
        TextLine line{.first = first, .top = top_, .height = std::ceil(height.above + height.below)};
        // Spare height from rounding up is split between both sides: 18 above and 4.4 below give a
        // height of 23 and a base line at 18.
        line.baseLine = top_ + std::round((line.height + height.above - height.below) / 2);

        // Blanks at a break are left out; those before "\n" or at the end of the text stay and
        // count in the width.
        const bool endsItself = places_[end - 1] == Place::NewLine || end == places_.size();
        if (places_[end - 1] == Place::NewLine) --end;
        while (!endsItself && end > first && places_[end - 1] == Place::Blank) --end;
        line.count = end - first;

        for (std::size_t i = first; i < end; ++i) {
            // Until here x is only the offset from shaping, so a glyph may pass through here just
            // once.
            layout_.glyphs[i].x += line.width;
            line.width += layout_.glyphs[i].advance;
        }
        // Only blanks reach beyond the width, or a letter that is wider.
        if (width_ > 0 && line.count > 1) line.width = std::min(line.width, width_);
        widest_ = std::max(widest_, line.width);
        top_ += line.height;
        layout_.lines.push_back(line);
    }

    Height heightOfLine(std::size_t first, std::size_t end) const {
        Height highest;
        for (std::size_t i = first; i < end; ++i) {
            const std::uint32_t run = layout_.glyphs[i].run;
            if (i > first && run == layout_.glyphs[i - 1].run) continue;
            const Height height = heightOf(runs_[run]);
            highest = {std::max(highest.above, height.above), std::max(highest.below, height.below)};
        }
        return highest;
    }

    TextLayout& layout_;
    const std::vector<Place>& places_;
    std::span<const TextRun> runs_;
    const float width_;
    float widest_ = 0;
    float top_ = 0;
};

}  // namespace

TextLayout layOut(std::span<const TextRun> runs, float width, LineEnds ends) {
    TextLayout layout;
    std::vector<Place> places;
    Shaper shaper(layout.glyphs, places);
    for (std::size_t i = 0; i < runs.size(); ++i) shaper.add(runs[i], std::uint32_t(i));
    // Blanks and "\n" become breaks too: "\n" no longer ends a line, blanks are not dropped at its
    // end, and `splitsWords` stays false.
    if (ends == LineEnds::AfterAnyLetter)
        std::replace_if(
            places.begin(), places.end(), [](Place place) { return place != Place::Inside; }, Place::Break);
    LineBreaker(layout, places, runs, width).breakAll();
    return layout;
}
