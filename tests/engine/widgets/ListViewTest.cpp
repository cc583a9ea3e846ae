/*
 * Checks where the rows of a list stand, what rows that come and go do to its place, and who gets
 * a tap. Places are read on the screen, where y grows upwards and the view's top edge is at 200. A
 * Finger touches as long as the object lives, so the end of its block or statement lifts it. Rows
 * are counted from 1.
 */
#include "engine/widgets/ListView.h"

#include "engine/Finger.h"
#include "engine/widgets/PushButton.h"

#include <gtest/gtest.h>

namespace {

/// A view of 300 x 200 at the origin, with rows of 100 points.
class ListViewTest : public testing::Test {
protected:
    static std::unique_ptr<Node> row(int) {
        auto row = std::make_unique<Node>();
        row->setSize({300, 100});
        return row;
    }
    void add(int rows) {
        for (int i = 1; i <= rows; ++i) list.addRow(row(i));
    }
    // The point {0, 100} is the top edge only of a row that is 100 points high, so this can't
    // measure a resized one.
    float topOf(int position) { return list.row(position).toScreen({0, 100}).y; }

    TestEngine test;
    ListView& list = test.scene().make<ListView>(ListViewOptions{.size = {300, 200}, .gap = 10});
};

TEST_F(ListViewTest, RowsStandBelowEachOtherFromTheTop) {
    add(1);
    EXPECT_EQ(topOf(1), 200);
    add(3);
    EXPECT_EQ(topOf(1), 200);
    EXPECT_EQ(topOf(3), -20);
    list.row(1).setSize({300, 50});
    list.row(2).setVisible(false);
    list.row(3).remove();
    list.layOut();
    EXPECT_EQ(list.rowCount(), 3);
    // The first row now ends at 200 - 50 = 150, and the hidden one takes neither height nor gap:
    // 150 - 10 = 140.
    EXPECT_EQ(topOf(3), 140);
}

TEST_F(ListViewTest, WhatIsInSightKeepsItsPlaceWhileRowsComeAndGo) {
    add(5);
    list.setOffset({0, -50});
    const float before = topOf(4);
    add(3);
    EXPECT_EQ(topOf(4), before);
    {
        Finger finger(test, {100, 100});
        finger.move({0, 50});
        add(1);
        finger.move({0, 50}).rest(0.2);
    }
    // The finger went 100 points, and the first 10 only start the drag. The row added on the way
    // must not shift the sum.
    EXPECT_EQ(topOf(4), before + 90) << "also under a finger that drags";
    for (int i = 0; i < 7; ++i) list.removeRow(list.rowCount());
    // The two rows left are 210 high, 10 more than the view, and the last one stands on its bottom
    // edge.
    EXPECT_EQ(topOf(1), 210) << "no gap is left at the end";
}

TEST_F(ListViewTest, TellsWhichRowWasTapped) {
    add(3);
    auto& button = list.row(1).make<PushButton>(PushButtonOptions{.image = "button_green_160_50_normal"});
    button.setPosition({150, 50});
    std::string story;
    list.clicked.connect(list.scope(), [&](Node& row, int position) {
        EXPECT_EQ(&row, &list.row(position));
        story += std::to_string(position);
    });
    button.onClicked([&] { story += "button"; });
    { Finger tap(test, {100, 50}); }
    EXPECT_EQ(std::exchange(story, {}), "2");
    { Finger tap(test, {150, 150}); }
    EXPECT_EQ(std::exchange(story, {}), "button") << "a button on the row keeps its tap";
    { Finger(test, {100, 50}).move({0, 11}); }
    EXPECT_EQ(story, "");
}

TEST_F(ListViewTest, NewRowsTakeThePlaceOfTheRemovedOnes) {
    add(5);
    const auto refill = [&](int rows) {
        list.removeRows();
        add(rows);
        test.frame();
        return topOf(1);
    };
    list.showRow(3);
    EXPECT_EQ(topOf(3), 150) << "in the middle";
    // Showing row 3 scrolled the list 170 points down from its top, and the new rows keep that:
    // 200 + 170.
    EXPECT_EQ(refill(6), 370);
    // Three rows are 320 high, so only 120 points can be scrolled.
    EXPECT_EQ(refill(3), 320) << "no gap is left at the end";
    EXPECT_EQ(refill(1), 200);
    EXPECT_EQ(refill(6), 200);
}

TEST_F(ListViewTest, RowsCanStandSideBySide) {
    auto& row = test.scene().make<ListView>(
        ListViewOptions{.size = {300, 100}, .direction = ScrollDirection::Horizontal});
    for (int i = 0; i < 4; ++i) {
        auto cell = std::make_unique<Node>();
        cell->setLayoutSize({120, 60});
        cell->setAnchor({0.5f, 0.5f});
        row.addRow(std::move(cell));
    }
    // The middle of the third cell: two cells of 120 and half of one.
    EXPECT_EQ(row.row(3).toScreen({0, 0}), (Vec2{300, 50}));
    Finger(test, {150, 50}).move({-60, 0}).rest(0.2);
    EXPECT_EQ(row.offset(), (Vec2{-50, 0}));
}

}  // namespace
