/*
 * Reloads, drags and flings a list that creates its rows on demand, with heights that differ from
 * its estimate. expectFilled() is the shared check: it finds the run of existing rows and makes
 * sure they join, cover the view and are the content's only children. The tests compare screen
 * positions, where y grows upwards, because a wrong correction of an estimated height would show
 * there as a jump. The counter made tells how many rows were created in all.
 */
#include "ui/lists/LongList.h"

#include "engine/Finger.h"

#include <gtest/gtest.h>

#include <numeric>

namespace {

/// A view of 300 x 200 on rows whose heights lie between 40 and 130, while 100 is what the list expects.
class LongListTest : public testing::Test {
protected:
    LongListTest() {
        list.onCreateRow([this](int index) {
            ++made;
            auto row = std::make_unique<Node>();
            row->setSize({300, heightOf(index)});
            return row;
        });
    }
    // The product comes first, then the remainder: index 3 gives 111 % 91 = 20 and a height of 60,
    // while index 0 gives 40.
    static float heightOf(int index) { return float(40 + index * 37 % 91); }
    /// Rows join without gap or overlap and fill the view. Returns the first and the last one.
    std::pair<int, int> expectFilled() {
        // row() is null for a row that doesn't exist at the moment, so the first one found begins
        // the run in view.
        int first = 0;
        while (first < list.rowCount() && !list.row(first)) ++first;
        int last = first;
        while (list.row(last + 1)) ++last;
        for (int i = first; i < last; ++i)
            EXPECT_EQ(list.row(i)->box().y, list.row(i + 1)->box().top()) << "row " << i;
        // The first row may reach above the view's top at 200 and the last one below 0. This holds
        // only for lists higher than the view, so short lists must not be checked with it.
        EXPECT_GE(list.row(first)->toScreen({0, heightOf(first)}).y, 200);
        EXPECT_LE(list.row(last)->toScreen({}).y, 0);
        // Rows left behind in the content after scrolling out would make this count larger than
        // the run.
        EXPECT_EQ(int(list.content().children().size()), last - first + 1);
        EXPECT_LE(last - first, 5) << "only what is in view exists";
        return {first, last};
    }

    TestEngine test;
    LongList& list = test.scene().make<LongList>(LongListOptions{.size = {300, 200}});
    int made = 0;
};

TEST_F(LongListTest, MakesOnlyTheRowsInViewFromEitherEnd) {
    list.reload(10'000, LongList::Show::Bottom);
    EXPECT_EQ(expectFilled().second, 9'999);
    EXPECT_EQ(list.row(9'999)->toScreen({}).y, 0);
    list.reload(10'000, LongList::Show::Top);
    EXPECT_EQ(expectFilled().first, 0);
    EXPECT_EQ(list.row(0)->toScreen({0, heightOf(0)}).y, 200);
    // Both reloads together: at most six rows for each end, out of ten thousand.
    EXPECT_LE(made, 12);

    // Heights of 40 and 77 make 117, less than the view's 200, so Bottom can't be honoured without
    // a gap above.
    list.reload(2, LongList::Show::Bottom);
    EXPECT_EQ(list.row(0)->toScreen({0, heightOf(0)}).y, 200) << "a short list stands at the top";
}

TEST_F(LongListTest, FewRowsThatAreHigherThanExpectedStillBeginAtTheWantedEnd) {
    // Four rows at the expected 100 would fill the 400 exactly; the true heights make 560, 800 and
    // 1560, so the list has to correct its place after creating them.
    for (const float height : {140, 200, 390}) {
        auto& few = test.scene().make<LongList>(LongListOptions{.size = {300, 400}});
        few.onCreateRow([&](int) {
            auto row = std::make_unique<Node>();
            row->setSize({300, height});
            return row;
        });
        few.reload(4, LongList::Show::Top);
        EXPECT_EQ(few.row(0)->toScreen({0, height}).y, 400) << height;
        few.reload(4, LongList::Show::Bottom);
        EXPECT_EQ(few.row(3)->toScreen({}).y, 0) << height;
    }
}

TEST_F(LongListTest, ADragLeadsFromEndToEndWithoutAJump) {
    list.reload(40, LongList::Show::Bottom);
    const auto dragTo = [&](float way, int end) {
        // The limit turns a row that never comes into a failed expectation after the loop instead
        // of an endless test.
        for (int drags = 0; drags < 90 && !list.row(end); ++drags) {
            // The second row in view is followed, as the first may leave the view during the drag.
            const int seen = expectFilled().first + 1;
            const float before = list.row(seen)->toScreen({}).y;
            Finger finger(test, {100, 100});
            finger.move({0, way / 2}).move({0, way / 2}).rest(0.2);
            // The first 10 of the way don't move the rows: for a way of 60 the row goes up by 50,
            // for -60 down by 50. It is measured while the finger is still down, before any
            // movement after its release.
            if (list.row(seen))
                EXPECT_EQ(list.row(seen)->toScreen({}).y, before + way - (way > 0 ? 10 : -10)) << seen;
        }
        test.pass(1);
        expectFilled();
        EXPECT_TRUE(list.row(end));
    };
    dragTo(-60, 0);
    dragTo(60, 39);
}

TEST_F(LongListTest, AFlingEndsWithinTheList) {
    list.reload(12, LongList::Show::Top);
    // An upward fling leads towards the bottom of the list, a downward one towards its top.
    for (const float way : {30.0f, -30.0f}) {
        for (int flings = 0; flings < 6; ++flings) {
            { Finger(test, {100, 100}).move({0, way * 3}, 3); }
            test.pass(4);
            expectFilled();
        }
        EXPECT_TRUE(way > 0 ? list.isAtBottom() : list.isAtTop());
    }
}

TEST_F(LongListTest, NewRowsLeaveTheReaderWhereHeIs) {
    list.reload(50, LongList::Show::Bottom);
    // Offset 0 is the bottom, so this moves 900 up from the newest row before ten more are added
    // below.
    list.setOffset({0, -900});
    const auto [first, last] = expectFilled();
    const float before = list.row(last)->toScreen({}).y;
    list.reload(60, LongList::Show::Same);
    EXPECT_EQ(list.row(last)->toScreen({}).y, before);

    list.reload(60, LongList::Show::Bottom);
    // At 300 the last row is higher than the view, which is why row 58 must be gone after the
    // layout.
    list.row(59)->setSize({300, 300});
    list.layOut();
    EXPECT_EQ(list.row(59)->toScreen({}).y, 0) << "the newest row has grown and is still seen to its end";
    EXPECT_FALSE(list.row(58));
}

}  // namespace
