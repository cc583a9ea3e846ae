#pragma once

#include "localserver/arena/Ladder.h"

namespace localserver {

/// Keeps a battle of the ladder, for the logs and for replays. `attacker` and `defender` are figures with the
/// ranks that they have now; `video` is its record with its outcome.
void logArenaBattle(const Caller& caller, const Ladder& ladder, const Data& attacker, const Data& defender,
                    bool hasMoved, const Data& video);

/// The three lists that a player reads. Asked for the first time, the ladder's best have two battles to show.
Data arenaLogsOf(Caller& caller, const ArenaKind& kind, const Ladder& ladder, const std::string& uid);

}  // namespace localserver
