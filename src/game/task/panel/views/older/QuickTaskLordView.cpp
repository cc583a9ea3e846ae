/*
 * Shows up to three task rows in a frame whose height follows them. Any task event between
 * entering and leaving runs `redraw`, which asks `quickTaskLord` for the lines, makes all rows
 * anew, fits the frame and then hands the new rows to the tutorial and the guide. Nothing is
 * compared with the previous lines, so an event that changes nothing also rebuilds the list and
 * scrolls it to the top.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "engine/layout/Layout.h"
#include "game/hud/OlderHudMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskMgr.h"
#include "game/task/TaskScreenMessages.h"
#include "game/task/TaskTables.h"
#include "game/task/panel/QuickTaskLordRules.h"
#include "game/task/panel/views/TaskPanelRow.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/Controls.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <map>

namespace {

using enum TaskKind;

constexpr float width = 280, innerWidth = 260;
constexpr float headHeight = 45, mostListHeight = 240, rowGap = 10;
constexpr TaskRowStyle rowStyle{.width = width,
                                .textWidthBesideGift = 205,
                                .below = 5,
                                .giftOnTop = true,
                                .lightInset = {width - innerWidth, 0}};

// During the guide a finished branch task stays unlit while a finished growth task is lit. A main
// task is lit once it is past `Accept`, and during the guide also in that state if it is a story
// or stage task.
bool isLit(const TaskLine& line) {
    const bool isGuideOver = gTaskMgr->guideLine.isGuideTaskOver();
    if (line.kind != Main) return line.isComplete() && (line.kind == Grow || isGuideOver);
    const TaskType type = taskRowOf(line.id).getType();
    return line.state != TaskState::Accept ||
           (!isGuideOver && (type == TaskType::Story || type == TaskType::Stage));
}

TaskRowLook lookOf(const TaskLine& line) {
    // A blank task still gets a row, which carries its id and takes taps but has no words, gift or
    // light.
    if (quickTaskLord::isBlank(line)) return {};
    // A locked row keeps its description, without the count.
    if (line.isLocked)
        return {Finished{text::of(line.name().text, " (", _T("word_locked").text, ')')}, QVColor::red,
                line.description()};
    return {.title = line.title(),
            .titleColor = line.titleColor(),
            .description = line.descriptionWithCount(),
            .hasGift = line.isComplete(),
            .isLit = isLit(line)};
}

/// The task tracker of the older main screen: main, growth and branch task in a frame with a title.
class QuickTaskLordView : public BaseView {
public:
    void init() override {
        frame_ = &add(Layout::load("quickTaskLord.layout"));
        head_ = &frame_->part("head");
        const auto hide = [] { tell(ShowTaskQuickGuide{false}); };
        frame_->part<QVButton>("btnClose").onClicked(hide);
        // The strip hides the panel as soon as it is pressed, and claims the rest of the touch
        // too.
        frame_->part("strip").onTouch([hide](const Touch& touch) {
            if (touch.phase == TouchPhase::Began) hide();
            return TouchAnswer::Claim;
        });
        list_ = &make<QVScrollList>(
            ScrollListOptions{.viewSize = {width, 220}, .gridSpace = {0, rowGap}, .stacked = true});
        list_->setName("taskList");
        list_->setAnchor(anchor::leftBottom);
    }

private:
    void onEnter() override {
        kinds_ = {Main, Grow, Branch};
        // A kind whose first task comes later stays out until the panel enters again.
        std::erase_if(kinds_, [](TaskKind kind) { return gTaskMgr->getTaskData(kind).empty(); });
        // `LORD_LVUP` is needed only once, because each redraw covers all kinds.
        redrawOn<CHANGE_MAIN_TASK_STATE, CHANGE_MAIN_TASK_ID, FINISH_ALL_MAIN_TASK_ID, LORD_LVUP>();
        redrawOn<CHANGE_BRANCH_TASK_STATE, CHANGE_BRANCH_TASK_ID, FINISH_ALL_BRANCH_TASK_ID>();
        redrawOn<GET_GROW_TASK_REWARD, FINISH_ALL_GROW_TASK_ID>();
        gTaskMgr->growthChecked.connect(listening_, [this] { redraw(); });
        // Drawn before the entry is told, so whoever hears of it finds the rows in place.
        redraw();
        tellEntered();
    }

    void onExit() override {
        listening_.end();
        tellExited();
    }

    template <class... Events>
    void redrawOn() {
        (gEvent->addTaskListener<Events>(listening_, [this](const Events&) { redraw(); }), ...);
    }

    void redraw() {
        list_->clearBindItem();
        // Borrowed pointers: the list owns the rows, and the next redraw clears them.
        std::map<TaskKind, Node*> rows;
        for (const TaskKind kind : kinds_) {
            const auto line = quickTaskLord::lineOf(kind);
            if (!line) continue;
            std::function<void()> tapped;
            // A locked row is given no function, and so takes no touches.
            if (!line->isLocked) tapped = [line] { quickTaskLord::onTouchTaskLoad(*line); };
            auto row = std::make_unique<TaskPanelRow>(rowStyle, lookOf(*line), tapped);
            row->setName(line->id);
            rows[kind] = row.get();
            list_->addBindNode(line->id, std::move(row));
        }
        list_->layout();
        // A branch row alone doesn't keep the list visible. This has to be settled before
        // `fitFrame`, which gives a hidden list no height and leaves only the head.
        list_->setVisible(rows.contains(Main) || rows.contains(Grow));
        fitFrame();

        // The control named the old main row, so it is withdrawn even if no new one follows.
        gControls->cancelRegisterControlID("task_main_rend");
        if (rows.contains(Main))
            gControls->registerControlID(
                "task_main_rend", {.ctrl = *rows[Main], .size = Size{innerWidth, rows[Main]->size().height}});
        const GuideLine& guide = gTaskMgr->guideLine;
        // The branch row is chosen only if `bolDoQuickBqGuide` holds and `bolDoQuickMqGuide`
        // doesn't; otherwise it is the main row. For a kind without a row the map yields null,
        // which `refreshGuideNode` accepts.
        refreshGuideNode(rows[!guide.bolDoQuickMqGuide() && guide.bolDoQuickBqGuide() ? Branch : Main]);
    }

    void fitFrame() {
        // Rows of 300 in all give a list of 240 that scrolls and a panel of 285; a hidden list
        // gives 45.
        const float listHeight =
            list_->isVisible() ? std::min(list_->content().size().height, mostListHeight) : 0;
        list_->setView({0, 0, width, listHeight});
        list_->scrollToTop();
        setSize({width, listHeight + headHeight});
        frame_->setSize(size());
        frame_->part("ground").setSize(size());
        // Heights count from the bottom, so this puts the head right on top of the list.
        head_->setPosition({0, listHeight});
    }

    /// The place at which a guide may point: half-way up the row that it leads to.
    static void refreshGuideNode(Node* row) {
        if (!row) return;
        // A child of the row, so it goes with it and has to be made again in each redraw.
        Node& point = row->make<Node>();
        point.setName("guideNode");
        point.setSize({5, 5});
        point.align(anchor::leftTop, {200, row->size().height / 2});
    }

    std::vector<TaskKind> kinds_;  ///< from the top: those that had a task when the panel entered
    Layout* frame_ = nullptr;
    Node* head_ = nullptr;
    QVScrollList* list_ = nullptr;
    Scope listening_;
};

// Nothing refers to this object by name: its construction ties the view to its path and to the
// `QuickTaskLord` message.
const ViewRow<QuickTaskLordView> row{"app.View.Task.QuickTaskLordView", QuickTaskLord{}};

}  // namespace
