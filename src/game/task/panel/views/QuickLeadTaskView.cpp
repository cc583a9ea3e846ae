/*
 * Keeps the latest line of each kind of task and rebuilds all rows when an event makes one of them
 * differ. Between entering and leaving, events reach `update`, which stores and compares the line;
 * `redraw` then makes the rows, fits the panel to them, places the arrow and reports the new
 * height. Taps are handed to `quickLead`. Rows last only until the next redraw, so the arrow
 * remembers a kind and finds its row again through the stored lines.
 */
#include "game/task/panel/views/QuickLeadTaskView.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/tables/CommonEnums.h"
#include "engine/nodes/NineSlice.h"
#include "game/army/queues/QueueMessages.h"
#include "game/city/CityMessages.h"
#include "game/lord/LordMessages.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskMgr.h"
#include "game/task/panel/QuickLead.h"
#include "game/task/panel/views/QVGuideArrow.h"
#include "game/task/panel/views/TaskPanelRow.h"
#include "ui/lists/QVScrollList.h"
#include "ui/screens/BaseView.h"
#include "ui/screens/Controls.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <map>

namespace {

constexpr float width = QueueViewCellSize.width;
constexpr Size DEF_SIZE{width, 50}, MAX_SIZE{width, 180};
constexpr TaskRowStyle rowStyle{
    .width = width, .textWidthBesideGift = width - 50, .above = 5, .below = 10, .lightInset = {16, 6}};

// The second tag lets an arrow that is still waiting for its delay be stopped.
constexpr int slideTag = 1, Create_Guide_Arrow_Action_TAG = 10102;
constexpr float slideTime = 0.5f, arrowDelay = 0.3f, tapPause = 1;
constexpr const char* tutorialTarget = "task_main_rend";

TaskRowLook lookOf(const TaskLine& line) {
    // A locked row gets neither gift nor light, whatever its state.
    if (line.isLocked) return {line.name(), QVColor::gray, line.lockText(), QVColor::red};
    // A main row is lit in every state but `Accept`; the others only when they are complete.
    return {.title = line.title(),
            .titleColor = line.titleColor(),
            .description = line.descriptionWithCount(),
            .hasGift = line.isComplete(),
            .isLit = line.kind == TaskKind::Main ? line.state != TaskState::Accept : line.isComplete()};
}

/// The current growth, main and branch task, beside the left bar of the main screen. It is placed by its top
/// left corner and grows downwards.
class QuickLeadTaskView : public BaseView {
public:
    QuickLeadTaskView() {
        setName("quickLead");
        setAnchor(anchor::leftTop);
        setSize(DEF_SIZE);
        area_ = &make<Node>();
        ground_ = &area_->make<NineSlice>("new_scale9_60_circle_texture.png", DEF_SIZE);
        ground_->setAnchor(anchor::leftBottom);
        ground_->setOpacity(204);
        list_ = &area_->make<QVScrollList>(ScrollListOptions{.viewSize = DEF_SIZE, .stacked = true});
        list_->setName("taskList");
        list_->setAnchor(anchor::leftBottom);
        // Bound to `scope()` and not to `listening_`, so `onExit` doesn't end it.
        gQuestions->obey<PopQuickLeadTaskView>(scope(), [this](const auto& pop) { showPop(pop.out); });
    }

private:
    void onEnter() override {
        using enum TaskKind;
        updateOn<CHANGE_MAIN_TASK_ID, CHANGE_MAIN_TASK_STATE, FINISH_ALL_MAIN_TASK_ID>(Main);
        updateOn<CHANGE_BRANCH_TASK_ID, CHANGE_BRANCH_TASK_STATE, FINISH_ALL_BRANCH_TASK_ID>(Branch);
        updateOn<GET_GROW_TASK_REWARD, REFRESH_GROW_TASK, FINISH_ALL_GROW_TASK_ID>(Grow);
        // The lord's level can unlock a task, and the castle's level changes the line that follows
        // the last main task.
        updateOn<LORD_LVUP, BUILDING_LVUP>(Main);
        updateOn<LORD_LVUP>(Branch);
        // The manager hears every event that can advance a growth task.
        gTaskMgr->growthChecked.connect(listening_, [this] { update(Grow); });
        gNotificationCenter->addEventListener<REMOVE_MAIN_TASK_GUIDE_ARROW>(
            listening_, [this](const auto&) { dismissArrow(); });
        // Catches up with what changed while nothing was listening. It also gives every slot an
        // entry in `lines_`, which `rowOf` needs because `at` throws for a missing kind.
        for (const TaskKind kind : quickLead::slots()) lines_[kind] = quickLead::lineOf(kind);
        redraw();
    }

    void onExit() override {
        listening_.end();
        if (arrow_) arrow_->remove();
    }

    template <class... Events>
    void updateOn(TaskKind kind) {
        (gEvent->addTaskListener<Events>(listening_, [this, kind](const Events&) { update(kind); }), ...);
    }

    void update(TaskKind kind) {
        const auto line = quickLead::lineOf(kind);
        // The line is stored even when it isn't drawn. Going from `Complete` to `Reward` leaves
        // the old row standing; the successor then differs from the stored line and is drawn.
        const bool hasChanged = std::exchange(lines_[kind], line) != line;
        // A task that was just handed in is not drawn: its successor follows at once.
        if (hasChanged && !(line && line->state == TaskState::Reward)) redraw();
    }

