/*
 * Opens font files and writes text into an image in memory, with no window involved. The written
 * text is judged by the box around all pixels that are not clear.
 */
#include "engine/text/Typeface.h"

#include "engine/drawing/Image.h"
#include "engine/text/FontFiles.h"
#include "engine/text/TextImage.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

/// The smallest box around all that is not clear.
Rect inkOf(const Image& image) {
    // The edges start out the wrong way round, so the first pixel found sets all four. The image
    // needs at least one such pixel for the box to make sense.
    int left = image.width, right = 0, top = image.height, bottom = 0;
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            if (image.at(x, y)[3] == 0) continue;
            // Right and bottom lie one past the last pixel, so that their differences are whole
            // widths and heights.
            left = std::min(left, x), right = std::max(right, x + 1);
            top = std::min(top, y), bottom = std::max(bottom, y + 1);
        }
    }
    return {float(left), float(top), float(right - left), float(bottom - top)};
}

}  // namespace

TEST(Typeface, AFileThatIsNoFontIsRefused) {
    EXPECT_EQ(Typeface::open(packagedFont("missing.ttf")), nullptr);
    EXPECT_EQ(Typeface::open("assets/fonts/fonts.json"), nullptr);
    EXPECT_NE(Typeface::open(packagedFont("wqy-microhei.ttc")), nullptr);
}

TEST(TextImage, WritesInTheMiddleAndNotBeyondTheGivenWidth) {
    const auto face = Typeface::open(packagedFont("DejaVuSansCondensed.ttf"));
    Image image(100, 40);
    writeText(image, *face, {.text = "H1020304050H", .size = 30, .centre = {50, 20}, .widest = 80});
    const Rect ink = inkOf(image);
    EXPECT_NEAR(ink.centre().x, 50, 1.5);
    EXPECT_NEAR(ink.centre().y, 20, 2);
    EXPECT_NEAR(ink.width, 78, 4);

    // What stands past the edge is cut off.
    writeText(image, *face,
              {.text = "WWWWWWWWWWWW", .size = 60, .centre = {0, 0}, .outline = Color{0, 0, 0}});
}
