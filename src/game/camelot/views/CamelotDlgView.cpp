#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "game/camelot/CamelotMessages.h"
#include "game/camelot/views/CamelotDialogLayout.h"
#include "game/guide/GuideTaskMessages.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskWays.h"
#include "game/task/views/TaskRewardPictures.h"
#include "ui/icons/Busts.h"
#include "ui/lists/ListInArea.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

/// A list that fills a node of the layout and doesn't scroll.
QVScrollList& addFixedList(Node& area, Vec2 gridSpace = {}) {
    QVScrollList& list = addListIn(area, gridSpace);
    list.setTouchable(false);
    return list;
}

/// The talk with a person of the city: a greeting with tasks to choose from, then the lines of that task,
/// page by page. `talk` opens it and turns the pages.
class CamelotDlgView : public BaseView {
public:
    explicit CamelotDlgView(NpcDialogPage page) : page_(std::move(page)) {}

    void init() override {
        screen_ = &add(Layout::load("camelotDlg.layout"));
        setSize(screen_->size());
        onTouch([](const Touch&) { return TouchAnswer::Claim; });
        screen_->part<QVButton>("btnClose").onClicked([this] { close(); });
        gQuestions->obey<ShowNpcDialogPage>(scope(), [this](const auto& order) { update(order.page); });
    }

private:
    void onEnter() override { update(page_); }

    void update(NpcDialogPage page) {
        page_ = std::move(page);
        Node& container = screen_->part("page");
        container.removeChildren();
        Layout& parts = container.add(Layout::load("camelotDlgPage.layout"));

        parts.part("portrait")
            .add(createSkeletonById(page_.npcId, "npc_name_" + page_.npcId))
            .setAnchor(anchor::bottom);
        parts.part<Label>("name").setText(page_.name);
        parts.part<Label>("content").setText(page_.content);
        showRewards(parts, entriesOf(page_.questReword));
        showTasks(parts.part("tasks"));
        if (!page_.task.text.empty()) showReply(parts.part("reply"));
        tellEntered();
    }

    void showTasks(Node& area) {
        std::vector<NpcTask> tasks = page_.tasks;
        std::ranges::stable_sort(tasks, {}, &NpcTask::kind);
        QVScrollList& list = addFixedList(area, {0, 5});
        for (const NpcTask& task : tasks) {
            const bool isLit = task.kind == tasks.front().kind && task.kind != TaskKind::Grow;
            auto row = CamelotDialogLayout::createTaskLayout(task.title, task.titleColor, isLit,
                                                             [this, task] { choose(task); });
            row->setName(task.id);
            list.addBindNode(task.id, std::move(row));
        }
        list.layout();
        int number = 0;
        for (const auto& item : list.getAllBindItems())
            gControls->registerControlID(text::of("btn_task_", ++number), {.ctrl = *item.node});
    }

    void showReply(Node& place) {
        Node& row = place.add(CamelotDialogLayout::creatTaskDlgLayout(page_.task, [this] { answer(); }));
        gControls->registerControlID("btn_task_1", {.ctrl = row});
    }

    static void showRewards(const Layout& parts, const Amounts<double>& rewards) {
        parts.part("rewardTitle").setVisible(!rewards.empty());
        addFixedList(parts.part("rewards")).initWithArray(rewards, [](const auto& entry) {
            return CamelotDialogLayout::createRewordLayout(entry.first, entry.second);
        });
    }

    void choose(const NpcTask& task) {
        if (page_.onChosen) page_.onChosen(task);
        if (page_.contentKey.empty()) return;
        const TaskStep step{task.id, int(task.state)};
        task.state == TaskState::Get ? tell(ClickMainTaskAcceptDialog{step})
                                     : tell(ClickMainTaskCompleteDialog{step});
    }

    void answer() {
        if (!page_.contentKey.empty()) tell(ClickMainTaskDialog{page_.contentKey});
        if (page_.onAnswered) page_.onAnswered();
        if (!page_.isLast) return;
        close();
        // The request to accept is still under way, so a stage task that was just taken counts as offered.
        const Task* main = gTaskMgr->getNowMQTask();
        if (main && main->state == TaskState::Get && main->isStory()) taskWay::toStage(main->id);
    }

    void close() { gSceneMgr->getScene().removeView<NpcDialogPage>(); }

    NpcDialogPage page_;
    Layout* screen_ = nullptr;
};

const ViewRow<CamelotDlgView> row{
    "app.View.Camelot.CamelotDlgView",
    NpcDialogPage{
        .npcId = "10001",
        .name = Finished{"Steward Aldous"},
        .content = Finished{"The granary is half empty, my lord, and winter will not wait."},
        .task = Finished{"Then the farm shall grow."},
        .questReword = {.item = Data::map({{"PW1", 2}}), .exp = 120, .res = Data::map({{"W", 1500}})},
        .isLast = true}};

}  // namespace
