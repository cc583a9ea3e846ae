/*
 * Draws a three-sign text from a strip of ten digit cells and reads the window back to see which
 * cell stands where.
 */
#include "engine/nodes/DigitStrip.h"

#include "engine/TestEngine.h"
#include "engine/drawing/Texture.h"

#include <gtest/gtest.h>

TEST(DigitStrip, ShowsTheCellOfEachDigit) {
    TestEngine test;
    // Ten cells of 4 x 6, the digit's number as its red.
    Image image(40, 6);
    for (int y = 0; y < 6; ++y) {
        for (int x = 0; x < 40; ++x) {
            image.at(x, y)[0] = std::uint8_t(100 + x / 4);
            image.at(x, y)[3] = 255;
        }
    }
    const Picture strip{.texture = std::make_shared<Texture>(image), .part = {0, 0, 40, 6}, .size = {40, 6}};

    auto& number =
        test.scene().make<DigitStrip>(DigitStripOptions{.strip = strip, .cell = {4, 6}, .text = "4-2"});
    // The minus has no cell but still takes up 4 points: 3 x 4 = 12.
    EXPECT_EQ(number.size(), (Size{12, 6}));
    test.frame();
    const Image shown = test.window().read();
    // Rows count from the top, so this one crosses the digits halfway up from the bottom edge.
    const auto redAt = [&](int x) { return int(shown.at(x, shown.height - 3)[0]); };
    EXPECT_EQ(redAt(1), 104);
    EXPECT_EQ(redAt(5), 0);  // the strip has no such sign
    EXPECT_EQ(redAt(9), 102);
}
