/*
 * Puts numbered items into a scrolling layer and checks how taps are told apart and where
 * scrolling stops. Each Item appends its number to a string shared with the fixture, so order and
 * kind of the taps can be read at once.
 */
#include "ui/lists/ScrollViewLayer.h"

#include "engine/Finger.h"

#include <gtest/gtest.h>

namespace {

struct Item : ScrollViewLayerItem {
    Item(int number, std::string& told) : ScrollViewLayerItem(Data::map({{"n", number}})), told(told) {
        setSize({100, 100});
    }
    void onTouchEnd() override { told += "tap" + getArgs()["n"].text() + " "; }
    void onDoubleTouchEnd() override { told += "double" + getArgs()["n"].text() + " "; }
    std::string& told;
};

class ScrollViewLayerTest : public testing::Test {
protected:
    ScrollViewLayer& add(ScrollDirection direction, int count) {
        auto& layer = test.scene().make<ScrollViewLayer>(
            ScrollViewOptions{.size = {200, 200}, .direction = direction, .bounce = false});
        std::vector<std::unique_ptr<ScrollViewLayerItem>> items;
        for (int i = 1; i <= count; ++i) items.push_back(std::make_unique<Item>(i, told));
        layer.addItems(std::move(items), 10);
        return layer;
    }
    void tap(Vec2 point) { const Finger finger(test, point); }

    TestEngine test;
    std::string told;
};

TEST_F(ScrollViewLayerTest, TellsOneTapFromTwo) {
    add(ScrollDirection::Vertical, 3);
    tap({100, 150});
    tap({100, 150});
    // A single tap is told only after a short wait for a second one, so time must pass before the
    // next group.
    test.pass(0.3);
    tap({100, 150});
    tap({100, 30});  // which takes the first one back
    test.pass(0.3);
    tap({100, 150});
    test.pass(0.3);
    EXPECT_EQ(told, "double1 tap2 tap1 ");
}

TEST_F(ScrollViewLayerTest, StaysBetweenItsEnds) {
    auto& column = add(ScrollDirection::Vertical, 3);
    // Three items of 100 with 10 around each: 3 * 110 + 10 = 340. At the top, the offset is 200 -
    // 340 = -140.
    EXPECT_EQ(column.content().size().height, 340);
    EXPECT_EQ(column.offset().y, -140);
    column.scrollByIndex(3);
    EXPECT_EQ(column.offset().y, 0);
    // Both layers stand in the same place; the column would otherwise lie beneath the row.
    column.remove();

    auto& row = add(ScrollDirection::Horizontal, 10);
    Finger(test, {150, 100}).move({-100, 0}, 3);
    test.pass(1.2);
    EXPECT_LT(row.offset().x, -200) << "a quick flick goes on";
    // Pulls the other way with speed; without bounce it must end at exactly 0.
    Finger(test, {20, 100}).move({170, 0}, 2);
    test.pass(1.2);
    EXPECT_EQ(row.offset().x, 0);
    // Numbers begin at 1, so the item with n = 4 has index 3.
    EXPECT_EQ(row.find("n", 4), row.getItems()[3]);
}

}  // namespace
