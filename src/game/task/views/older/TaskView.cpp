/*
 * Lists the player's tasks in two scrolling lists, of which the tabs show one at a time. The first
 * holds the current main task and the branch tasks, the second the growth tasks. Events rebuild
 * only the list they concern. A growth row's button requests the reward, while a button of the
 * first list closes the dialog and then leads to the task's place or shows a message.
 */
#include "core/messages/GlobalEvent.h"
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMessages.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskScreenMessages.h"
#include "game/task/TaskTables.h"
#include "game/task/panel/TaskWays.h"
#include "game/task/views/older/TaskViewRow.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/lists/ListInArea.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/widgets/QVTabBar.h"

#include <algorithm>

namespace {

// Tab numbers count from 1, in the order of the captions given to createTabBar.
constexpr int plotTab = 1, growthTab = 2;

// Main and branch tasks have separate tables because only the branch tasks have a way for LevelUp.
constexpr taskWay::Entry<TaskType> mainWays[] = {
    {TaskType::Story, taskWay::throughPortal},
    {TaskType::Arena, taskWay::toArena},
};
constexpr taskWay::Entry<TaskType> branchWays[] = {
    {TaskType::Story, taskWay::throughPortal},
    {TaskType::LevelUp, [](const std::string&) { gSceneMgr->enterMainCity(); }},
    {TaskType::Arena, taskWay::toArena},
};

/// Those that have come furthest first, and among these by their numbers.
TaskMgr::Tasks sorted(TaskKind kind) {
    TaskMgr::Tasks tasks = gTaskMgr->getTaskData(kind);
    // Greatest state first. The sort has to be stable to keep the manager's order among equals:
    // states 1, 3, 1 become 3, 1, 1 with the two ones in their former order.
    std::ranges::stable_sort(tasks, std::greater{}, &Task::state);
    return tasks;
}

/// All open tasks, in a tab for the story and one for growth.
class TaskView : public QVCommonFrame {
public:
    // Any value other than growthTab opens the story tab.
    explicit TaskView(const TaskList& list)
        : QVCommonFrame({.title = "word_task", .style = FRAME_STYLE::eBig, .hasBackground = false}),
          intoView_(list.intoView == growthTab ? growthTab : plotTab) {}

    void onClose() override {
        // Only closing takes the ActivitySets view away too; the buttons of the rows call
        // removeFromScene directly and leave it.
        gSceneMgr->getScene().removeView<ActivitySets>();
        removeFromScene();
    }

private:
    void createBase() override {
        Layout& page = content().add(Layout::load("taskView.layout"));
        plot_ = &addListIn(page.part("nodePlot"), {0, 4});
        growth_ = &addListIn(page.part("nodeGrow"), {0, 4});
        createPlotView();
        setHeroGrowthView();

        // Main and branch tasks share one list, so a change of either kind rebuilds it whole.
        const auto plotChanged = [this](const auto&) { createPlotView(); };
        gEvent->addTaskListener<CHANGE_MAIN_TASK_STATE>(scope(), plotChanged);
        gEvent->addTaskListener<CHANGE_BRANCH_TASK_STATE>(scope(), plotChanged);
        gEvent->addTaskListener<GET_GROW_TASK_REWARD>(scope(), [this](const auto&) { setHeroGrowthView(); });
        gTaskMgr->growthChecked.connect(scope(), [this] { setHeroGrowthView(); });

        auto& tabs = page.part("tabs").add(
            createTabBar({.data = {{"word_plot"}, {"word_growUp"}}, .size = {300, 45}}));
        tabs.getBtnByIndex(plotTab).setName("tabPlot");
        tabs.getBtnByIndex(growthTab).setName("tabGrowth");
        tabs.tabClicked.connect(scope(), [this](int tab) {
            plot_->setVisible(tab == plotTab);
            growth_->setVisible(tab == growthTab);
        });
        // Comes after the handler is connected, as the handler is what hides the other list.
        tabs.setSelectIndex(intoView_);
    }

    void createPlotView() {
        TaskMgr::Tasks tasks = sorted(TaskKind::Branch);
        // Inserted after the sort, so the main task stays on top whatever its state. The pointer
        // is null when there is none.
        if (const Task* main = gTaskMgr->getNowMQTask()) tasks.insert(tasks.begin(), *main);
        plot_->initWithArray(tasks, [this](const Task& task) {
            // The handler holds its own copy of the task, since the local vector is gone by the
            // time of a click.
            return createTaskViewRow(task, [this, task] {
                task.state == TaskState::Accept ? addNewFunToAllTaskType(task) : clickActionBtn();
            });
        });
    }

    void setHeroGrowthView() {
        growth_->initWithArray(sorted(TaskKind::Grow), [](const Task& task) {
            // The dialog stays open here, and the list is rebuilt when GET_GROW_TASK_REWARD
            // arrives.
            return createTaskViewRow(task, [id = task.id] { gTaskMgr->requests.getTaskRewardRequest(id); });
        });
    }

    /// Tasks were once taken and handed in by a walk to their person in Camelot.
    static void clickActionBtn() {
        removeFromScene();
        showMsg("卡美洛已经删除");
    }

    void addNewFunToAllTaskType(const Task& task) {
        removeFromScene();
        if (task.kind == TaskKind::Main)
            taskWay::follow(mainWays, task.row().getType(), task.id);
        else
            taskWay::follow(branchWays, task.row().getType(), task.id);
    }

    // The view is removed by its message type, the same TaskList under which the row below
    // registers it.
    static void removeFromScene() { gSceneMgr->getScene().removeView<TaskList>(); }

    const int intoView_;
    QVScrollList* plot_ = nullptr;
    QVScrollList* growth_ = nullptr;
};

const ViewRow<TaskView> row{"app.View.Task.TaskView", TaskList{}};

}  // namespace
