#pragma once

#include "game/guild/GuildRecords.h"

#include <string>
#include <vector>

class Layout;

// What both screens of the guild's help show.

/// The player's own requests first, then who asked first.
std::vector<GuildHelpDataStruct> helpRequests();

/// Fills the parts "level", "helpNumber", "reductionTime" and "godBar".
void showGoddess(const Layout& page);
/// The button "btnLevelUp" waits until she has rested, and is off for who can't raise her.
void showGoddessRest(const Layout& page, bool canRaise);
/// What is said about her, a text to a line.
std::vector<std::string> goddessRules();

/// The guild gold that the player has earned today, in "goldBar" and "resetTime".
void showDailyGold(const Layout& page);
