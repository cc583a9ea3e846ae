/*
 * Draws bars at a given share and looks at one point just inside the filled part and one just
 * outside it. This is done for a picture and, except for the ring, for a stretched colour layer. A
 * second test covers shares out of range and filling over time.
 */
#include "engine/widgets/Bar.h"

#include "engine/Pixels.h"
#include "engine/nodes/ColorLayer.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

TEST(Bar, ShowsItsShareFromWhereItFills) {
    struct Case {
        BarFill fill;
        float share;
        Vec2 shown, hidden;  ///< shares of the bar's box
    };
    // Half a bar filled from the middle covers 0.25 to 0.75, so 0.27 is shown and 0.23 is not. The
    // ring runs clockwise from the top: 0.3 ends at 108 degrees, between the points at about 103
    // and 124, and 0.7 ends at 252, between 246 and 294.
    const Case cases[]{{BarFill::Left, 1.0f / 3, {0.32f, 0.5f}, {0.35f, 0.5f}},
                       {BarFill::Bottom, 1.0f / 3, {0.5f, 0.32f}, {0.5f, 0.35f}},
                       {BarFill::Middle, 0.5f, {0.27f, 0.5f}, {0.23f, 0.5f}},
                       {BarFill::Ring, 0.3f, {0.95f, 0.4f}, {0.95f, 0.2f}},
                       {BarFill::Ring, 0.7f, {0.05f, 0.3f}, {0.05f, 0.7f}}};
    for (const auto& [fill, share, shown, hidden] : cases) {
        Drawing drawing;
        const auto at = [&](Vec2 corner, Vec2 part) {
            return drawing.at(int(corner.x + part.x * 90), int(corner.y + part.y * 90));
        };
        Bar& uncovered = drawing.scene().make<Bar>(pictureOf(1, {red}), fill);
        uncovered.setScale(90);
        uncovered.setAnchor({});
        uncovered.setShare(share);
        EXPECT_EQ(at({}, shown), red) << int(fill);
        EXPECT_EQ(at({}, hidden), black) << int(fill);
        if (fill == BarFill::Ring) continue;

        drawing.drawAgain();
        Bar& stretched = drawing.scene().make<Bar>(std::make_unique<ColorLayer>(blue, Size{90, 90}), fill);
        // The layer is placed by its centre, so its 90 by 90 box begins at (500, 0), away from the
        // first bar.
        stretched.setPosition({545, 45});
        stretched.setShare(share);
        EXPECT_EQ(at({500, 0}, shown), blue) << int(fill);
        EXPECT_EQ(at({500, 0}, hidden), black) << int(fill);
    }
}

TEST(Bar, TakesAnyNumberAndFillsOverTime) {
    TestEngine test;
    Bar& bar = test.scene().make<Bar>(pictureOf(1, {red}));
    for (const auto& [asked, shown] :
         {std::pair{-1.0f, 0.0f}, {1.5f, 1.0f}, {std::nanf(""), 0.0f}, {0.2f, 0.2f}}) {
        bar.setShare(asked);
        EXPECT_EQ(bar.share(), shown);
    }

    int done = 0;
    bar.fillTo(1, 1, [&] { done += 1; });
    test.pass(0.5);
    // From 0.2 to 1 in one second, half the time gives 0.2 + 0.4 = 0.6.
    EXPECT_NEAR(bar.share(), 0.6, 0.05);
    // A new fill replaces the one under way, whose callback then never runs: done ends at 10 and
    // not 11.
    bar.fillTo(0, 0.1f, [&] { done += 10; });
    test.pass(1);
    EXPECT_EQ(bar.share(), 0);
    EXPECT_EQ(done, 10);
}

}  // namespace
