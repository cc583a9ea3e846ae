/*
 * Builds one row of the task list, with its texts, progress, rewards and a single button. A
 * TaskLine made from the task supplies the texts, counts and state, from which buttonOf chooses
 * the button. What a click does is left to the caller.
 */
#include "game/task/views/older/TaskViewRow.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/task/TaskTables.h"
#include "game/task/panel/TaskLine.h"
#include "game/task/views/TaskRewardPictures.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

namespace {

void showRewards(LayoutBox& line, const Task& task) {
    // A copy, so clearing its items does not touch the task.
    TaskReward reward = task.getReward();
    if (task.kind == TaskKind::Grow) reward.item = {};  // never granted
    for (const auto& [code, count] : entriesOf(reward)) {
        line.add(createRewardPicture(code));
        line.add(createLabel({.text = Finished{text::of('+', count, "  ")}, .color = QVColor::ricewhite}));
    }
    line.layOut();
}

void showProgress(QVProgressBar& bar, const TaskLine& line) {
    // 3 of 4 give 0.75; a need of 0 gives an empty bar instead of a division by zero.
    bar.updateSale(line.need_num > 0 ? float(line.cur_num) / float(line.need_num) : 0);
    bar.setRate(line.cur_num, line.need_num);
}

struct Button {
    const char* part;
    const char* caption;
    bool isEnabled = true;
};

Button buttonOf(const TaskLine& line) {
    const bool isComplete = line.state == TaskState::Complete;
    // Has to precede the checks of the state: an accepted growth task would otherwise get "btnGo"
    // instead of a disabled claim button.
    if (isComplete || line.kind == TaskKind::Grow) return {"btnClaim", "word_receive", isComplete};
    if (line.state == TaskState::Accept) return {"btnGo", "word_goTo"};
    // A locked task keeps its button, disabled, and the row states the requirement beside it.
    if (line.state == TaskState::Get) return {"btnAction", "word_accept", !line.isLocked};
    return {"btnAction", "task_fn_4", false};
}

}  // namespace

std::unique_ptr<Node> createTaskViewRow(const Task& task, std::function<void()> clicked) {
    const TaskLine line = TaskLine::of(task);
    const bool isMain = task.kind == TaskKind::Main, asksSomething = !task.row().params.empty();
    auto row = Layout::load("taskViewRow.layout");
    row->setName(task.id);
    row->part<Label>("name").setText(line.name());
    if (asksSomething) row->part<Label>("description").setText(line.description());
    // Progress is for tasks that have params and are not main tasks; a main task shows the caption
    // of its rewards instead.
    row->part("progress").setVisible(!isMain && asksSomething);
    showProgress(row->part<QVProgressBar>("progress"), line);
    row->part("rewardCaption").setVisible(isMain);
    showRewards(row->part<LayoutBox>("rewards"), task);
    if (line.isLocked && line.state == TaskState::Get)
        row->part<Label>("requirement").setText(line.lockText());

    const Button wanted = buttonOf(line);
    auto& button = row->part("button").add(
        createButton({.images = ButtonImages::green(), .text = wanted.caption, .enabled = wanted.isEnabled}));
    // The button is made here and not in the layout, so it is given the name of its role, by which
    // it can be found.
    button.onClicked(std::move(clicked)).setName(wanted.part);
    return row;
}
