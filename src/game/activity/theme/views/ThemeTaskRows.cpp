#include "game/activity/theme/views/ThemeTaskRows.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/CaptionedLine.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>
#include <utility>

std::unique_ptr<Layout> createThemeTaskRow(const ThemeTaskRow& task, std::function<void()> claim) {
    auto row = Layout::load("themeTaskRow.layout");
    row->part<Label>("text").setText(_T(task.task_key, task.condition));
    row->part("rewards").add(createRewardIcons(
        task.reward,
        {.iconSize = 64, .gap = 11, .maxWidth = row->part("rewards").size().width, .inList = true}));
    row->part<QVButton>("btnClaim").onClicked(std::move(claim));
    return row;
}

void showThemeTaskState(const Layout& row, double reached, double condition, ThemeRowState state) {
    using enum ThemeRowState;
    showLine(row, "progress", "rank_key_6", text::of(std::min(reached, condition), "/", condition));
    row.part("btnGo").setVisible(state == Going);
    row.part("ended").setVisible(state == Ended);
    row.part("btnClaim").setVisible(state == Claimable || state == Waiting);
    row.part<QVButton>("btnClaim").setIsEnabled(state == Claimable);
    row.part("taken").setVisible(state == Taken);
}
