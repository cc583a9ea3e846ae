/*
 * Turns pages by drags and by calls and compares the current page, the offset and the pages told
 * through turned. Pages count from 1 and each takes one view's width, so page 2 stands at -800.
 * drag() can end slowly or quickly, which decides how far the finger must go. The same rules are
 * then tried on a circle, on a list that turns vertically and on an empty list, and a bar of dots
 * is checked by itself.
 */
#include "ui/lists/QVPageView.h"

#include "engine/Finger.h"
#include "ui/lists/QVPageBar.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

std::unique_ptr<Node> nodeOf(Size size) {
    auto node = std::make_unique<Node>();
    node->setSize(size);
    return node;
}

class Pages : public testing::Test {
protected:
    QVPageView& add(int count, int page, bool isCircle = false) {
        auto& view = test.scene().add(createPageView({.size = {800, 400}, .bCirc = isCircle}));
        std::vector<std::unique_ptr<Node>> pages;
        for (int i = 0; i < count; ++i) pages.push_back(nodeOf({800, 400}));
        view.setPages(std::move(pages), page);
        // Connected after setPages(), so turns doesn't depend on anything told while the first
        // page is set.
        view.turned.connect(scope, [this](int page) { turns.push_back(page); });
        return view;
    }
    /// The finger rests or not before it leaves.
    void drag(float way, bool rests) {
        {
            Finger finger(test, {400, 200});
            finger.move({way, 0}, 5);
            // One step back of 1 takes the speed out of the release, so only the distance counts:
            // 300 becomes 299.
            if (rests) finger.move({way > 0 ? -1.0f : 1.0f, 0});
        }
        test.pass(0.5);
    }

    TestEngine test;
    Scope scope;
    std::vector<int> turns;
};

TEST_F(Pages, TurnAfterALongOrAQuickDrag) {
    QVPageView& view = add(5, 2);
    // 299 of a page's 800 isn't enough, while 449 is.
    drag(300, true);
    EXPECT_EQ(view.getCurPage(), 2);
    drag(450, true);
    EXPECT_EQ(view.getCurPage(), 1);
    drag(450, true);
    EXPECT_EQ(view.getCurPage(), 1) << "there is none before the first";
    // Shorter than the 300 that failed above, yet it turns because the finger leaves while it is
    // quick.
    drag(-200, false);
    EXPECT_EQ(view.offset().x, -800);
    EXPECT_THAT(turns, ElementsAre(1, 2));
    { Finger(test, {400, 200}).move({-18, 0}); }
    test.pass(0.5);
    EXPECT_EQ(view.offset().x, -800) << "a hasty tap turns nothing";

    // The number is a step, not a page: 3 leads from page 2 to 5, and 1 more finds no page and
    // tells nothing.
    view.onPageChange(3, true);
    test.pass(0.5);
    view.onPageChange(1);
    EXPECT_THAT(turns, ElementsAre(1, 2, 5));

    // The steps come 0.1 seconds apart, sooner than the half second allowed for a turn elsewhere.
    // They must add up from page 5 to 2.
    for (int taps = 0; taps < 3; ++taps) {
        view.onPageChange(-1, true);
        test.pass(0.1);
    }
    test.pass(0.5);
    EXPECT_EQ(view.getCurPage(), 2) << "each of the quick steps counts";
}

TEST_F(Pages, ComeBackWhenTheTouchIsCancelled) {
    QVPageView& view = add(5, 3);
    Finger finger(test, {400, 200});
    finger.move({-300, 0}, 5);
    // The finger is still down here and lives until the test ends, so the return is due to the
    // cancel alone.
    test.engine.touches().cancelAll();
    test.pass(0.5);
    EXPECT_EQ(view.offset().x, -1600);
    EXPECT_TRUE(turns.empty());
}

TEST_F(Pages, OfACircleHaveNoEnds) {
    // From page 3 of 3 a drag to the left gives page 1, and the one back gives 3 again.
    add(3, 3, true);
    drag(-500, true);
    drag(500, true);
    EXPECT_THAT(turns, ElementsAre(1, 3));
}

TEST_F(Pages, OfAListAreAsHighAsItsView) {
    auto& list = test.scene().add(createListView({.size = {200, 400}, .canPageChange = true}));
    list.onCreateItem([](const ViewEntry&) { return nodeOf({200, 300}); });
    list.setDataAndReload(Data::list({1, 2, 3, 4}));
    // Four items of 300 make 1200, just three views of 400, so page 2 is at -400 although an item
    // is cut there.
    list.setMaxPage(3);
    const auto drag = [&](Vec2 way) {
        Finger(test, {100, 200}).move(way, 3);
        test.pass(1);
        return list.getCurPage();
    };
    EXPECT_EQ(drag({0, 80}), 2);
    EXPECT_EQ(list.offset().y, -400);
    EXPECT_EQ(drag({180, 70}), 2) << "too steep";
    EXPECT_EQ(drag({0, 54}), 2) << "too short";
    EXPECT_EQ(list.offset().y, -400) << "it doesn't rest between two pages";
    EXPECT_EQ(drag({0, 80}), 3);
    // Already on the last page, so the same drag changes nothing.
    EXPECT_EQ(drag({0, 80}), 3);
    EXPECT_EQ(drag({0, -80}), 2);

    list.setDataAndReload({});
    EXPECT_EQ(list.rowCount(), 0);
}

TEST_F(Pages, HaveADotEach) {
    QVPageBar bar({.max_page = 3});
    EXPECT_EQ(bar.size(), (Size{104, 20}));
    bar.setMaxPage(5);
    EXPECT_EQ(bar.children().size(), 5);
    bar.setMaxPage(0);
    EXPECT_EQ(bar.size(), Size{});
}

}  // namespace
