/*
 * Drives fixed frames by taps at places measured from the middle of the screen. The tests cover
 * who is asked to close a frame, how long a shared instance lives and what a typed confirmation
 * answers.
 */
#include "ui/dialogs/QVFixedFrame.h"

#include "core/TestCore.h"
#include "engine/Finger.h"
#include "ui/dialogs/QVCommonVertifyFrame.h"

#include <gtest/gtest.h>

namespace {

class FixedFrames : public testing::Test {
protected:
    FixedFrames() : scene(core.enter(SceneId::CityScene)) {}
    void tap(Vec2 fromMiddle) { const Finger finger(core, Vec2{568, 320} + fromMiddle); }

    TestCore core;
    BaseScene& scene;
};

TEST_F(FixedFrames, AskTheirOwnerToCloseThem) {
    int asked = 0;
    auto& frame = showDialog(std::make_unique<QVCommonMinFrame>());
    core.pass(0.6);
    // This tap uses up the single answer to a tap beside the frame, so the later one at the same
    // place asks nobody, even though a function is set by then.
    tap({400, 0});  // nobody to ask yet
    frame.setCloseBtnFun([&] { ++asked; });
    tap({0, 0});
    tap({400, 0});
    EXPECT_EQ(asked, 0) << "one tap beside the frame is answered";
    tap({255, 150});
    EXPECT_EQ(asked, 1) << "the close button always";
}

TEST_F(FixedFrames, CanBeSharedUntilTheyClose) {
    auto& mail = QVFixedFrame::getInstance<QVMailCommonFrame>();
    core.pass(0.6);
    EXPECT_EQ(&QVFixedFrame::getInstance<QVMailCommonFrame>(), &mail);
    // While removal is off, a tap beside the frame leaves it in the layer.
    mail.enableRemove(false);
    tap({400, 0});
    ASSERT_EQ(scene.getUILayer().children().size(), 1);
    mail.enableRemove(true);
    tap({400, 0});
    EXPECT_TRUE(scene.getUILayer().children().empty());
    // The shared frame is gone after the tap, so this makes a new one; "mail" must not be used any
    // more.
    QVFixedFrame::getInstance<QVMailCommonFrame>();
    EXPECT_EQ(scene.getUILayer().children().size(), 1);
}

TEST_F(FixedFrames, AWordHasToBeTyped) {
    std::string answers;
    const auto ask = [&](bool mustMatch) {
        scene.openView(TypedConfirmation{.answered = [&](bool typed) { answers += typed ? "yes " : "no "; },
                                         .mustMatch = mustMatch});
        core.pass(0.6);
    };
    // Focuses the field, enters the text and presses the confirming button.
    const auto type = [&](const char* word) {
        tap({0, 0});
        core.window().post(TextEvent{word});
        core.pass(0.1);
        tap({0, -92});
    };
    ask(true);
    type("y");
    EXPECT_EQ(answers, "");
    // The rejected "y" is still in the field, so this completes "yES", which is accepted
    // regardless of case.
    type("ES");
    EXPECT_EQ(answers, "yes ");

    ask(false);
    // Without mustMatch a wrong word closes the view and answers no.
    type("never");
    ask(true);
    tap({240, 130});
    EXPECT_EQ(answers, "yes no no ");
    ask(true);
    // A tap beside the view closes it without any answer.
    tap({400, 0});
    EXPECT_EQ(scene.getView<TypedConfirmation>(), nullptr);
    EXPECT_EQ(answers, "yes no no ");
}

}  // namespace
