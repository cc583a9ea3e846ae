/*
 * Lists the tasks of one type with their progress and lets the player claim a reward or go where
 * the task is done. The rows are made once in the constructor, and refresh() matches them with the
 * player's progress whenever the manager reports a change. Tasks, rows and reward numbers all
 * follow the order of the list.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/ThemeMessages.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemePages.h"
#include "game/activity/theme/views/ThemeTaskRows.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVButton.h"

namespace {

/// The tasks of one type, each of which asks for more than the one before.
class ThemeTaskPage : public Node {
public:
    explicit ThemeTaskPage(int type)
        : type_(type),
          tasks_(gThemeActivityMgr->config().getTaskDataByType(type)),
          page_(add(Layout::load("themeTasks.layout"))) {
        // The banner is named by the first task, so the type must have at least one.
        showThemeBanner(page_, Words::key(tasks_.front().picture_key));
        isOver_ = countThemeTime(page_);
        auto& list = addListIn(page_.part("tasks"), {0, 4});
        int index = 0;
        list.initWithArray(tasks_, [&](const ThemeTaskRow& task) {
            // Rewards are numbered from 1 by their place in the list. The capture stores the
            // raised number, and the row's name below uses the same one.
            auto row = createThemeTaskRow(
                task, [type, index = ++index] { gThemeActivityMgr->getReward(type, index); });
            row->setName(text::of("task", index));
            row->part<QVButton>("btnGo").onClicked([type] {
                onClickGoBtn(type);
                gThemeActivityMgr->removeView<ThemeActivity>();
            });
            // The list owns the row; rows_[i] must stay the row of tasks_[i], as refresh() pairs
            // them by index.
            rows_.push_back(row.get());
            return row;
        });
        gThemeActivityMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

private:
    void refresh() {
        const auto& all = gThemeActivityMgr->info().state.task;
        const auto found = all.find(type_);
        const ThemeProgress own = found == all.end() ? ThemeProgress{} : found->second;
        for (std::size_t i = 0; i < rows_.size(); ++i) {
            const double condition = tasks_[i].condition;
            // The end of the event matters just for unreached goals: 60 of 100 is Going before it
            // and Ended after it, while 100 of 100 can still be claimed unless taken. The +1
            // matches the numbers sent with a claim.
            const GoalOffer state = own.num < condition        ? isOver_ ? GoalOffer::Ended : GoalOffer::Going
                                    : own.hasTaken(int(i) + 1) ? GoalOffer::Taken
                                                               : GoalOffer::Claimable;
            showThemeTaskState(*rows_[i], own.num, condition, state);
        }
        const bool countsDiamonds = type_ == 7 || type_ == 9;
        page_.part("count").setVisible(countsDiamonds);
        if (countsDiamonds) showThemeCount(page_, "count", _TC("scene_switch_tips2"), "D", own.num);
    }

    const int type_;
    const themeActivityConfig::Tasks tasks_;
    Layout& page_;
    std::vector<Layout*> rows_;
    bool isOver_ = false;  ///< only rewards can be claimed still
};

}  // namespace

std::unique_ptr<Node> createThemeTaskPage(int type) { return std::make_unique<ThemeTaskPage>(type); }
