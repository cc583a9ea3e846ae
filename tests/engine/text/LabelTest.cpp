/*
 * Puts labels into a test scene and checks their measured size, where their letters land on the
 * screen, how they fit a box, and how they translate and count. Sizes are asked for without
 * drawing a frame. Where the letters stand is found by inkOf, which draws a frame, reads the
 * window back and boxes all pixels of one colour, so those tests give their text a pure red or
 * blue.
 */
#include "engine/text/Label.h"

#include <gtest/gtest.h>

#include "engine/TestEngine.h"

namespace {

class Labels : public testing::Test {
protected:
    Label& add(LabelOptions options, Vec2 at = {100, 100}) {
        Label& label = test.scene().make<Label>(std::move(options));
        label.align(anchor::leftBottom, at);
        return label;
    }

    /// The box around everything of this colour, in points of the screen; the frame has one pixel to a point.
    Rect inkOf(Color color) {
        test.frame();
        const Image shown = test.window().read();
        Rect ink;
        for (int y = 0; y < shown.height; ++y) {
            for (int x = 0; x < shown.width; ++x) {
                const std::uint8_t* pixel = shown.at(x, y);
                // Only the exact colour counts, so blended pixels at the edge of a letter fall
                // outside the box; this is one reason for the tolerances in the tests.
                if (Color{pixel[0], pixel[1], pixel[2]} != color) continue;
                // Rows of the image run downwards and the screen's points upwards, so the last row
                // becomes y = 0.
                ink = ink.unionWith({float(x), float(shown.height - 1 - y), 1, 1});
            }
        }
        return ink;
    }

    TestEngine test;
};

constexpr Color red{255, 0, 0}, blue{0, 0, 255};

}  // namespace

TEST_F(Labels, KnowTheirSizeAtOnce) {
    Label& label = add({.text = Finished{"Troops"}});
    const Size size = label.size();
    EXPECT_EQ(size, Label::measure({.text = Finished{"Troops"}}));
    label.setText(Finished{"Troops Troops"});
    EXPECT_GT(label.size().width, 2 * size.width);
    EXPECT_EQ(label.size().height, size.height);
    label.setText({});
    EXPECT_EQ(label.size(), Size{});

    // A width alone wraps and lets the height grow.
    const Size wrapped = Label::measure({.text = Finished{"Troops Troops"}, .box = {size.width + 5, 0}});
    // The box is five points wider than one word, so each word gets its own line. The size takes
    // the full width of the box, not that of the letters.
    EXPECT_EQ(wrapped, (Size{size.width + 5, 2 * size.height}));
}

TEST_F(Labels, StandWhereTheirBoxAndAlignmentSay) {
    // The box spans 100 to 300 across and 100 to 200 upwards. Text therefore starts near 102 and
    // 194 at the upper left, and later ends near 298 with its middle at 150.
    LabelOptions options{.text = Finished{"HHH"}, .size = 30, .color = red, .box = {200, 100}};
    Label& label = add(options);
    Rect ink = inkOf(red);
    EXPECT_NEAR(ink.x, 102, 2);
    EXPECT_NEAR(ink.top(), 194, 3);

    options.align = Align::Right;
    options.verticalAlign = VerticalAlign::Middle;
    label.setOptions(options);
    ink = inkOf(red);
    EXPECT_NEAR(ink.right(), 298, 2);
    EXPECT_NEAR(ink.centre().y, 150, 2);
}

TEST_F(Labels, GrowSmallerUntilTheirBoxHoldsThem) {
    const Size word = Label::measure({.text = Finished{"HHHHHH"}, .size = 30});
    const Size room{word.width * 0.8f, word.height};
    add({.text = Finished{"HHHHHH"}, .size = 30, .color = red, .box = room});
    const Rect ink = inkOf(red);
    EXPECT_GT(ink.width, room.width * 0.8f);
    EXPECT_LE(ink.width, room.width);
    EXPECT_LT(ink.height, room.height) << "it stays on one line";

    const auto heightIn = [](float width) {
        return Label::measure({.text = Finished{"HHHHHH"}, .size = 30, .box = {width, 0}}).height;
    };
    EXPECT_LT(heightIn(room.width), word.height) << "nor does a width alone break it";
    // Less than two of the six letters fit into 0.3 of the width, so the word is broken over
    // several lines at a readable size instead of shrinking to fit one.
    EXPECT_GT(heightIn(word.width * 0.3f), 3 * word.height) << "it could not be read so small";
    const LabelOptions typed{.text = Finished{std::string(30, 'H')}, .size = 20, .box = {320, 0}};
    // Exactly twice the height of one line shows that the thirty letters were broken without being
    // made smaller.
    EXPECT_EQ(Label::measure(typed).height, 2 * Label::measure({.text = Finished{"H"}, .size = 20}).height)
        << "no word of a language is so long";
}

TEST_F(Labels, AnOutlineSurroundsTheLettersWithoutMovingThem) {
    LabelOptions options{.text = Finished{"H"}, .size = 40, .color = red};
    Label& label = add(options);
    const Rect letter = inkOf(red);

    options.outline = blue;
    options.outlineWidth = 3;
    label.setOptions(options);
    EXPECT_EQ(inkOf(red), letter);
    const Rect outline = inkOf(blue);
    EXPECT_NEAR(outline.x, letter.x - 3, 1);
    EXPECT_NEAR(outline.top(), letter.top() + 3, 1);
}

TEST_F(Labels, ShowKeysInThePlayersLanguageAndNamesAsTheyAre) {
    test.engine.setTranslator([](const std::string& key) { return key == "word_ok" ? "OK" : key; });
    // A plain string is a key and goes through the translator, while Finished text passes it by.
    EXPECT_EQ(add({.text = "word_ok"}).text(), "OK");
    EXPECT_EQ(add({.text = Finished{"word_ok"}}).text(), "word_ok");
}

TEST_F(Labels, ShowThePartThatHangsIntoTheScreen) {
    // Eight lines are asked for in a box only 20 high, so the text reaches far out of its box and
    // must still be drawn where it is on the screen.
    add({.text = Finished{"H\nH\nH\nH\nH\nH\nH\nH"}, .size = 24, .color = red, .box = {200, 20}}, {100, 700});
    EXPECT_FALSE(inkOf(red).isEmpty());
}

TEST_F(Labels, CountToANumber) {
    Label& label = add({});
    // Counting begins at what is shown and takes time: half of 200 is reached after 0.1 seconds.
    // Below zero the text stops at 0, though getNum still gives the goal of -50.
    label.setNum(200);
    EXPECT_EQ(label.text(), "0");
    test.pass(0.1);
    EXPECT_EQ(label.text(), "100");
    label.setNum(300);
    EXPECT_EQ(label.text(), "200") << "a new goal starts where the last count would have ended";
    test.pass(0.3);
    EXPECT_EQ(label.text(), "300");
    label.setNum(-50);
    test.pass(0.3);
    EXPECT_EQ(label.text(), "0");
    EXPECT_EQ(label.getNum(), -50);
}
