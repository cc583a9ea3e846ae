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

}  // namespace localserver
