#pragma once

#include "game/mail/reports/BattleTexts.h"

#include <string>
#include <vector>

// What the player's scouts have seen, in sections. What they could only guess at begins with "~".

struct ScoutingSection {
    const char* title;
    std::string total;
    std::vector<ReportLine> lines;  ///< a "-" when they have seen nothing
};
/// From the wall to the bonuses in force. What lies there and the heroes come before it, as icons.
std::vector<ScoutingSection> sectionsOf(const ScoutingReport& report);

/// A wonder that nobody holds has no lord to show.
bool isUnheldWonder(const ScoutingReport& report);
