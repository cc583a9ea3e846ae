/*
 * Opens message boxes, presses their buttons and checks the answers their receiver gets. The
 * fixture keeps the latest answer in "last", through which a test also closes the box. Boxes with
 * a prompt_key can be ticked, and a remembered tick lets a later question be answered without
 * showing a box.
 */
#include "ui/dialogs/QVMsgBox.h"

#include "core/TestCore.h"
#include "engine/nodes/Touches.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/screens/Controls.h"

#include <gtest/gtest.h>

namespace {

class QVMsgBoxTest : public testing::Test {
protected:
    QVMsgBoxTest() {
        services.make<Controls>();
        services.make<PromptMarks>();
        core.enter(SceneId::CityScene);
    }
    // Members are destroyed in reverse order, services before the core. Ending the scene here lets
    // its boxes go while the services still exist.
    ~QVMsgBoxTest() { core.engine.endScene(); }

    // Returns null if the question is answered by an earlier tick; "last" is filled even then.
    QVMsgBox* ask(MsgBoxOptions options) {
        options.text = "word_ok";
        QVMsgBox* box =
            createMsgBox(scope, std::move(options), [this](const MsgBoxAnswer& answer) { last = answer; });
        core.pass(0.6);
        return box;
    }
    void tap(const Node& node) {
        core.engine.touches().tap(node.toScreen(node.size().at(anchor::centre)));
        core.pass(0.1);
    }
    // Needs a box that has a tick, since the result of the search is dereferenced unchecked.
    void tick(QVMsgBox& box) { tap(*findTick(box)); }
    static Node* findTick(const Node& node) {
        if (Node* found = node.child("tick")) return found;
        for (const auto& child : node.children())
            if (Node* found = findTick(*child)) return found;
        return nullptr;
    }

    TestCore core;
    Services services;
    Scope scope;
    MsgBoxAnswer last;
};

TEST_F(QVMsgBoxTest, TellsTheButtonAndLeavesClosingToTheReceiver) {
    const Weak<QVMsgBox> box = ask({.type = MsgBoxType::eQuery});
    tap(*box->getButtons()[1]);
    EXPECT_EQ(last.btnTag, 2);
    EXPECT_FALSE(last.confirmed);
    tap(*box->getButtons()[0]);
    EXPECT_TRUE(last.confirmed);
    // Two answers came from the same box: a press doesn't close it, the receiver does.
    ASSERT_TRUE(box);
    last.close();
    EXPECT_FALSE(box);

    // Nobody waits for the answer.
    const Weak<QVMsgBox> note = createMsgBox({.text = "word_ok"});
    core.pass(0.6);
    tap(*note->getButtons()[0]);
    EXPECT_FALSE(note);
}

TEST_F(QVMsgBoxTest, ClosesWhenNobodyWaitsForTheAnswerAnyMore) {
    const Weak<QVMsgBox> box = ask({});
    // With the scope the receiver's connection ends, and the box must not stay behind waiting for
    // it.
    scope.end();
    core.pass(2);
    EXPECT_FALSE(box);
}

TEST_F(QVMsgBoxTest, TheTutorialFindsTheNewestBox) {
    ask({});
    const QVMsgBox* newest = ask({.type = MsgBoxType::eQuery});
    // Two boxes are open now, and the name has to lead to the confirming button of the second.
    EXPECT_EQ(gControls->getControlById("btn_msgbox_confirm")->ctrl.get(), newest->getButtons()[0]);
}

TEST_F(QVMsgBoxTest, ATickCountsOnlyWithAYes) {
    const MsgBoxOptions buy{.type = MsgBoxType::eQuery, .prompt_key = "buy"};
    QVMsgBox* box = ask(buy);
    tick(*box);
    // The second button is the no, so the tick made before it must not be remembered.
    tap(*box->getButtons()[1]);
    box->remove();  // as a receiver may do, or a change of the scene
    box = ask(buy);
    ASSERT_TRUE(box) << "cancelled, so it is asked again";

    tick(*box);
    tap(*box->getButtons()[0]);
    last.close();
    // Cleared so that the checks below see the answer given without a box, not the one from the
    // press.
    last = {};
    EXPECT_FALSE(ask(buy));
    EXPECT_TRUE(last.confirmed && last.bNotPrompt);
}

TEST_F(QVMsgBoxTest, SomeQuestionsStartTicked) {
    const MsgBoxOptions raid{.type = MsgBoxType::eQuery, .prompt_key = "promp_key_dungeon_purchase_raids"};
    QVMsgBox* box = ask(raid);
    // This box starts ticked, so the tap removes the tick. The next box starts without it, and the
    // same tap sets it.
    tick(*box);
    tap(*box->getButtons()[0]);
    last.close();
    box = ask(raid);
    ASSERT_TRUE(box) << "the player took the tick away";
    tick(*box);
    tap(*box->getButtons()[0]);
    last.close();
    EXPECT_FALSE(ask(raid));
}

// With isEnableBtn the button follows the tick in both directions.
TEST_F(QVMsgBoxTest, TheLastButtonCanWaitForTheTick) {
    QVMsgBox* box = ask({.prompt_key = "sure", .isEnableBtn = true});
    EXPECT_FALSE(box->getButtons()[0]->isEnabled());
    tick(*box);
    EXPECT_TRUE(box->getButtons()[0]->isEnabled());
    tick(*box);
    EXPECT_FALSE(box->getButtons()[0]->isEnabled());
}

}  // namespace
