/*
 * Fills textures with plain colours and checks their pixels and the running total of texture
 * memory, which must fall back once they are destroyed.
 */
#include "engine/drawing/Texture.h"

#include "engine/Pixels.h"

#include <gtest/gtest.h>

namespace {

Image filled(int width, int height, Color color) {
    Image image(width, height);
    for (std::uint8_t* to = image.pixels.data(); to != image.pixels.data() + image.pixels.size(); to += 4)
        std::copy_n(&color.r, 4, to);
    return image;
}

TEST(Texture, CountsItsMemoryAndKeepsWhatItIsGiven) {
    TestEngine::window();
    const std::size_t before = Texture::allBytes();
    {
        Texture full(filled(9, 5, {200, 100, 50, 128}));
        full.update(2, 1, filled(3, 2, green));
        const Texture small(filled(9, 5, {200, 100, 50}), Texture::Depth::Opaque16);
        // 45 pixels at 4 and at 2 bytes make 270.
        EXPECT_EQ(Texture::allBytes() - before, 9u * 5 * (4 + 2));

        const Image image = full.read();
        // The update covers x 2 to 4 and y 1 to 2, so (4, 2) is its last pixel and (5, 2) lies
        // just outside.
        EXPECT_EQ(pixel(image, 4, 2), green);
        EXPECT_EQ(pixel(image, 5, 2).a, 128);
        EXPECT_NEAR(pixel(image, 5, 2).r, 200, 1);
        const Color rough = pixel(small.read(), 8, 4);
        EXPECT_NEAR(rough.r, 200, 8);
        EXPECT_NEAR(rough.g, 100, 4);
        EXPECT_NEAR(rough.b, 50, 8);
    }
    EXPECT_EQ(Texture::allBytes(), before);
}

}  // namespace
