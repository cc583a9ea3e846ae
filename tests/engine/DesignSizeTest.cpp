/*
 * Checks the design size chosen for a range of frames, from wide phones to upright screens.
 */
#include "engine/DesignSize.h"

#include <gtest/gtest.h>

namespace {

TEST(DesignSize, FillsEveryFrameThatIsWideEnough) {
    // 800 x 480 keeps 640 in height, and 800 * 640 / 480 gives the width 1066.667. An upright 1080
    // x 1920 gets 1024 x 768, which isn't its own shape.
    const struct {
        int width, height;
        Size design;
    } frames[] = {
        {1136, 640, {1136, 640}},       {1024, 768, {1024, 768}},       {1334, 750, {1334, 750}},
        {800, 480, {1066.667f, 640}},   {2560, 1440, {1137.778f, 640}}, {2048, 1536, {1024, 768}},
        {2208, 1242, {1333.333f, 750}}, {2732, 2048, {1024, 767.625f}}, {1080, 1920, {1024, 768}},
        {900, 640, {960, 682.667f}},    {960, 1080, {1024, 768}},
    };
    for (const auto& frame : frames) {
        const Size design = designSizeFor(frame.width, frame.height);
        EXPECT_NEAR(design.width, frame.design.width, 1e-2) << frame.width;
        EXPECT_NEAR(design.height, frame.design.height, 1e-2) << frame.width;
    }
}

}  // namespace
