/*
 * Drives the dialog of an NPC: which tasks its greeting lists, and when choosing one hands it in,
 * which is at once if there are no lines to say and after the last answer otherwise.
 */
#include "game/task/TaskLogicControler.h"

#include "game/task/TaskTables.h"
#include "game/task/TestTasks.h"

#include <gtest/gtest.h>

TEST(NpcDialog, OffersThreeTasksAndThoseToHandInFirst) {
    TestTasks game;
    for (const char* id : {"BQ_31", "BQ_32", "BQ_33"})
        task_branch.overlay(id, {.type = {21}, .npc_a = "10001", .npc_b = "10001"});
    gTaskMgr->updateTaskInfo(
        readJson(R"({"BQ_31": {"fn": 1}, "BQ_32": {"fn": 2}, "BQ_33": {"fn": 3}})").data);
    std::string offered;
    for (const NpcTask& task : greetingOf("10001", [](const NpcTask&) {}).tasks) offered += task.id + ' ';
    // States 3 and 2 go first. MQ_210 then takes the last of the three places, so BQ_31 in state 1
    // drops out.
    EXPECT_EQ(offered, "BQ_33 BQ_32 MQ_210 ");

    showNPCDlg("10001");
    game.pass(0.1s);
    game.choose("frame.BQ_33");
    EXPECT_EQ(game.handIns(), 1u) << "there is nothing to say";
}

TEST(NpcDialog, TakesATaskBackWhenAllIsSaid) {
    TestTasks game(R"({"main": "MQ_210", "states": {"MQ_210": 3}})");
    showNPCDlg("10001");
    game.pass(0.1s);
    game.choose("frame.MQ_210");
    EXPECT_EQ(game.handIns(), 0u);
    game.answerAll();
    EXPECT_EQ(game.handIns(), 1u);
}
