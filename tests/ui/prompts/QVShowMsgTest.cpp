/*
 * Plays floating messages, label and shake effects and tooltips on a bare engine, moving time on
 * by hand with pass. Messages and tips are held weakly, so one that has taken itself out of the
 * scene reads as false.
 */
#include "ui/prompts/QVShowMsg.h"

#include "core/Services.h"
#include "engine/TestEngine.h"
#include "ui/effects/EffectUtils.h"
#include "ui/tips/QVToolTip.h"

#include <gtest/gtest.h>

namespace {

TEST(Floating, GainsRiseAndGo) {
    TestEngine test;
    const Weak<QVShowMsg> rising = test.scene().add(createShowMsg({.label = Finished{"+5"}}));
    const Weak<QVShowMsg> swelling = test.scene().add(createShowMsg({.label = Finished{"+5"}}));
    rising->motion({0, 60});
    swelling->motion2({});
    test.pass(1.2);
    EXPECT_FALSE(swelling);
    EXPECT_GT(rising->position().y, 10);
    test.pass(1.2);
    EXPECT_FALSE(rising);
}

TEST(Floating, NumbersAndShakesComeOutRight) {
    TestEngine test;
    auto& label = test.scene().add(createLabel({.text = Finished{"100"}}));
    effect::dynamicAdd(label, 50);
    test.pass(0.4);
    // Texts compare as strings, which orders them like numbers here only because both have three
    // digits.
    EXPECT_GT(label.text(), "110");
    test.pass(0.6);
    EXPECT_EQ(label.text(), "150");
    effect::shakeNode(label, 1, 10);
    test.pass(1.2);
    EXPECT_EQ(label.rotation(), 10);
}

TEST(Floating, ATipFindsItsSideAndIsAlone) {
    TestEngine test;
    Services services;
    services.make<CurrentToolTip>();
    const auto add = [&](Vec2 place) {
        Node& picture = test.scene().make<Node>();
        picture.setSize({40, 40});
        picture.setPosition(place);
        return Weak<QVToolTip>(picture.make<QVToolTip>("Some text that needs more than a single line."));
    };
    const auto first = add({100, 300});
    // A tip is a child of its picture and placed relative to it, so 60 lies to the right of the 40
    // wide picture and a negative x to its left.
    EXPECT_EQ(first->position().x, 60);
    const auto second = add({1000, 300});
    EXPECT_LT(second->position().x, -100) << "there is no room on the right";
    EXPECT_FALSE(first);
}

}  // namespace
