/*
 * Fills a scrolling grid from arrays, tables and single nodes, and checks the order of its cells,
 * their places and how far it is scrolled. A Filling says how cells are made, sorted and spread
 * over time; a bound table keeps driving the list after the first fill, which is why several tests
 * write to the table and look at the list. Layout either returns to the top or, with Then::Stay,
 * keeps the distance from it. The last test pulls the list past its ends with a finger.
 */
#include "ui/lists/QVScrollList.h"

#include "base/Text.h"
#include "engine/Finger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

using Then = QVScrollList::Then;
using Place = QVScrollList::Place;

std::unique_ptr<Node> cellOf(Size size) {
    auto cell = std::make_unique<Node>();
    cell->setSize(size);
    return cell;
}

class QVScrollListTest : public testing::Test {
protected:
    QVScrollList& add(const ScrollListOptions& options = {.viewSize = {300, 400}}) {
        return test.scene().add(std::make_unique<QVScrollList>(options));
    }
    static QVScrollList::Filling cells(float height) {
        // Captures the height by value, because the function is called long after cells() has
        // returned.
        return {.create = [=](const Data&, const std::string&) { return cellOf({300, height}); }};
    }
    static std::vector<std::string> keysOf(const QVScrollList& list) {
        std::vector<std::string> keys;
        for (const auto& item : list.getAllBindItems()) keys.push_back(item.key);
        return keys;
    }

    TestEngine test;
};

TEST_F(QVScrollListTest, FillsRowsFromTheTop) {
    QVScrollList& list = add({.viewSize = {300, 400}, .gridSpace = {10, 5}});
    list.initWithArray(std::vector{1, 2, 3}, [](int) { return cellOf({100, 50}); });
    const auto placeOf = [&](const char* key) { return list.find(key)->node->position(); };
    // Two columns take 10 + 100 + 10 + 100 + 10 = 230; a third would need 340 of the 300. Each of
    // the two rows counts 60.
    EXPECT_EQ(list.content().size(), (Size{230, 120}));
    EXPECT_EQ(placeOf("1"), (Vec2{10, 60}));
    EXPECT_EQ(placeOf("2"), (Vec2{120, 60}));
    EXPECT_EQ(placeOf("3"), (Vec2{10, 0}));
    // Content lower than the view gets a positive offset, 280, which puts it at the top instead of
    // the bottom.
    EXPECT_EQ(list.offset().y, 400 - 120);

    list.find("1")->node->setVisible(false);
    list.layout();
    // Cell 2 takes the first place and cell 3 the second, in the only row left, hence y = 0.
    EXPECT_EQ(placeOf("3"), (Vec2{120, 0})) << "hidden cells take no room";
    EXPECT_EQ(list.getFirstVisibleItem()->key, "2");
}

TEST_F(QVScrollListTest, FollowsItsTable) {
    const Data table = Data::map({{"b", 2}, {"a", 1}});
    auto filling = cells(300);
    // Sorts by value, so "a" with 1 precedes "b" with 2 however the map orders its keys.
    filling.sort = [](const auto& a, const auto& b) { return a.value.whole() < b.value.whole(); };
    QVScrollList& list = add();
    list.initWithBindTable(table, filling);
    EXPECT_THAT(keysOf(list), ElementsAre("a", "b"));

    // Leaves the top first; otherwise isAtTop() below would hold without the change having done
    // anything.
    list.scrollToItem("b", Place::Bottom);
    // The copy shares its contents with table, so writing to it reaches the list that is bound to
    // table.
    Data changed = table;
    changed.set("c", 0);
    EXPECT_THAT(keysOf(list), ElementsAre("c", "a", "b"));
    EXPECT_TRUE(list.isAtTop());
    // Setting an empty Data takes the key out, and its cell with it.
    changed.set("a", Data());
    EXPECT_THAT(keysOf(list), ElementsAre("c", "b"));

    list.initWithTable(Data::map({{"x", 1}}), filling);
    // A new fill ends the old binding: "d" goes to the former table and must not appear.
    changed.set("d", 4);
    EXPECT_THAT(keysOf(list), ElementsAre("x"));
}

