#pragma once

#include "game/activity/theme/ThemeTables.h"
#include "game/task/GoalEnums.h"

#include <functional>
#include <memory>

class Layout;

/// A row with the text of its task, its rewards and the buttons "btnClaim" and "btnGo".
std::unique_ptr<Layout> createThemeTaskRow(const ThemeTaskRow& task, std::function<void()> claim);
void showThemeTaskState(const Layout& row, double reached, double condition, GoalOffer offer);
