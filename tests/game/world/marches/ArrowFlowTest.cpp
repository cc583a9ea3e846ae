/*
 * Checks where arrows stand on a march line, without drawing any. The flows built for a way from
 * the origin are turned into text by arrowsOf(), so that one string shows positions, order and,
 * for fading flows, opacity. The last test looks at the strip used for long ways: its length, its
 * number of arrows and its centre.
 */
#include "game/world/marches/ArrowFlow.h"

#include "base/Text.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

constexpr float step = arrowFlow::ArrowSize;

/// "0 32 64": how far the arrows are from the start, after a share of their way.
std::string arrowsOf(const ArrowFlows& flows, float share = 0) {
    std::string places;
    for (const ArrowFlow& flow : flows)
        for (int arrow = 0; arrow < flow.arrows; ++arrow) {
            const auto [at, opacity] = flow.at(arrow, share);
            places += text::of(places.empty() ? "" : " ", std::lround(at.x));
            // Opacity is told in sixths, so "16/5" is an arrow at 16 with five sixths.
            if (flow.fade != ArrowFlow::Fade::None) places += text::of("/", std::lround(6 * opacity));
        }
    return places;
}

}  // namespace

TEST(ArrowFlow, AFullLineHasAnArrowForEachWholeStep) {
    const struct {
        float steps;
        const char *atFirst, *halfAStepLater;
    } cases[] = {{3, "0 32 64", "16 48 80"}, {2.5f, "0 32", "16 48"}, {0.9f, "", ""}};
    for (const auto& [steps, atFirst, later] : cases) {
        const ArrowFlows flows = arrowFlow::whole({}, {steps * step, 0});
        EXPECT_EQ(arrowsOf(flows), atFirst);
        // Half a step as a share of the whole steps: for 2.5 steps it is 0.5 / 2, a quarter of 64,
        // which moves arrows by 16. The lower bound of 1 avoids a division by zero for 0.9 steps.
        EXPECT_EQ(arrowsOf(flows, 0.5f / std::max(1.0f, std::floor(steps))), later);
    }
}

TEST(ArrowFlow, AtTheEndsArrowsFadeOutAndIn) {
    EXPECT_EQ(arrowsOf(arrowFlow::fadingEnds({}, {3205, 0})),
              "16/5 32/4 48/3 64/2 80/1 0/6 3120/1 3136/2 3152/3 3168/4 3184/5 3104/0");
    // 130 holds four whole steps, 128, and the closing stretch starts three steps earlier, at 32.
    EXPECT_EQ(arrowsOf(arrowFlow::fadingEnds({}, {130, 0})), "16/5 32/4 48/3 64/2 80/1 0/6 112/5 32/0");
    EXPECT_EQ(arrowsOf(arrowFlow::fadingEnds({}, {10, 0})), "");
    EXPECT_EQ(arrowsOf(arrowFlow::ends({}, {15 * step, 0})), "32 64 96 128 160 0 320 352 384 416 448 288");
}

TEST(ArrowFlow, TheStripStaysUnderTheScreenButOnTheLine) {
    const float strip = arrowFlow::stripLength({960, 640});
    EXPECT_EQ(strip, 36 * step);
    EXPECT_EQ(arrowFlow::strip({}, {100000, 0}, strip)[0].arrows, 35) << "however long the way is";
    const Vec2 to{100 * step, 0};
    // The strip is 36 steps long, so its centre stays 18 steps or more from both ends: 2 becomes
    // 18, and 99 becomes 100 - 18 = 82.
    const struct {
        Vec2 screen;
        float centre;
    } cases[] = {{{50 * step, 300}, 50 * step}, {{2 * step, -90}, 18 * step}, {{99 * step, 0}, 82 * step}};
    for (const auto& [screen, centre] : cases)
        EXPECT_EQ(arrowFlow::stripCentre({}, to, strip, screen).x, centre) << screen.x;
}
