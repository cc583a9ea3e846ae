/*
 * Pinches a map with two simulated fingers and checks how scaleNode zooms it. The map point under
 * the middle of the fingers is noted before the pinch and must still lie there after it, while the
 * scale keeps to its limit. A second pinch starts from the scale that the first one left.
 */
#include "game/core/ScaleNode.h"

#include "engine/TestEngine.h"
#include "engine/Touches.h"

#include <gtest/gtest.h>

namespace {

/// Two fingers on a map, 100 apart, that part or meet by so much in each of ten frames.
void pinch(TestEngine& test, Vec2 middle, float change) {
    Touches& touches = test.engine.touches();
    float distance = 100;
    const int left = touches.press(middle - Vec2{distance / 2, 0});
    const int right = touches.press(middle + Vec2{distance / 2, 0});
    test.frame();
    for (int i = 0; i < 10; ++i) {
        // With a change of 15 the distance grows from 100 to 250, which is far more than the
        // largest scale of 1.15 allows.
        distance += change;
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

    // Lies away from the map's own position on purpose. A zoom by 1.15 about that position would
    // move this point from 300 to 270 across, which the check would notice.
    const Vec2 middle{300, 200};
    const Vec2 below = map.fromScreen(middle);
    pinch(test, middle, 15);
    EXPECT_GT(map.scale().x, 1.1f);
    EXPECT_LE(map.scale().x, 1.15f);
    EXPECT_NEAR(map.toScreen(below).x, middle.x, 0.01f);
    EXPECT_NEAR(map.toScreen(below).y, middle.y, 0.01f);

    const float before = map.scale().x;
    pinch(test, middle, 8);  // a trembling hand
    EXPECT_EQ(map.scale().x, before);
}
