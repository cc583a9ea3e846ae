/*
 * Follows one floating message through its life: it slides in, takes a tap on its button and
 * slides out, telling both ends as events. The steps of time lie just before and after the second
 * a slide takes.
 */
#include "ui/prompts/QVFloatMsgView.h"

#include "core/TestCore.h"
#include "core/messages/PlotEvents.h"
#include "engine/nodes/Touches.h"
#include "ui/screens/Controls.h"

#include <gtest/gtest.h>

TEST(QVFloatMsgView, SlidesInAndOutAndTellsSo) {
    TestCore core;
    core.enter(SceneId::CityScene);
    std::string told;
    const Scope scope;
    gEvent->addTaskListener<FloatMsgShow>(
        scope, [&](const FloatMsgShow& event) { told += event.bShow ? "shown " : "gone "; });
    int clicks = 0;
    // Held weakly, so that it turns false once the closed view is destroyed.
    const Weak<QVFloatMsgView> news =
        QVFloatMsgView::show({.id = "EXPH3", .num = 3, .text1 = Finished{"A gift"}, .btntext = "word_ok"});
    news->onBtnClicked([&] { ++clicks; });
    core.pass(0.9);
    EXPECT_EQ(told, "");
    core.pass(0.2);
    EXPECT_EQ(told, "shown ");
    // The position is the centre of 324, so the right edge ends 5 before the screen's.
    EXPECT_NEAR(news->position().x + 324 / 2, core.engine.screen().width - 5, 1);

    const Node& button = *gControls->getControlById("btn_float_msg_ok")->ctrl.get();
    core.engine.touches().tap(button.toScreen(button.size().at(anchor::centre)));
    core.pass(0.1);
    EXPECT_EQ(clicks, 1);
    news->onClose();
    core.pass(1.1);
    EXPECT_FALSE(news);
    EXPECT_EQ(told, "shown gone ");
}
