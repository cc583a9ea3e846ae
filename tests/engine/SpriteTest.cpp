/*
 * Draws a picture of four colours plain and mirrored, and checks pixels near the corners.
 */
#include "engine/Sprite.h"

#include "engine/ColorLayer.h"
#include "engine/NineSlice.h"
#include "engine/Pixels.h"

#include <gtest/gtest.h>

namespace {

TEST(Sprite, StandsUprightAndCanBeMirrored) {
    Drawing drawing;
    const Picture picture = pictureOf(2, {red, green, blue, white});
    for (const int x : {100, 200}) {
        Sprite& sprite = drawing.scene().make<Sprite>(picture);
        sprite.setPosition({float(x), 100});
        // Two pixels become 80 points around the centre: 60 to 140 for the first sprite, so 65 and
        // 135 lie just inside.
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

}  // namespace
