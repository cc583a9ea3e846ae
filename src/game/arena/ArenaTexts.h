#pragma once

#include "base/Words.h"
#include "game/arena/ArenaRecords.h"

#include <string>

/// A robot goes by the band of his rank.
Finished shownName(const ArenaFighter& fighter);

/// Where a battle is told: the three pages of the logs, and the line on the main screens.
enum class ArenaLogPlace { Own, TopThree, Newest, Ticker };
/// Markup. Empty for an outcome that the server doesn't have.
std::string battleText(const ArenaBattle& battle, ArenaLogPlace place);
/// The same as the player of this uid would tell it, with robots by their own names. No screen shows it.
std::string createLogText(const ArenaBattle& battle, const std::string& uid);
