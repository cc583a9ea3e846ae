/*
 * Fills a glyph atlas past its limit of pages and checks that the oldest texture is let go and
 * that its glyph can be had again afterwards.
 */
#include "engine/text/GlyphAtlas.h"

#include "engine/TestEngine.h"
#include "engine/drawing/Texture.h"
#include "engine/text/FontFiles.h"

#include <gtest/gtest.h>

TEST(GlyphAtlas, GivesUpItsOldestTextureWhenItIsFull) {
    TestEngine::window();
    const auto face = Typeface::open(packagedFont("DejaVuSansCondensed.ttf"));
    GlyphAtlas atlas;
    const GlyphLook look{.glyph = 36, .size = 20};
    // Held weakly, so that the test does not keep the texture alive itself and expired() tells
    // whether the atlas gave it up.
    const std::weak_ptr<const Texture> first = atlas.get(face.get(), look).texture;
    ASSERT_EQ(atlas.get(face.get(), look).texture, first.lock());

    std::shared_ptr<const Texture> last;
    for (std::uint32_t glyph = 36, pages = 1; pages <= GlyphAtlas::mostPages; ++glyph) {
        const GlyphPicture& picture = atlas.get(face.get(), {.glyph = glyph, .size = 400});
        ASSERT_LT(glyph, 1000u);
        // A change of texture counts as a new page; glyphs without a texture are passed over.
        if (picture.texture && picture.texture != last && last) ++pages;
        if (picture.texture) last = picture.texture;
    }
    EXPECT_TRUE(first.expired());
    EXPECT_TRUE(atlas.get(face.get(), look).texture);
}
