/*
 * Checks the sizes that frames of various styles end up with.
 */
#include "ui/dialogs/QVCommonFrame.h"

#include "core/TestCore.h"

#include <gtest/gtest.h>

namespace {

// Makes the inherited members public for the test.
struct Frame : QVCommonFrame {
    using QVCommonFrame::content;
    using QVCommonFrame::contentBackground;
    using QVCommonFrame::QVCommonFrame;
};

Frame& show(FrameOptions options) {
    // Without the opening effect the sizes can be read at once.
    options.dialog.needScale = false;
    return showDialog(std::make_unique<Frame>(std::move(options)));
}

}  // namespace

TEST(QVCommonFrame, NeverBecomesSmallerThanItsStyleAllows) {
    TestCore core;
    core.enter(SceneId::CityScene);
    EXPECT_EQ(show({}).size(), (Size{760, 475}));
    // Width and height are limited separately: 500 grows to 560, while 400 stays.
    EXPECT_EQ(show({.style = FRAME_STYLE::eMin, .size = {500, 400}}).size(), (Size{560, 400}));
    EXPECT_EQ(show({.style = FRAME_STYLE::eMidEx1, .size = {466, 480}}).size(), (Size{466, 480}));

    Frame& big = show({.style = FRAME_STYLE::eBig, .subContSize = {0, 40}});
    EXPECT_EQ(big.content().size(), (Size{898, 522}));
    // The 40 of subContSize are taken from the height: 522 - 40 = 482.
    EXPECT_EQ(big.contentBackground()->box(), (Rect{0, 0, 898, 482}));
}
