/*
 * Checks zooming a map with two fingers: the point between them stays in place, the scale keeps to
 * its upper limit, and trembling fingers change nothing. A helper plays each pinch frame by frame
 * through the engine's touches. The pinches share one map, so each starts from the scale the last
 * one left.
 */
#include "ui/widgets/ScaleNode.h"

#include "engine/TestEngine.h"
#include "engine/nodes/Touches.h"

#include <gtest/gtest.h>

namespace {

/// Two fingers on a map, 100 apart, whose distance changes by this in each of ten frames.
void pinch(TestEngine& test, Vec2 middle, float change, float trembling = 0) {
    Touches& touches = test.engine.touches();
    float distance = 100;
    const int left = touches.press(middle - Vec2{distance / 2, 0});
    const int right = touches.press(middle + Vec2{distance / 2, 0});
    test.frame();
    for (int i = 0; i < 10; ++i) {
        // With a change of 0 and a trembling of 8 the distance goes 92, 100, 92 and so on, ending
        // at 100.
        distance += change + (i % 2 ? trembling : -trembling);
        touches.move(left, middle - Vec2{distance / 2, 0});
        touches.move(right, middle + Vec2{distance / 2, 0});
        test.frame();
    }
    touches.release(left);
    touches.release(right);
    test.frame();
}

}  // namespace

TEST(ScaleNode, ZoomsAboutTheMiddleOfTheFingers) {
    TestEngine test;
    Node& map = test.scene().make<Node>();
    map.setSize({2000, 2000});
    map.setAnchor(anchor::centre);
    map.setPosition({500, 300});
    scaleNode(map, {.smallest = 0.5f, .largest = 1.15f});

    // Away from the map's position on purpose, as zooming about its anchor alone would move the
    // point below the fingers.
    const Vec2 middle{300, 200};
    const Vec2 below = map.fromScreen(middle);
    pinch(test, middle, 15);
    EXPECT_GT(map.scale().x, 1.1f);
    EXPECT_LE(map.scale().x, 1.15f);
    EXPECT_NEAR(map.toScreen(below).x, middle.x, 0.01f);
    EXPECT_NEAR(map.toScreen(below).y, middle.y, 0.01f);

    const float before = map.scale().x;
    pinch(test, middle, 0, 8);
    EXPECT_EQ(map.scale().x, before);
    // Each step is smaller than the 8 ignored above, but they add up from 100 to 70 and must
    // count.
    pinch(test, middle, -3);  // slowly
    EXPECT_LT(map.scale().x, before);
}
