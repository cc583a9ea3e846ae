/*
 * Checks how onClick tells a tap from a hold: a short touch calls the first function, a longer one
 * calls the second again and again with a growing count. The finger lifts when its object is
 * destroyed, so the braces and temporaries decide how long a touch lasts.
 */
#include "ui/widgets/Hold.h"

#include "engine/Finger.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class HoldTest : public testing::Test {
protected:
    HoldTest() {
        node.setSize({200, 200});
        onClick(
            node, [this] { ++taps; }, [this](int count) { counts.push_back(count); });
    }

    TestEngine test;
    Node& node = test.scene().make<Node>();
    int taps = 0;
    std::vector<int> counts;
};

}  // namespace

TEST_F(HoldTest, CountsUpToTenAndNoTapFollows) {
    Finger(test, {100, 100}).rest(0.4);
    EXPECT_EQ(taps, 1);
    EXPECT_THAT(counts, ElementsAre());
    {
        Finger finger(test, {100, 100});
        // A move of 15 is still part of the hold; the 25 in the next test ends it.
        finger.move({15, 0}).rest(0.9);
        EXPECT_THAT(counts, ElementsAre(1, 2));
        finger.rest(3);
    }
    test.pass(1);
    // The count stops at 10 but the calls go on until the finger lifts. The second that passes
    // afterwards adds none.
    EXPECT_THAT(counts, ElementsAre(1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 10, 10));
    EXPECT_EQ(taps, 1);
}

TEST_F(HoldTest, AMoveEndsItForGood) {
    Finger(test, {100, 100}).rest(0.6).move({25, 0}).move({-25, 0}).rest(1);
    // Coming back to where it began does not make a moved touch a tap either.
    Finger(test, {100, 100}).move({25, 0}).move({-25, 0});
    EXPECT_THAT(counts, ElementsAre(1));
    EXPECT_EQ(taps, 0);
}
