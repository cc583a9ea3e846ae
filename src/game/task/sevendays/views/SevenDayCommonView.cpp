/*
 * Builds a page of tasks as a list of cells, and offers the reward icons that other pages share.
 * Each cell reads its state from the manager's record and writes nothing itself: its claim button
 * sends a request, and the cell redraws when `changed` follows. The page listens to `claimed`
 * instead, because a claim alters the order of the rows and the list has to be built again. Cells
 * with a deadline also redraw on every tick.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "core/messages/GlobalEvent.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/text/RichText.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/task/TaskMessages.h"
#include "game/task/sevendays/SevenDayMessages.h"
#include "game/task/sevendays/SevenDayTaskMgr.h"
#include "game/task/sevendays/views/SevenDayPages.h"
#include "game/task/sevendays/views/SevenDayTaskWays.h"
#include "game/task/views/GoalOffers.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <cmath>

namespace {

const SevenDayRecord& recordOf(int day) { return gSevenDayTaskMgr->record(sevenDay::flagOf(day)); }

/// One task: its text, progress and rewards, and a button that claims it or leads to where it is done.
class SevenDayTaskCell : public Node {
public:
    explicit SevenDayTaskCell(const SevenDayTaskRow& task)
        : task_(task), row_(add(Layout::load("sevenDayTaskRow.layout"))) {
        setName(task.id);
        setSize(row_.size());
        addDescription();
        showSevenDayGoods(row_, task.reward);
        row_.part<QVButton>("btnClaim").onClicked([this] { gSevenDayTaskMgr->claim(task_); });
        row_.part<QVButton>("btnGo").onClicked([this] { go(); });

        if (task.isRecharge() && task.panel_sort == TAB_TYPE::WEAL) {
            // Fixed once, when the cell is made: with a duration of 86400 at 22:00 by the device,
            // it lies 7200 seconds ahead. The floor matches getAgingTime, which also works in
            // whole seconds. Later only the server's clock is compared with it.
            deadline_ = std::floor(getServerTime()) + getAgingTime(task.duration_time);
            row_.part<QVButton>("btnGo").setText("word_PAYMENT");
            // Only these rows show a count-down, so the others need no redraw each second.
            gSevenDayTaskMgr->ticked.connect(scope(), [this] { showAction(); });
        }
        gSevenDayTaskMgr->changed.connect(scope(), [this] { refresh(); });
        // The end of the tasks changes no record and sends no `changed`, yet it turns open rows
        // into ended ones.
        gEvent->addTaskListener<SEVEN_DAY_TASK_EVENT_RESIDE_OVER>(
            scope(), [this](const SEVEN_DAY_TASK_EVENT_RESIDE_OVER&) { showAction(); });
        refresh();
    }

private:
    void addDescription() {
        Node& area = row_.part("description");
        auto& text = area.make<RichText>(
            RichTextOptions{.size = 18, .color = QVColor::orange, .width = area.size().width});
        text.setMarkup(getDesString(task_));
        text.align({0, 0.5f}, {0, area.size().height / 2});
    }

    void refresh() {
        showProgress();
        showAction();
    }

    /// A recharge row shows the diamonds bought so far, without the target.
    void showProgress() {
        // An unknown task has state 0, and so shows an empty count.
        const std::int64_t state = recordOf(task_.day).taskOf(task_).state, target = task_.target();
        auto& progress = row_.part<LayoutBox>("progress");
        progress.setVisible(task_.progress_bar);
        row_.part<Label>("caption").setText(_TC("word_schedule"));
        row_.part("diamond").setVisible(deadline_.has_value());
        // The count stops at the target: 12 of 10 reads "10/10".
        row_.part<Label>("count").setText(
            Finished{deadline_ ? text::of(state) : text::of(std::min(state, target), "/", target)});
        // Last, since the texts and the visible parts decide the widths.
        progress.layOut();
    }

    void showAction() {
        const SevenDayRecord& record = recordOf(task_.day);
        const bool isClaimed = record.taskOf(task_).isClaimed, isClaimable = record.checkTaskMatch(task_);
        // Only a task that is neither claimed nor claimable can be open or ended.
        const bool isUnearned = !isClaimed && !isClaimable;
        // Rounded up, so the last second shows as 1, and the row closes as soon as the deadline is
        // reached.
        const double left = deadline_ ? std::ceil(*deadline_ - getServerTime()) : 0;
        // Both limits hold for a recharge row: the event must still allow the task, and the row's
        // own deadline must lie ahead.
        const bool isOpen = isUnearned && !record.hasEnded(task_) && (!deadline_ || left > 0);
        showOffer(row_, isClaimed     ? GoalOffer::Taken
                        : isClaimable ? GoalOffer::Claimable
                        : isOpen      ? GoalOffer::Going
                                      : GoalOffer::Ended);
        row_.part("deadline").setVisible(isOpen && deadline_);
        if (isOpen && deadline_) row_.part<Label>("timeLeft").setText(Finished{getTimeString(left)});
    }

    void go() const {
        const auto route = routeOf(task_);
        // A task that leads nowhere leaves the screen open.
        if (!route) return;
        // The screen closes before the jump. From here on only the local route is used, so the
        // cell's own members are no longer needed.
        gSceneMgr->getScene().removeView<SevenDayTaskList>();
        gJumpEntryMgr->goTo(route->key, route->params);
    }

    // A reference to the table's row, not a copy; the row has to outlive the cell.
    const SevenDayTaskRow& task_;
    Layout& row_;
    // Being set is also what marks the row as one with diamonds and a count-down.
    std::optional<double> deadline_;  ///< of a recharge row, on the server's clock
};

class SevenDayCommonView : public Node {
public:
    SevenDayCommonView(int day, TAB_TYPE panel) : day_(day), panel_(panel) {
        setSize({sevenDayPageWidth, sevenDayPageHeight});
        list_ = &addListIn(*this);
        gSevenDayTaskMgr->claimed.connect(scope(), [this](const SevenDayTaskRow& task) {
            // Claims on other pages leave this list's order as it is.
            if (task.day == day_ && task.panel_sort == panel_) updateList();
        });
        updateList();
    }

private:
    void updateList() {
        // Makes new cells for the whole page, with the claimed ones last. The pointers lead to
        // table rows, which is what the cells refer to afterwards.
        list_->initWithArray(recordOf(day_).getListedTasks(day_, panel_),
                             [](const auto* task) { return std::make_unique<SevenDayTaskCell>(*task); });
    }

    int day_;
    TAB_TYPE panel_;
    QVScrollList* list_;
};

}  // namespace

std::unique_ptr<Node> createSevenDayCommonView(int day, TAB_TYPE panel) {
    return std::make_unique<SevenDayCommonView>(day, panel);
}

void showSevenDayGoods(Layout& row, const Amounts<double>& goods) {
    // The area in the layout sets the greatest width of the icons and centres them vertically.
    Node& area = row.part("rewards");
    area.add(createRewardIcons(goods,
                               {.iconSize = 70, .gap = 2, .maxWidth = area.size().width, .inList = true}))
        .align({0, 0.5f}, {0, area.size().height / 2});
}
