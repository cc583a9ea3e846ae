#pragma once

#include "game/task/panel/TaskLine.h"

#include <optional>

/// The rules of the older task panel: what it shows, and where a tap leads.
namespace quickTaskLord {

/// The row of a kind. Of the growth tasks it is the one with the lowest number, whatever its place in the
/// chain.
std::optional<TaskLine> lineOf(TaskKind kind);
/// Whether a row holds its task without showing any text.
bool isBlank(const TaskLine& line);
void onTouchTaskLoad(const TaskLine& line);

}  // namespace quickTaskLord
