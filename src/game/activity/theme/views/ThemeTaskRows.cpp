/*
 * Builds the row of a theme task and shows its state in a separate step, so that a page can make a
 * row once and update it in place. The claim handler is set here, but "btnGo" gets its handler
 * from the caller.
 */
#include "game/activity/theme/views/ThemeTaskRows.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/task/views/GoalOffers.h"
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

void showThemeTaskState(const Layout& row, double reached, double condition, GoalOffer offer) {
    // Progress beyond the goal is cut off: 130 of 100 reads "100/100".
    showLine(row, "progress", "rank_key_6", text::of(std::min(reached, condition), "/", condition));
    showOffer(row, offer);
}
