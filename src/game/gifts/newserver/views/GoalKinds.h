#pragma once

#include "game/gifts/newserver/NewServerRecords.h"

#include <string>

class Layout;

/// How the goals of one kind are shown.
struct GoalKind {
    /// Fills "newServerCondition.layout".
    void (*showCondition)(const Layout& cell, const std::string& condition);
    const char* caption;  ///< of what the player has reached
    std::string (*standing)(const NewServerGoals& goals);
    int ruleLines;  ///< texts such as "lord_lv_tips1"
};
/// Null for a kind that only the server knows. Its goals have rewards and buttons.
const GoalKind* findGoalKind(const std::string& kind);
