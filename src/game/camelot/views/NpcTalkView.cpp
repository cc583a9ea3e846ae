/*
 * Draws the frame of a talk once and its page as often as needed. init loads the frame and keeps
 * the node for the page; refresh empties that node, loads a new page from page_ and lets the
 * derived class add its rows through fill. The show methods are the building blocks for fill, and
 * they also register the rows as controls that can be found by ID.
 */
#include "game/camelot/views/NpcTalkView.h"

#include "engine/nodes/Sprite.h"
#include "game/camelot/views/CamelotDialogLayout.h"
#include "game/task/views/TaskRewardPictures.h"
#include "game/update/Updater.h"
#include "ui/lists/ListInArea.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Controls.h"
#include "ui/widgets/QVButton.h"

/// A list that fills a node of the layout and doesn't scroll.
static QVScrollList& addFixedList(Node& area, Vec2 gridSpace = {}) {
    QVScrollList& list = addListIn(area, gridSpace);
    list.setTouchable(false);
    return list;
}

// Has to run before the first refresh, which needs container_. A derived class that overrides init
// must call this one first.
void NpcTalkView::init() {
    Layout& screen = add(Layout::load("camelotDlg.layout"));
    setSize(screen.size());
    screen.part("background").setVisible(gUpdater->isNeedDownloadCamelotPackage());
    onTouch([](const Touch&) { return TouchAnswer::Claim; });
    screen.part<QVButton>("btnClose").onClicked([this] { close(); });
    container_ = &screen.part("page");
}

// Everything on the old page is destroyed here, so no reference to a part of it may be kept from
// one refresh to the next.
void NpcTalkView::refresh() {
    container_->removeChildren();
    Layout& parts = container_->add(Layout::load("camelotDlgPage.layout"));
    parts.part("portrait").add(createBust()).setAnchor(anchor::bottom);
    parts.part<Label>("name").setText(page_.name);
    parts.part<Label>("content").setText(page_.content);
    // Hidden before fill, so that a talk which never calls showRewards has no heading over an
    // empty space.
    parts.part("rewardTitle").setVisible(false);
    fill(parts);
    // Comes last, when fill has already registered the page's controls.
    tellEntered();
}

std::unique_ptr<Node> NpcTalkView::createBust() const { return std::make_unique<Sprite>(page_.img + ".png"); }

void NpcTalkView::close() { gSceneMgr->getScene().removeView(*this); }

void NpcTalkView::showTasks(Layout& parts, const std::vector<NpcTask>& tasks, Light light,
                            std::function<void(const NpcTask&)> chosen) const {
    QVScrollList& list = addFixedList(parts.part("tasks"), {0, 5});
    for (const NpcTask& task : tasks) {
        // Lights the rows that share the kind of the first task, so the caller must sort by kind
        // if they are to stand together. If the first is of kind Grow, no row is lit.
        const bool isLit =
            light == Light::LeadingKind && task.kind == tasks.front().kind && task.kind != TaskKind::Grow;
        // The row keeps its own copy of the task, because the vector may be a local one of the
        // caller and be gone by the time of the tap.
        auto row = CamelotDialogLayout::createTaskLayout(task.title, task.titleColor, isLit,
                                                         [chosen, task] { chosen(task); });
        row->setName(task.id);
        list.addBindNode(task.id, std::move(row));
    }
    list.layout();
    int number = 0;
    // Numbers follow the order of the list from 1: three tasks become btn_task_1 to btn_task_3.
    for (const auto& item : list.getAllBindItems())
        gControls->registerControlID(text::of("btn_task_", ++number), {.ctrl = *item.node});
}

void NpcTalkView::showReply(Layout& parts, std::function<void()> answered) const {
    Node& row =
        parts.part("reply").add(CamelotDialogLayout::creatTaskDlgLayout(page_.task, std::move(answered)));
    gControls->registerControlID("btn_task_1", {.ctrl = row});
}

void NpcTalkView::showRewards(Layout& parts) const {
    const auto rewards = entriesOf(page_.questReword);
    parts.part("rewardTitle").setVisible(!rewards.empty());
    addFixedList(parts.part("rewards")).initWithArray(rewards, [](const auto& entry) {
        return CamelotDialogLayout::createRewordLayout(entry.first, entry.second);
    });
}
