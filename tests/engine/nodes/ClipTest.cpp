/*
 * Draws clipped nodes and reads single pixels back to see where the cut falls. One test nests
 * rectangles below a scaled parent, the others cut by the opacity of a picture or by a disc that
 * moves. Where nothing is drawn the pixel is black.
 */
#include "engine/Pixels.h"
#include "engine/nodes/ClipBox.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/ShapeClip.h"
#include "engine/nodes/Shapes.h"
#include "engine/nodes/Sprite.h"

#include <gtest/gtest.h>

namespace {

TEST(Clip, RectanglesCutWithinEachOtherUnderScaledParents) {
    Drawing drawing;
    Node& parent = drawing.scene().make<Node>();
    parent.setPosition({100, 100});
    parent.setScale({2, 3});
    Node& outer = parent.make<ClipBox>(Rect{10, 10, 40, 40});  // 120 to 200, 130 to 250 on the screen
    // On the screen this box spans 160 to 240 by 100 to 160. Cut by the outer one, 160 to 200 by
    // 130 to 160 is left.
    outer.make<ClipBox>(Rect{30, 0, 40, 20}).make<ColorLayer>(red, Size{100, 100});
    parent.make<ColorLayer>(blue, Size{5, 5});

    EXPECT_EQ(drawing.at(160, 130), red);
    EXPECT_EQ(drawing.at(199, 159), red);
    EXPECT_EQ(drawing.at(159, 130), black);
    EXPECT_EQ(drawing.at(160, 129), black);
    EXPECT_EQ(drawing.at(200, 159), black);
    EXPECT_EQ(drawing.at(199, 160), black);
    EXPECT_EQ(drawing.at(101, 101), blue);
}

/// A picture whose left half is half transparent and whose right half is solid.
Picture halves() { return pictureOf(2, {Color{255, 255, 255, 128}, white}); }

TEST(Clip, ShapesFollowTheOpacityOfAPicture) {
    struct Case {
        ShapeClip::Show show;
        float threshold;
        Color left, right, outside;
    };
    using enum ShapeClip::Show;
    // The left half has an opacity of 128/255, about 0.5: above a threshold of 0, below one of
    // 0.6. With wholeBoxes the opacity does not count and the whole rectangle is cut out.
    for (const Case& each :
         {Case{Inside, 0, red, red, black}, Case{Inside, 0.6f, black, red, black},
          Case{Outside, 0.6f, red, black, red}, Case{Outside, ShapeClip::wholeBoxes, black, black, red}}) {
        Drawing drawing;
        ShapeClip& clip = drawing.scene().make<ShapeClip>(each.show, each.threshold);
        Sprite& shape = clip.shape().make<Sprite>(halves());
        shape.setPosition({100, 100});
        shape.setScale(50);
        clip.make<ColorLayer>(red, Size{300, 300});
        EXPECT_EQ(drawing.at(55, 100), each.left) << each.threshold;
        EXPECT_EQ(drawing.at(145, 100), each.right) << each.threshold;
        EXPECT_EQ(drawing.at(200, 100), each.outside) << each.threshold;
    }
}

TEST(Clip, ARoundPortraitFollowsItsShape) {
    Drawing drawing;
    ShapeClip& portrait = drawing.scene().make<ShapeClip>();
    portrait.setPosition({100, 100});
    Shapes& disc = portrait.shape().make<Shapes>();
    disc.disc({}, 50, white);
    portrait.make<ColorLayer>(red, Size{100, 50});
    drawing.scene().make<ColorLayer>(blue, Size{50, 50});

    EXPECT_EQ(drawing.at(130, 130), red);
    EXPECT_EQ(drawing.at(140, 140), black);  // inside the box, outside the disc
    EXPECT_EQ(drawing.at(30, 30), blue);

    drawing.drawAgain();
    // Moves the disc's centre to 150, 100 while the portrait stays. The point 101, 120 is then
    // about 53 away from it, outside the radius of 50.
    disc.run(act::moveBy(1, {50, 0}));
    drawing.pass(1.1);
    EXPECT_EQ(drawing.at(101, 120), black);
    EXPECT_EQ(drawing.at(180, 120), red);
}

}  // namespace
