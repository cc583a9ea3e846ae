/*
 * Checks the arrow's flight: it appears at its first target directly.
 */
#include "ui/effects/GuideArrow.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

TEST(GuideArrow, FliesFromTargetToTarget) {
    TestEngine test;
    GuideArrow& arrow = test.scene().make<GuideArrow>();
    EXPECT_FALSE(arrow.isVisible());
    arrow.showRd(true);
    arrow.flyTo({100, 100});
    EXPECT_EQ(arrow.position(), (Vec2{100, 100}));

    arrow.flyTo({300, 100});
    test.pass(0.3);
    // It points along its way while flying and turns upright on arrival.
    EXPECT_FLOAT_EQ(arrow.rotation(), 270);
    test.pass(0.7);
    EXPECT_EQ(arrow.position(), (Vec2{300, 100}));
    EXPECT_EQ(arrow.rotation(), 0);
}
