/*
 * Lays masks with a hole over a scene and counts the touches that reach the scene and the clicks
 * told for the hole. The scene accepts a touch anywhere, so below grows exactly when a mask lets
 * one begin there. Options change who gets the touch, and the last test looks at the arrow, whose
 * side depends on the masks before it.
 */
#include "ui/prompts/QVMask.h"

#include "engine/Finger.h"
#include "ui/effects/GuidePointer.h"

#include <gtest/gtest.h>

namespace {

class QVMaskTest : public testing::Test {
protected:
    QVMaskTest() {
        // Made anew for each test, as the side of the next arrow carries over from mask to mask.
        services.make<GuideArrowInfo>();
        test.scene().setHitTest([](Vec2) { return true; });
        test.scene().onTouch([this](const Touch& touch) {
            if (touch.phase == TouchPhase::Began) ++below;
            return TouchAnswer::Claim;
        });
    }
    QVMask& add(MaskOptions options) {
        QVMask& mask = test.scene().make<QVMask>(std::move(options));
        mask.clickedInHole.connect(scope, [this](const Touch&) { ++clicksInHole; });
        return mask;
    }

    // Covers x from 100 to 180 and y from 100 to 160; inHole is its centre and outside has the
    // same height.
    static constexpr Rect hole{100, 100, 80, 60};
    static constexpr Vec2 inHole{140, 130}, outside{400, 130};

    TestEngine test;
    Services services;
    Scope scope;
    int below = 0, clicksInHole = 0;
};

TEST_F(QVMaskTest, ATouchCountsForTheHoleWhenItBeginsAndEndsThere) {
    add({.holes = {hole}});
    // The scene gets the touch because it begins in the hole, but ending outside makes it no
    // click.
    Finger(test, inHole).move(outside - inHole);
    EXPECT_EQ(below, 1);
    Finger(test, outside).move(inHole - outside);
    EXPECT_EQ(below, 1);
    EXPECT_EQ(clicksInHole, 0);
    Finger(test, inHole).move({5, 5});
    EXPECT_EQ(below, 2);
    EXPECT_EQ(clicksInHole, 1);
}

TEST_F(QVMaskTest, CanKeepTouchesInTheHoleOrPassThemAll) {
    add({.holes = {hole}, .rectSwallow = true}).setName("keeps");
    // The click is still told, although the scene below sees nothing of the touch.
    Finger(test, inHole).rest(0);
    EXPECT_EQ(below, 0);
    EXPECT_EQ(clicksInHole, 1);
    // Without this the first mask would stay in the scene along with the second.
    test.scene().child("keeps")->remove();

    add({.holes = {hole}, .watchOnly = true});
    Finger(test, outside).rest(0);
    EXPECT_EQ(below, 1);
}

TEST_F(QVMaskTest, TheNextArrowPointsFromAnotherSide) {
    const auto rotationOf = [](const QVMask& mask) { return mask.children().back()->rotation(); };
    const MaskOptions options{.holes = {hole}, .bShowGuideArrow = true};
    EXPECT_EQ(rotationOf(add(options)), 0);
    EXPECT_EQ(rotationOf(add(options)), 90) << "to the right, where the screen has more room";
    EXPECT_EQ(rotationOf(add(options)), 0);

    const MaskOptions nearlyAll{.holes = {{10, 10, 1100, 600}}, .bShowGuideArrow = true};
    // It would be the turn of 90 again, but a hole this large leaves no room at the side.
    EXPECT_EQ(rotationOf(add(nearlyAll)), 0);
}

}  // namespace