    void redraw() {
        list_->clearBindItem();
        for (const TaskKind kind : quickLead::slots())
            if (const auto& line = lines_[kind]) list_->addBindNode(line->id, createRow(*line));
        // The layout has to come first, since the heights below are taken from it. Rows of 120 in
        // all give a panel of 120; rows of 260 stop at 180 and scroll.
        list_->layout();

        setSize({width, std::min(list_->content().size().height, MAX_SIZE.height)});
        list_->setView({0, 0, width, size().height});
        list_->scrollToTop();
        ground_->setSize(size());
        placeArrow();
        _GSN(UPDATE_TASK_LAYOUT_SIZE{size().height});
        // The tutorial's target is a child of a row that was just replaced, so it is offered again
        // after each redraw.
        if (!gTaskMgr->guideLine.isGuideTaskOver()) offerFirstRow();
    }

    std::unique_ptr<Node> createRow(const TaskLine& line) {
        // The row keeps a copy of its line, so a tap acts on the task as it was drawn.
        auto row = std::make_unique<TaskPanelRow>(rowStyle, lookOf(line), [this, line] { onTapped(line); });
        row->setName(line.id);
        // A panel that is slid in starts no new arrow.
        if (isExpanded_ && quickLead::callsForArrow(line)) {
            // On a child, because the list stops the actions of its cells.
            const auto point = [this, kind = line.kind] { pointAt(kind); };
            row->child("taskTitle")
                ->run(act::sequence({act::wait(arrowDelay), act::call(point)}),
                      Create_Guide_Arrow_Action_TAG);
        }
        // Reached for each row that is made, so again on every redraw and not just when the state
        // changes.
        quickLead::claimIfAutomatic(line);
        return row;
    }

    Node* rowOf(TaskKind kind) const {
        const auto& line = lines_.at(kind);
        const auto* item = line ? list_->find(line->id) : nullptr;
        return item ? item->node : nullptr;
    }

    void onTapped(const TaskLine& line) {
        // The lock belongs to the panel: for one second after a tap no row reacts, and a double
        // tap follows the way once.
        if (std::exchange(isTapLocked_, true)) return;
        after(tapPause, [this] { isTapLocked_ = false; });
        // Stopped here directly, because `dismissArrow` leaves waiting arrows alone as long as the
        // guide tasks last.
        if (const Node* row = rowOf(line.kind)) cancelArrowOf(*row);
        _GSN(REMOVE_MAIN_TASK_GUIDE_ARROW{});
        quickLead::follow(line);
    }

    void offerFirstRow() {
        constexpr float inset = 6;
        // Withdrawn before the search for a row, so that no stale target stays when the first slot
        // is empty.
        gControls->cancelRegisterControlID(tutorialTarget);
        Node* row = rowOf(quickLead::slots().front());
        if (!row) return;
        Node& target = row->make<Node>();
        target.setSize({width - 2 * inset, row->size().height - 2 * inset});
        target.align(anchor::centre, row->size().at(anchor::centre));
        gControls->registerControlID(tutorialTarget, {.ctrl = target});
    }

    // --- The arrow

    /// The main row takes the arrow from the growth row, and never the other way round.
    void pointAt(TaskKind kind) {
        if (arrow_ && kind != TaskKind::Main) return;
        if (!arrow_) arrow_ = area_->make<QVGuideArrow>(Vec2{-1, 0});
        arrow_->setName("taskArrow");
        pointedAt_ = kind;
        placeArrow();
    }

    void placeArrow() {
        if (!arrow_) return;
        const Node* row = rowOf(pointedAt_);
        // After a redraw the row may be gone, and then the arrow goes as well.
        if (!row || !quickLead::needsArrow()) return arrow_->remove();
        // The row lies within the list and the arrow in `area_`, so the point goes by way of the
        // screen. The tip ends 5 units right of the row.
        arrow_->setPosition(area_->fromScreen(row->toScreen(row->size().at(anchor::right))) + Vec2{5, 0});
    }

    static void cancelArrowOf(const Node& row) {
        row.child("taskTitle")->stop(Create_Guide_Arrow_Action_TAG);
    }

    void dismissArrow() {
        if (taskNumber(gTaskMgr->getNowMQTaskId()) <= LAST_GUIDE_TASK_ID) return;
        if (arrow_) return arrow_->remove();
        // With no arrow in sight, one may still be waiting in any of the rows.
        for (const auto& item : list_->getAllBindItems()) cancelArrowOf(*item.node);
    }

    void showPop(bool expanded) {
        // Asking for the present state again must not restart the slide.
        if (std::exchange(isExpanded_, expanded) == expanded) return;
        // Shown before it slides in, but hidden only after it has slid out, so both movements are
        // seen.
        if (expanded) area_->setVisible(true);
        area_->run(act::sequence({act::moveTo(slideTime, {expanded ? 0 : -width, 0}),
                                  expanded ? act::show() : act::hide()}),
                   slideTag);
    }

    std::map<TaskKind, std::optional<TaskLine>> lines_;
    Node* area_;  ///< all that slides
    Node* ground_;
    QVScrollList* list_;
    // Lives in `area_`. Empty means that no arrow stands, which the checks above rely on.
    Weak<Node> arrow_;
    TaskKind pointedAt_{};
    Scope listening_;
    bool isExpanded_ = true;
    bool isTapLocked_ = false;
};

}  // namespace

std::unique_ptr<Node> newQuickLeadTaskView() {
    return gTaskMgr->isLogin() ? std::make_unique<QuickLeadTaskView>() : nullptr;
}
