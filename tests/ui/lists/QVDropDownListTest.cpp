/*
 * Taps through a drop-down list and records what it tells, with a node beneath it that counts the
 * touches the list lets through.
 */
#include "ui/lists/QVDropDownList.h"

#include "engine/Finger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

TEST(QVDropDownList, OpensBelowItselfAndClosesWithAChoice) {
    TestEngine test;
    auto& list = test.scene().add(createDropDownList(
        {.text = {Finished{"one"}, Finished{"two"}, Finished{"three"}}, .size = {166, 36}, .select = 2}));
    list.setPosition({100, 400});
    std::vector<int> told;
    const Scope scope;
    list.selected.connect(scope, [&](int index) { told.push_back(index); });
    int below = 0;
    Node& covered = test.scene().add(std::make_unique<Node>(), -1);
    covered.setHitTest([](Vec2) { return true; });
    covered.onTap([&] { ++below; });
    const auto tap = [&](Vec2 point) { const Finger finger(test, point); };

    test.pass(0.2);
    // Steps of 36, the list's height: 418 is its own middle, 382 and 346 those of the entries
    // below.
    const Vec2 top{120, 418}, first{120, 382}, second{120, 346};
    tap(top);
    tap(second);
    tap(second);
    EXPECT_EQ(below, 1) << "the list has closed";
    tap(top);
    tap(first);
    // The first 2 was selected from the start: choosing it again is told too.
    EXPECT_THAT(told, testing::ElementsAre(2, 1));
}
