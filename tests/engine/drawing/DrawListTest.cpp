/*
 * Records shapes into a DrawList and checks how many calls they are gathered into and which pixels
 * come out when the painter draws the list into a texture. Heights grow upward while image rows
 * count from the top, so a picture from y 0 to 10 is looked for at row 95 of 100.
 */
#include "engine/drawing/DrawList.h"

#include "engine/Pixels.h"
#include "engine/drawing/Painter.h"
#include "engine/drawing/Shader.h"

#include <gtest/gtest.h>

namespace {

class List : public testing::Test {
protected:
    List() { list.begin({.screen = {100, 100}, .width = 100, .height = 100, .rowsFromTop = true}); }

    /// One picture at its own place.
    void draw(const Picture& picture, float x, Blend blend = Blend::Normal) {
        list.place({1, 0, 0, 1, x, 0}, {}, 255);
        list.setBlend(blend);
        list.picture(picture, {0, 0, 10, 10});
    }
    Image drawn() {
        const Texture target(100, 100);
        TestEngine::window().painter().drawInto(target, list);
        return target.read();
    }

    Window& window = TestEngine::window();
    DrawList list;
};

TEST_F(List, GathersTexturesColoursAndAddedLightInOneCall) {
    const Picture one = pictureOf(1, {red}), other = pictureOf(1, {blue});
    draw(one, 0);
    draw(other, 10);
    draw(one, 20);
    list.fill({0, 50, 100, 10}, green);
    draw(one, 30);
    draw(other, 30, Blend::Additive);
    draw(one, 2000);  // out of sight
    ASSERT_EQ(list.calls().size(), 1u);
    // Six of the seven shapes are in sight, with six indices for each rectangle.
    EXPECT_EQ(list.calls()[0].indexCount, 6u * 6);

    const Image image = drawn();
    EXPECT_EQ(pixel(image, 5, 95), red);
    EXPECT_EQ(pixel(image, 15, 95), blue);
    EXPECT_EQ(pixel(image, 25, 45), green);
    EXPECT_EQ(pixel(image, 35, 95), (Color{255, 0, 255}));
}

TEST_F(List, BeginsANewCallWhenTheLookOrTheRoomChanges) {
    const auto grey = Shader::grey(), alsoGrey = Shader::grey();
    const Picture picture = pictureOf(1, {red});
    std::vector<std::size_t> calls;
    const auto drawWith = [&](const Shader* shader) {
        list.place({}, {}, 255);
        list.setShader(shader);
        list.picture(picture, {0, 0, 10, 10});
        calls.push_back(list.calls().size());
    };
    drawWith(nullptr);
    drawWith(grey.get());
    drawWith(alsoGrey.get());
    list.pushClip({0, 0, 50, 50});
    drawWith(nullptr);
    list.popClip();
    drawWith(nullptr);
    // Equal shaders share a call even when made apart (2, 2). Shader and clip changing together
    // start one new call, and taking the clip away starts another.
    EXPECT_EQ(calls, (std::vector<std::size_t>{1, 2, 2, 3, 4}));

    std::vector<Picture> many;
    // The open call already uses the red texture, so this many more don't fit and spill into a
    // fifth. `many` keeps the pictures alive meanwhile.
    for (int i = 0; i < DrawList::mostTextures; ++i) draw(many.emplace_back(pictureOf(1, {blue})), 0);
    EXPECT_EQ(list.calls().size(), 5u);
}

TEST_F(List, KeepsManyShapesApart) {
    constexpr int shapes = 300;
    // Shape i is a column one wide at x = i % 100 and lets that much of a red strip through at y =
    // 10 * (i / 100). A hundred shapes fill a strip, and three strips reach y 30. Row 65 lies
    // above them and stays empty, because the white shapes themselves must not show.
    for (int i = 0; i < shapes; ++i) {
        const float x = i % 100;
        list.beginMask(0);
        list.fill({x, 0, 1, 100}, white);
        list.useMask(true);
        list.fill({0, float(i / 100) * 10, 100, 10}, red);
        list.endMask();
    }
    list.fill({0, 50, 100, 10}, blue);

    const Image image = drawn();
    for (const int x : {0, 50, 99}) {
        EXPECT_EQ(pixel(image, x, 75), red) << x;
        EXPECT_EQ(pixel(image, x, 65), (Color{0, 0, 0, 0})) << x;
        EXPECT_EQ(pixel(image, x, 45), blue) << x;
    }
}

}  // namespace
