#pragma once

#include "base/Words.h"
#include "game/mail/MailRecords.h"

#include <optional>
#include <vector>

// What the report of a battle says about its two sides.

/// The lines over everything else. Both are empty when the report names no winner.
struct BattleOutcome {
    Words title;
    Words result;
};
BattleOutcome outcomeOf(const BattleReport::Basic& battle);

/// Whether a lord was taken prisoner. Nothing at nests and wonders, where none can be.
std::optional<Words> captureLine(const AM_ReadDataStruct& mail);
/// A fight with a side that no player leads.
bool isAgainstNest(const AM_ReadDataStruct& mail);

/// Whether the player's own lord leads this side.
bool isOwn(const BattleSide& side);
/// A text with a place for " (you)", which it names for the player's own side.
Finished sideTitle(const char* key, bool isPlayers);

struct ReportLine {
    Words caption;
    Words value;
};
struct ReportCard {
    const char* title;
    std::vector<ReportLine> lines;
};
ReportCard troopCard(const BattleSide& side);
/// Without figures for a side that has no traps.
ReportCard trapCard(const BattleSide& side);
ReportCard wallCard(const BattleSide& side, bool isDefender);
/// What strengthens soldiers in a battle, also where it is 0.
ReportCard buffCard(const BattleSide& side, bool isDefender);

/// The armies' soldiers, the highest kind first.
std::vector<std::pair<std::string, ReportArmy::Soldiers>> inOrder(const ReportArmy& army);
