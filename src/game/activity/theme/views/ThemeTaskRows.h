#pragma once

#include "game/activity/theme/ThemeTables.h"

#include <functional>
#include <memory>

class Layout;

/// What a row of tasks or of the collection offers.
enum class ThemeRowState { Going, Ended, Claimable, Waiting, Taken };

/// A row with the text of its task, its rewards and the buttons "btnClaim" and "btnGo".
std::unique_ptr<Layout> createThemeTaskRow(const ThemeTaskRow& task, std::function<void()> claim);
void showThemeTaskState(const Layout& row, double reached, double condition, ThemeRowState state);
