/*
 * Checks the arithmetic of the map's camera and of the glide after a swipe, without a scene. The
 * camera tests derive new cameras from one constant and read positions back; the glide is stepped
 * to its end and its way added up.
 */
#include "game/city/views/map/CityCamera.h"

#include "ui/widgets/Fling.h"

#include <gtest/gtest.h>

namespace {

const CityCamera camera{.map = {4368, 2372}, .screen = {1136, 640}};

/// How far a swipe makes the map glide, at 30 frames a second on a screen 960 wide.
float glide(Vec2 way, double duration, double rested = 0) {
    auto fling = Fling::after({way, duration, rested}, 960, "windows");
    Vec2 gone;
    while (fling && !fling->isOver()) gone += fling->step(1.0f / 30);
    return length(gone);
}

}  // namespace

TEST(CityCamera, NeverShowsWhatLiesBesideTheMap) {
    for (const float scale : {CityCamera::smallest, CityCamera::usual, CityCamera::largest}) {
        for (const Vec2 place :
             {Vec2{0, 0}, Vec2{4368, 0}, Vec2{0, 2372}, Vec2{4368, 2372}, Vec2{1500, 900}}) {
            CityCamera moved = camera;
            moved.scale = scale;
            // Without fixed() a corner would lie in the middle of the screen, with much beside the
            // map showing. The 0.1 below allows for rounding.
            moved = moved.lookingAt(place).fixed();
            EXPECT_LE(moved.position.x, 0);
            EXPECT_LE(moved.position.y, 0);
            EXPECT_GE(moved.position.x + moved.map.width * scale, 1136 - 0.1f);
            EXPECT_GE(moved.position.y + moved.map.height * scale, 640 - 0.1f);
        }
    }
}

TEST(CityCamera, BringsAPlaceWhereItIsWanted) {
    const CityCamera middle = camera.lookingAt({2000, 1000});
    EXPECT_EQ(middle.fixed().position, middle.position);
    EXPECT_NEAR(middle.placeAt({568, 320}).x, 2000, 0.01f);
    // An x of 0.5 halves the centre's 568 to 284, and there the place must appear.
    EXPECT_NEAR(camera.lookingAt({2000, 1000}, {0.5f, 1}).placeAt({284, 320}).x, 2000, 0.01f);
}

TEST(CityCamera, OnlyAQuickSwipeGlidesOn) {
    EXPECT_EQ(glide({300, 0}, 0.15), 0);  // not far enough for the time
    EXPECT_EQ(glide({400, 0}, 0.25), 0);
    EXPECT_EQ(glide({400, 0}, 0.15, 0.05), 0);  // the finger had stopped
    EXPECT_NEAR(glide({400, 0}, 0.15), 153, 1);
    // 700 in the same time glides no further than 400.
    EXPECT_NEAR(glide({0, -700}, 0.15), 153, 1);
}
