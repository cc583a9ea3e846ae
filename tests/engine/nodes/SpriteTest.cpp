/*
 * Draws tiny pictures, strongly enlarged, and checks single pixels of the screen. The sprite tests
 * cover mirroring and sheet frames that are trimmed, packed on their side or shown in part; the
 * last test stretches a plate cut into nine. Screen points grow upwards while image rows run
 * downwards, so the first row of a picture is looked for at the larger y.
 */
#include "engine/nodes/Sprite.h"

#include "engine/Pixels.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/NineSlice.h"

#include <gtest/gtest.h>

namespace {

TEST(Sprite, StandsUprightAndCanBeMirrored) {
    Drawing drawing;
    const Picture picture = pictureOf(2, {red, green, blue, white});
    // The two by two picture becomes 80 points wide around its position. The second sprite is
    // mirrored, so at 165, near its left edge, green shows instead of red.
    for (const int x : {100, 200}) {
        Sprite& sprite = drawing.scene().make<Sprite>(picture);
        sprite.setPosition({float(x), 100});
        sprite.setScale(40);
        sprite.setFlipped(x == 200, false);
    }
    EXPECT_EQ(drawing.at(65, 135), red);
    EXPECT_EQ(drawing.at(135, 135), green);
    EXPECT_EQ(drawing.at(65, 65), blue);
    EXPECT_EQ(drawing.at(165, 135), green);
    EXPECT_EQ(drawing.at(165, 65), white);
    EXPECT_EQ(drawing.at(300, 100), black);
}

/// A frame of a sheet: texels 2 to 4 across and 1 to 4 down, shown with a point of air at the left and two
/// below, upright or packed a quarter turn clockwise.
Picture frameOfSheet(bool turned) {
    Image sheet(8, 8);
    const auto set = [&](int x, int y, Color color) { std::copy_n(&color.r, 4, sheet.at(x, y)); };
    for (int across = 0; across < 2; ++across)
        for (int down = 0; down < 3; ++down) {
            const Color color = down == 0 ? (across == 0 ? red : green) : (across == 0 ? blue : white);
            // Turned, the top left texel goes to 4, 1, the right end of the first row, and what
            // was a column runs along a row.
            turned ? set(2 + 2 - down, 1 + across, color) : set(2 + across, 1 + down, color);
        }
    // The part is measured in the sheet and so swaps its sides when turned, while size and trim
    // stay those of the upright picture.
    return {.texture = std::make_shared<Texture>(sheet),
            .part = turned ? Rect{2, 1, 3, 2} : Rect{2, 1, 2, 3},
            .turned = turned,
            .size = {4, 6},
            .trim = {1, 2}};
}

TEST(Sprite, ShowsFramesOfSheetsTrimmedTurnedAndInPart) {
    for (const bool turned : {false, true}) {
        Drawing drawing;
        Sprite& sprite = drawing.scene().make<Sprite>(frameOfSheet(turned));
        sprite.setAnchor({});
        // The trimmed texels now cover 10 to 30 by 20 to 50 of a picture of 40 by 60; the rest is
        // air.
        sprite.setScale(10);
        EXPECT_EQ(pure(drawing.at(15, 46)), red) << turned;
        EXPECT_EQ(pure(drawing.at(25, 46)), green) << turned;
        EXPECT_EQ(pure(drawing.at(14, 21)), blue) << turned;
        EXPECT_EQ(pure(drawing.at(5, 46)), black) << turned;
        EXPECT_EQ(pure(drawing.at(15, 15)), black) << turned;

        drawing.drawAgain();
        sprite.setPart({0, 0, 1, 1});
        sprite.setPart({2, 4, 2, 2});  // of the whole picture, whatever was shown before
        // Of the part asked for, 2 to 4 by 4 to 6, the frame fills only 2 to 3 by 4 to 5, with its
        // green texel. The rest stays black.
        EXPECT_EQ(sprite.size(), (Size{2, 2})) << turned;
        EXPECT_EQ(pure(drawing.at(5, 6)), green) << turned;
        EXPECT_EQ(pure(drawing.at(15, 5)), black) << turned;
        EXPECT_EQ(pure(drawing.at(5, 15)), black) << turned;
    }
}

TEST(NineSlice, KeepsItsCorners) {
    Drawing drawing;
    const Picture picture = pictureOf(3, {red, green, red, green, blue, green, red, green, red});
    NineSlice& plate = drawing.scene().make<NineSlice>(picture, Size{90, 60}, Rect{1, 1, 1, 1});
    plate.setAnchor({});
    plate.setScale(2);
    // Width and height are in the plate's own points, doubled on the screen by its scale. The
    // pixels are two opposite corners, the middle of two edges, the centre and the first one
    // beyond the right side.
    const auto expectFrame = [&](int width, int height) {
        drawing.drawAgain();
        EXPECT_EQ(pure(drawing.at(0, 0)), red);
        EXPECT_EQ(pure(drawing.at(2 * width - 1, 2 * height - 1)), red);
        EXPECT_EQ(pure(drawing.at(width, 0)), green);
        EXPECT_EQ(pure(drawing.at(0, height)), green);
        EXPECT_EQ(pure(drawing.at(width, height)), blue);
        EXPECT_EQ(pure(drawing.at(2 * width, height)), black);
    };
    expectFrame(90, 60);
    plate.setSize({40, 100});
    expectFrame(40, 100);
}

}  // namespace