TEST_F(QVScrollListTest, CanBeAsLargeAsItsCells) {
    Data table = Data::map({{"a", 1}});
    const auto create = [](const Data&, const std::string&) { return cellOf({140, 50}); };
    QVScrollList& list = add();
    // With fit the list takes the size of its cells. Two of 140 fit into the width of 300; the
    // third would need 420 and begins a second row.
    list.initWithBindTable(table, {.create = create, .fit = true});
    EXPECT_EQ(list.size(), (Size{140, 50}));
    table.set("b", 2);
    EXPECT_EQ(list.size(), (Size{280, 50}));
    table.set("c", 3);
    EXPECT_EQ(list.size(), (Size{280, 100}));

    // A width of 0 sets no limit, so the three cells stay in one row of 3 * 140 = 420.
    QVScrollList& row = add({.viewSize = {0, 50}});
    row.initWithTable(table, {.create = create});
    EXPECT_EQ(row.size(), (Size{420, 50})) << "without a width there is room for all";
}

TEST_F(QVScrollListTest, FillsStepByStepWhileTheTableChanges) {
    Data table = Data::map();
    for (int i = 1; i <= 10; ++i) table.set(text::of("k", i), i);
    int done = 0;
    auto filling = cells(20);
    // Three cells are made at once and the others in later frames, which leaves time to change the
    // table in between.
    filling.immediateCount = 3;
    filling.onDone = [&] { ++done; };
    QVScrollList& list = add();
    list.initWithBindTable(table, filling);
    EXPECT_EQ(list.getAllBindItems().size(), 3);

    // "k9" goes before its cell was made and "new" comes during the fill; the pending steps have
    // to respect both.
    table.set("k9", Data());
    table.set("new", 11);
    test.pass(0.3);
    EXPECT_EQ(done, 1);
    // Order is left open, as this filling has no sort.
    EXPECT_THAT(keysOf(list),
                testing::UnorderedElementsAre("k1", "k2", "k3", "k4", "k5", "k6", "k7", "k8", "k10", "new"));

    list.initWithBindTable(table, filling);
    // Clearing also stops the cells still to come, so onDone isn't called a second time.
    list.clearBindItem();
    test.pass(0.3);
    EXPECT_EQ(done, 1);
    EXPECT_TRUE(keysOf(list).empty());
}

TEST_F(QVScrollListTest, StaysAsFarFromItsTopWhileRowsComeAndGo) {
    QVScrollList& list = add();
    // The list hangs down from its position at y = 0, so the upper edge of the first cell, 200
    // above its origin, directly gives the distance scrolled.
    const auto fromTop = [&] { return list.find("1")->node->toScreen({0, 200}).y; };
    const auto fill = [&](int rows) {
        // The cells are all replaced, so the distance can't be kept through a node; it has to
        // survive the clearing.
        list.clearBindItem();
        for (int row = 1; row <= rows; ++row) list.addBindNode(std::to_string(row), cellOf({300, 200}));
        list.layout(Then::Stay);
    };
    for (const int rows : {1, 3, 5}) {
        fill(rows);
        EXPECT_EQ(fromTop(), 0) << rows << " rows";
    }
    list.scrollToItem("3", Place::Top);
    // The distance is limited by the rows: three make 600 and leave 200 to scroll in a view of
    // 400. A fourth makes room for 400 again, but the 200 stay.
    for (const auto& [rows, distance] : {std::pair{7, 400}, {5, 400}, {3, 200}, {4, 200}, {1, 0}}) {
        fill(rows);
        EXPECT_EQ(fromTop(), distance) << rows << " rows";
    }
    list.layout();
    EXPECT_TRUE(list.isAtTop());

    fill(3);
    list.scrollToItem("3");
    EXPECT_EQ(fromTop(), 200) << "no gap below the last row";
}

TEST_F(QVScrollListTest, TellsWhenItIsPulledFarPastAnEnd) {
    QVScrollList& list = add();
    list.initWithArray(std::vector{1, 2, 3, 4}, [](int) { return cellOf({300, 200}); });
    std::vector<QVScrollList::Page> pages;
    const Scope scope;
    list.pulled.connect(scope, [&](QVScrollList::Page page) { pages.push_back(page); });
    // Raises the list to y from 0 to 400, where the finger can reach it.
    list.setPosition({0, 400});

    // A pull of 90 isn't far enough, one of 140 is. The second between them lets the list spring
    // back.
    Finger(test, {100, 350}).move({0, -90}, 3);
    EXPECT_THAT(pages, ElementsAre());
    test.pass(1);
    Finger(test, {100, 350}).move({0, -140}, 3);
    EXPECT_THAT(pages, ElementsAre(QVScrollList::Page::Top));
    test.pass(1);
    list.scrollToItem("4", Place::Bottom);
    Finger(test, {100, 50}).move({0, 140}, 3);
    EXPECT_THAT(pages, ElementsAre(QVScrollList::Page::Top, QVScrollList::Page::Bottom));
}

}  // namespace
