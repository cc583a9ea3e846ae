/*
 * Lays out three nodes in four directions and compares the box's size and the children's corners.
 * The hidden one takes neither room nor a gap.
 */
#include "engine/layout/LayoutBox.h"

#include <gtest/gtest.h>

namespace {

TEST(LayoutBox, SetsItsChildrenOneAfterAnother) {
    struct Case {
        Flow flow;
        Size size;
        Vec2 first, last;
    };
    const Case cases[] = {
        {Flow::Right, {35, 30}, {0, 10}, {15, 0}},
        {Flow::Left, {35, 30}, {25, 10}, {0, 0}},
        {Flow::Down, {20, 45}, {5, 35}, {0, 0}},
        {Flow::Up, {20, 45}, {5, 0}, {0, 15}},
    };
    for (const Case& c : cases) {
        LayoutBox box({c.flow, 5});
        Node& first = box.make<Node>();
        Node& hidden = box.make<Node>();
        Node& last = box.make<Node>();
        first.setSize({10, 10});
        hidden.setSize({100, 100});
        hidden.setVisible(false);
        // Half scale makes this 20 by 30. Flowing right, the width is 10 + 5 + 20 = 35, and the
        // smaller child is centred at (30 - 10) / 2 = 10.
        last.setSize({40, 60});
        last.setScale(0.5);
        last.setAnchor({1, 1});
        box.layOut();
        EXPECT_EQ(box.size(), c.size);
        EXPECT_EQ(first.box().origin(), c.first);
        EXPECT_EQ(last.box().origin(), c.last);
    }
}

}  // namespace
