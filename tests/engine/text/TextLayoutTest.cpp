/*
 * Lays out text at size 20 and checks where lines break, that glyphs are found for many scripts,
 * and how boxes and missing fonts behave. The layout keeps all glyphs in one list, and a line is a
 * range in it. The helper linesOf() turns each range back into the piece of text it came from, so
 * breaks can be compared as strings.
 */
#include "engine/text/TextLayout.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "engine/Resources.h"
#include "engine/text/Fonts.h"

namespace {

class Layouts : public testing::Test {
protected:
    std::vector<std::string> linesOf(const std::string& text, float width) {
        const auto layout = fonts.layOut(text, "", 20, width);
        std::vector<std::string> lines;
        for (const TextLine& line : layout->lines) {
            // A letter wider than the line still has to stand somewhere, so one of up to 20 points
            // is allowed even when the width is 1.
            EXPECT_LE(line.width, std::max(width, 20.0f)) << text;
            const std::size_t next = line.first + line.count;
            const std::size_t begin = line.count ? layout->glyphs[line.first].byte : 0;
            // A line ends at the byte where the glyph after it begins, or at the end of the text
            // if there is none.
            const std::size_t end = next < layout->glyphs.size() ? layout->glyphs[next].byte : text.size();
            lines.push_back(line.count ? text.substr(begin, end - begin) : "");
        }
        return lines;
    }

    Resources resources{{"assets"}};
    Fonts fonts{resources};
};

}  // namespace

TEST_F(Layouts, LinesBreakWhereTheLanguageAllowsIt) {
    using Lines = std::vector<std::string>;
    // An ideograph at size 20 is 20 wide, so three fill a line of 60. In the comma's case the
    // third one moves down too, since the comma may not begin a line. In the same way the closing
    // bracket pulls the ideograph before it down, which leaves only two on the first line.
    const struct {
        std::string text;
        float width;
        Lines lines;
    } cases[] = {
        {"gate  wall", 60, {"gate", "wall"}},           // blanks take no room at the end of a line
        {"a\n\nb\n", 60, {"a", "", "b"}},               //
        {"wwwwwww i", 50, {"www", "www", "w i"}},       // wider than a line
        {"城市城市", 60, {"城市城", "市"}},             // ideographs are as wide as they are high
        {"城市城，市", 60, {"城市", "城，市"}},         // no line begins with a comma
        {"【城市】ab", 60, {"【城", "市】", "ab"}},     // nor ends with an opening bracket
        {"성벽을 재건", 70, {"성벽을", "재건"}},        //
        {"ที่ที่ที่", 30, {"ที่ที่", "ที่"}},                       // marks stay with their letter
        {"e\u0301e\u0301", 1, {"e\u0301", "e\u0301"}},  //
        {"a\xff\xe5", 1, {"a", "\xff", "\xe5"}},        // no UTF-8
    };
    for (const auto& [text, width, lines] : cases) EXPECT_EQ(linesOf(text, width), lines) << text;
}

TEST_F(Layouts, EveryLanguageOfThePacksHasItsLetters) {
    const std::string texts[] = {
        "Щастие, ёлка, Ґ", "Příliš žluťoučký kůň", "Größe, Öl, Übung", "¿Señor? ¡Sí!",   "Œuvre, à côté, ç",
        "Őrült tűz",       "Zażółć gęślą jaźń",    "Țară, știință",    "Hãy huấn luyện", "ภาษาไทย ๑๒๓",
        "한국어 훈련",     "简体中文，弓箭手【】", "繁體中文：敵人"};
    for (const std::string& text : texts) {
        const auto layout = fonts.layOut(text, "", 20);
        EXPECT_TRUE(std::all_of(layout->glyphs.begin(), layout->glyphs.end(), [](const PlacedGlyph& glyph) {
            // Glyph 0 is the one a font shows for a character it lacks, so it counts as missing
            // just like an absent face.
            return glyph.face && glyph.glyph;
        })) << text;
    }
}

TEST_F(Layouts, ABoxStandsInTheFlowLikeALetter) {
    const FontChain& chain = fonts.chain("");
    // The run in the middle has no text but a box of 30 by 50. It takes glyph 4, after the four
    // letters of gate, and its height raises the first line only. In a width of 75 the word wall
    // no longer fits behind it.
    const TextRun runs[] = {{"gate", &chain, 20}, {"", &chain, 20, {30, 50}}, {"wall", &chain, 20}};
    const TextLayout layout = layOut(runs, 75);
    ASSERT_EQ(layout.lines.size(), 2u);
    EXPECT_EQ(layout.glyphs[4].size, 0);  // nothing is drawn for it
    EXPECT_GE(layout.lines[0].height, 50);
    EXPECT_LT(layout.lines[1].height, 30);
    EXPECT_EQ(layout.glyphs[layout.lines[1].first].run, 2u);
}

TEST_F(Layouts, AMissingFontLeavesEmptyBoxes) {
    const Resources nothing{{}};
    Fonts none{nothing};
    const auto layout = none.layOut("wall", "", 20);
    // Without a single font, each letter still gets a glyph that takes up room, so the text keeps
    // a size.
    EXPECT_EQ(layout->glyphs.size(), 4u);
    EXPECT_GT(layout->size.width, 20);
    EXPECT_GT(layout->size.height, 15);
}
