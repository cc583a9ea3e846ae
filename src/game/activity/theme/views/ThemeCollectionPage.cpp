/*
 * Shows how far the common collection has come, as a ladder of steps and as a list of tasks with
 * their rewards. The constructor copies the tasks from the config, starts the countdown and the
 * notices, draws the ladder and makes the rows. After that, refresh runs once and then on each
 * change the manager reports, and sets the two counts and the state of the rows from the present
 * record. A claim goes to the manager's getReward with the number of the step, counted from 1 at
 * the lowest.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/drawing/Shader.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/activity/theme/ThemeActivityMgr.h"
#include "game/activity/theme/views/ThemeHead.h"
#include "game/activity/theme/views/ThemeNotices.h"
#include "game/activity/theme/views/ThemePages.h"
#include "game/activity/theme/views/ThemeTaskRows.h"
#include "ui/icons/ItemLook.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVProgressBar.h"

namespace {

/// What all players collect together climbs a ladder, and each step has a reward for everybody.
class ThemeCollectionPage : public Node {
public:
    // Needs at least one collection task, since the constructor and showLadder call back() on
    // tasks_. listThemeEntries offers this page only when the config has such rows.
    ThemeCollectionPage()
        : tasks_(gThemeActivityMgr->config().getTaskDataByType(theme::collection)),
          coin_(theme::coinOf(gThemeActivityMgr->info().state.coins)),
          page_(add(Layout::load("themeCollection.layout"))) {
        showThemeBanner(page_, Words::key(tasks_.back().picture_key));
        const auto& times = gThemeActivityMgr->info().task_time_arr;
        // If the record has no time for this type, no countdown is started and the time box stays
        // as the layout has it.
        if (const auto time = times.find(theme::collection); time != times.end())
            countThemePhases(page_, time->second.start_time, time->second.end_time, time->second.reward_time);
        Node& notices = page_.part("notices");
        notices.make<ThemeNotices>(notices.size());
        page_.part<Label>("ladderHint").setText(_T("activity_tips6", item::getNameById(coin_)));
        showLadder();

        auto& list = addListIn(page_.part("tasks"), {0, 4});
        // The list gets the tasks in reverse, highest step first, so index counts down as the rows
        // are made. With five tasks the first row is named task5, claims reward 5 and is stored in
        // rows_[4], which puts rows_ back into the order of tasks_.
        int index = int(tasks_.size());
        rows_.resize(tasks_.size());
        list.initWithArray(themeActivityConfig::Tasks(tasks_.rbegin(), tasks_.rend()),
                           [&](const ThemeTaskRow& task) {
                               // The handler copies index before it is lowered below, so every
                               // button keeps the number of its own step.
                               auto row = createThemeTaskRow(
                                   task, [index] { gThemeActivityMgr->getReward(theme::collection, index); });
                               row->setName(text::of("task", index));
                               rows_[std::size_t(--index)] = row.get();
                               return row;
                           });
        gThemeActivityMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

private:
    void showLadder() {
        // Both are doubles so that the division keeps its fraction: a sum of 150 with a last
        // condition of 200 gives 0.75.
        const double total = gThemeActivityMgr->info().sum, last = tasks_.back().condition;
        auto& bar = page_.part<QVProgressBar>("ladder");
        bar.updateSale(float(total / last));
        for (const ThemeTaskRow& task : tasks_) {
            // The comparison is by address, which works only because the loop takes the rows by
            // reference; a copy would never be the last element.
            const bool isLast = &task == &tasks_.back();
            const float size = isLast ? 50 : 30;
            auto step = Layout::load("themeLadderStep.layout");
            auto& mark = step->part<Sprite>("mark");
            mark.setPicture(text::of("themact_collection_", isLast ? "big_" : "small_",
                                     gThemeActivityMgr->info().theme_id, ".png"));
            // Brings the mark to the wanted width whatever the picture measures: a small one 60
            // wide is scaled by 0.5.
            mark.setScale(size / mark.size().width);
            if (total < task.condition) mark.setShader(Shader::grey());
            auto& icon = step->part<Sprite>("icon");
            icon.setPicture(itemPicture(item::getItemImgName(coin_)));
            icon.setScale(30 / icon.size().width);
            step->part<Label>("count").setText(Finished{text::of(task.condition)});
            // Steps are spaced by their condition, not evenly. On a bar 400 wide with a last
            // condition of 200, the step for 50 gets the offset 100 and the last one 400.
            step->align(anchor::bottom, {bar.size().width * float(task.condition / last), 0});
            page_.part("steps").add(std::move(step));
        }
    }

    void refresh() {
        const ActivityInfo& info = gThemeActivityMgr->info();
        // A coin the player has none of may be missing from the map, and then counts as 0.
        const auto own = info.state.coins.find(coin_);
        showThemeCount(page_, "own", _TC("M_box_tips21", item::getNameById(coin_)), coin_,
                       own == info.state.coins.end() ? 0 : own->second);
        showThemeCount(page_, "total", _TC("activity_tips5"), coin_, info.sum);
        const auto progress = info.state.task.find(theme::collection);
        for (std::size_t i = 0; i < rows_.size(); ++i) {
            // hasTaken counts the steps from 1, like getReward, while rows_ and tasks_ count from
            // 0.
            const bool isTaken = progress != info.state.task.end() && progress->second.hasTaken(int(i) + 1);
            const double condition = tasks_[i].condition;
            // Taken is asked first: a step whose reward was fetched still meets its condition and
            // would otherwise show as claimable.
            showThemeTaskState(*rows_[i], info.sum, condition,
                               isTaken                 ? GoalOffer::Taken
                               : info.sum >= condition ? GoalOffer::Claimable
                                                       : GoalOffer::Waiting);
        }
    }

    const themeActivityConfig::Tasks tasks_;  ///< the least first
    const std::string coin_;
    Layout& page_;
    std::vector<Layout*> rows_;  ///< in the same order
};

}  // namespace

std::unique_ptr<Node> createThemeCollectionPage() { return std::make_unique<ThemeCollectionPage>(); }
