#pragma once

// How a team closes its ranks. One that is held or frozen, or has fewer than five soldiers, doesn't.

namespace battle {

class BattleTeam;

/// The nearest soldier from a rank behind walks into the slot, and another into the one that he leaves.
void coverPos(BattleTeam& team, int slot);

/// Refills the empty slots of the front rank, then those of the middle rank.
void checkAbleCover(BattleTeam& team);

}  // namespace battle
