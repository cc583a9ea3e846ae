#pragma once

#include "game/task/panel/TaskLine.h"

#include <array>
#include <optional>

/// The rules of the quick-lead panel: what it shows, and where a tap leads.
namespace quickLead {

/// The kinds of task from top to bottom. The main task comes first as long as the guide line lasts.
std::array<TaskKind, 3> slots();
/// The row of the current task of a kind. No growth task is shown during the tutorial.
std::optional<TaskLine> lineOf(TaskKind kind);

/// Whether the player is new enough for an arrow beside the panel, and the guide shows none of its own.
bool needsArrow();
bool callsForArrow(const TaskLine& line);

/// Hands the task in if it is complete and its table wants no tap for that.
void claimIfAutomatic(const TaskLine& line);
/// Leads to the person who offers or takes back the task, or to where it is done; claims a growth reward.
void follow(const TaskLine& line);

}  // namespace quickLead
