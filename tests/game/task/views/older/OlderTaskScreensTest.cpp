/*
 * Opens the older task list and checks that its rows follow the task manager: a closed task has a
 * disabled button, following a task closes the list, and a claimed growth task makes room for the
 * next one. States are written straight into gTaskMgr, so no task has to be played.
 */
#include "game/campaign/CampaignMessages.h"
#include "game/task/TaskScreenMessages.h"
#include "game/task/TestTasks.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

void setState(const std::string& id, TaskState state) {
    gTaskMgr->setStateByInfo(id, Data::map({{"fn", int(state)}}));
}

void open(TestTasks& game, const ViewArguments& view) {
    game.scene().openView(view)->setName("older");
    game.pass(1s);
}

bool isEnabled(TestGame& game, const char* button) {
    // The cast to a reference throws if the part is no QVButton, so a wrong part cannot pass for a
    // disabled button.
    return dynamic_cast<QVButton&>(game.part(button)).isEnabled();
}

}  // namespace

TEST(TaskView, ARowsButtonFollowsItsTask) {
    TestTasks game(R"({"main": "MQ_340"})");
    open(game, TaskList{});
    EXPECT_FALSE(isEnabled(game, "older.MQ_340.btnAction"));
    EXPECT_EQ(game.text("older.MQ_340.requirement"), "Opens at lord level 13");
    expectSoundScreen(game);
    game.choose("older.BQ_30.btnAction");
    EXPECT_EQ(game.text("prompt"), "Camelot is closed.");
    EXPECT_FALSE(game.has("older"));

    open(game, TaskList{});
    setState("MQ_340", TaskState::Accept);
    // The request is answered here with a note of its task id, and heard() returns that note.
    gQuestions->obey<RunToTransferMatrix>(game.scope, [&](const auto& way) { game.note(way.taskId); });
    game.choose("older.MQ_340.btnGo");
    EXPECT_EQ(game.heard(), "MQ_340");
    EXPECT_FALSE(game.has("older"));
}

TEST(TaskView, GrowthRewardsComeFirstAndTheirClaimBringsTheNextTask) {
    TestTasks game(R"({"growth": {"first": "GD_141", "second": "GD_70"}})");
    open(game, TaskList{});
    game.choose("tabGrowth");
    EXPECT_GT(game.box("older.GD_141").y, game.box("older.GD_70").y);
    EXPECT_FALSE(isEnabled(game, "older.GD_70.btnClaim"));
    expectSoundScreen(game);
    game.choose("older.GD_141.btnClaim");
    EXPECT_TRUE(game.has("older.GD_90") && !game.has("older.GD_141"));
}
