#pragma once

#include "base/Scoped.h"
#include "game/campaign/CampaignBattleMessages.h"

// What is checked before a battle or a sweep. Whenever the answer is false, the player has been told what
// he lacks and, where it is sold, been offered it.

/// Stamina, then attempts.
bool checkCanStartBattle(const StageAttempt& attempt);
/// Tickets, then as before a battle. `bought` is the cue to try again: the missing tickets are in the bag.
bool checkCanRaids(const StageAttempt& attempt, Scoped<> bought = {});
