#pragma once

#include "localserver/Actions.h"

namespace localserver {

inline constexpr const char* sweepTicket = "BS1";

/// The player's record "dungeonView", to read and to change. A new day empties its counts.
Data campaignOf(const Caller& caller);

/// Gives a stage all its stars without a battle. False for an unknown one.
bool clearStage(Caller& caller, const std::string& id);

/// What so many won battles bring as `surpriseBox`: one new box at most, else false.
Data findSurpriseBox(Caller& caller, std::int64_t battles);

/// The player's surprise box of that `end_time`, which is its name in requests; nothing when he has none.
Data ownSurpriseBox(const Caller& caller, std::int64_t end);

}  // namespace localserver
