#include "game/task/TaskLogicControler.h"

#include "base/Files.h"
#include "base/TemporaryFolder.h"
#include "core/TestCore.h"
#include "engine/Resources.h"

#include <gtest/gtest.h>

namespace {

class NpcDialog : public testing::Test {
protected:
    NpcDialog() {
        files::write(folder_ / "langConfig_en.json", R"({"npc_name_10003": "Merlin",
            "task_dialog_MQ_7_1": "Help us.", "task_dialog_MQ_7_2": "How?",
            "task_dialog_MQ_7_3": "Build a farm.", "task_dialog_MQ_7_4": "I will."})");
        core.engine.resources().addRootInFront(folder_.path());
        gLanguage->init();
        core.enter(SceneId::CityScene);
        gQuestions->answer<TasksOfNpc>(scope, [this](const TasksOfNpc&) { return tasks; });
        gQuestions->obey<ShowNpcDialogPage>(scope, [this](const auto& shown) { page = shown.page; });
        gQuestions->obey<AcceptTask>(scope, [this](const auto& task) { done += "accepted " + task.id; });
        gQuestions->obey<CompleteTask>(scope, [this](const auto& task) { done += "completed " + task.id; });
    }
    std::string offered() {
        std::string ids;
        for (const NpcTask& task : greetingOf("10003", [](const NpcTask&) {}).tasks) ids += task.id + ' ';
        return ids;
    }
    void listenTo(NpcTask task) {
        page = greetingOf("10003", [](const NpcTask&) {});
        page.onChosen(task);
        core.frame();
    }

    TestCore core;
    Scope scope;
    TasksOfNpc::Answer tasks;
    NpcDialogPage page;
    std::string done;

private:
    TemporaryFolder folder_;
};

}  // namespace

TEST_F(NpcDialog, OffersThreeTasksAndThoseToHandInFirst) {
    EXPECT_EQ(offered(), "");
    tasks = {.complete = {{"MQ_1"}, {"BQ_2"}}, .doing = {{"BQ_3"}, {"BQ_4"}}, .offered = {{"BQ_5"}}};
    EXPECT_EQ(offered(), "MQ_1 BQ_2 BQ_3 ");
}

TEST_F(NpcDialog, ATaskIsAcceptedWhenAllIsSaid) {
    listenTo({.id = "MQ_7", .state = TaskState::Get, .reward = {.exp = 50}});
    EXPECT_EQ(page.name.text, "Merlin");
    EXPECT_EQ(page.content.text + page.task.text, "Help us.How?");
    EXPECT_FALSE(page.isLast);
    page.onAnswered();
    core.frame();
    EXPECT_EQ(page.content.text, "Build a farm.");
    EXPECT_TRUE(page.isLast);
    EXPECT_EQ(page.questReword.exp, 50);
    EXPECT_EQ(done, "");
    page.onAnswered();
    EXPECT_EQ(done, "accepted MQ_7");
}

TEST_F(NpcDialog, ATaskWithoutLinesIsSettledAtOnce) {
    listenTo({.id = "MQ_7", .state = TaskState::Complete});
    EXPECT_EQ(done, "completed MQ_7");
}
