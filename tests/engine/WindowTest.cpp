#include "engine/Window.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include "engine/Canvas.h"
#include "engine/Picture.h"
#include "engine/Texture.h"

namespace {

constexpr Color red{255, 0, 0}, green{0, 255, 0}, blue{0, 0, 255}, white, black{0, 0, 0};

/// A frame of 80 x 60 pixels for a design screen of 40 x 30 points.
class Drawing : public testing::Test {
protected:
    Canvas& begin() { return window.beginFrame({40, 30}); }
    /// The colour at a point of the design screen, once all is drawn.
    Color at(float x, float y) {
        if (!shown) {
            window.present();
            shown = window.read();
        }
        const std::uint8_t* pixel = shown.at(int(x * 2), int(59 - y * 2));
        return {pixel[0], pixel[1], pixel[2], pixel[3]};
    }

    Window window{"test", 80, 60};
    Image shown;
};

Picture pictureOf(const Image& image) {
    const Rect all{0, 0, float(image.width), float(image.height)};
    return {.texture = std::make_shared<Texture>(image), .part = all, .size = all.size()};
}

/// Four colours, from the top left row by row.
Image quarters(int side, Color a, Color b, Color c, Color d) {
    Image image(side, side);
    for (int y = 0; y < side; ++y)
        for (int x = 0; x < side; ++x) {
            const Color color = y < side / 2 ? (x < side / 2 ? a : b) : (x < side / 2 ? c : d);
            std::copy_n(&color.r, 4, image.at(x, y));
        }
    return image;
}

TEST_F(Drawing, PicturesStandUprightAndCanBeMirrored) {
    const Picture picture = pictureOf(quarters(8, red, green, blue, white));
    Canvas& canvas = begin();
    canvas.picture(picture, {0, 0, 8, 8});
    canvas.picture(picture, {18, 0, -8, 8});
    EXPECT_EQ(at(1, 7), red);
    EXPECT_EQ(at(7, 7), green);
    EXPECT_EQ(at(1, 1), blue);
    EXPECT_EQ(at(17, 7), red);
    EXPECT_EQ(at(11, 1), white);
    EXPECT_EQ(at(30, 20), black);
}

}  // namespace
