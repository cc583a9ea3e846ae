/*
 * Draws a node into a picture of its own and saves the screen to a file, then checks pixels. Image
 * rows count from the top, so what lies at the bottom of the scene is in the last rows.
 */
#include "engine/drawing/Snapshot.h"

#include "base/Background.h"
#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "engine/Pixels.h"
#include "engine/drawing/ImageFile.h"
#include "engine/nodes/ColorLayer.h"
#include "engine/nodes/Sprite.h"

#include <gtest/gtest.h>

namespace {

TEST(Snapshot, IsUprightSharpAndKeepsItsOpacity) {
    Drawing drawing;
    Node& group = drawing.scene().make<Node>();
    // Far outside the 20 by 20 snapshot: the group's own position must play no part in it.
    group.setPosition({500, 500});
    group.make<ColorLayer>(Color{255, 0, 0, 128}, Size{10, 20});
    group.make<ColorLayer>(blue, Size{10, 5});

    const Picture picture = snapshotOf(group, {20, 20});
    const Image image = picture.texture->read();
    EXPECT_EQ(pixel(image, 5, 19), blue);
    EXPECT_EQ(pixel(image, 5, 0), (Color{255, 0, 0, 128}));
    EXPECT_EQ(pixel(image, 15, 10).a, 0);

    // Centred at 110, it covers 100 to 120 on both axes. Red at alpha 128 over black gives 128, so
    // the opacity is applied once, not twice.
    drawing.scene().make<Sprite>(picture).setPosition({110, 110});
    EXPECT_EQ(drawing.at(101, 101), blue);
    EXPECT_EQ(drawing.at(101, 119), (Color{128, 0, 0}));
}

TEST(Snapshot, SavesTheScreenAndTellsFailure) {
    Drawing drawing;
    drawing.scene().make<ColorLayer>(Color{255, 0, 0, 51}, Size{10, 10});
    const TemporaryFolder folder;
    const std::string file = folder / "screen.png";
    const auto save = [&](const std::string& path) {
        std::optional<bool> answer;
        const Scope scope;
        saveScreen(scope, path, [&](bool saved) { answer = saved; });
        EXPECT_FALSE(answer);
        // The answer takes two steps: the background work ends, then a frame hands over the
        // result. The scope has to live until then.
        drawing.engine.background().finish();
        drawing.frame();
        return answer;
    };

    EXPECT_EQ(save(file), true);
    EXPECT_EQ(save(file + "/no folder"), false);
    const Image image = readImage(files::read(file).value()).image;
    EXPECT_EQ(image.width, 1136);
    // Saved as seen: red at alpha 51 over black is an opaque 51.
    EXPECT_EQ(pixel(image, 5, image.height - 5), (Color{51, 0, 0}));
    EXPECT_EQ(pixel(image, 50, 50), black);
}

}  // namespace
