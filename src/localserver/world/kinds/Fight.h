#pragma once

#include "localserver/world/March.h"

namespace localserver {

// What several kinds of marches do at their target.

/// What stands at the target when the army comes. Monsters and nests wait for whoever has set out against
/// them, though their season may have ended since.
Data cellMet(const March& march, double when);

/// The army has found nothing to do there, says so and goes home.
void turnAway(March& march, double when, const Data& cell);

/// The army's power with all that adds to its attack.
double strikingPower(const March& march, double when);

/// Who holds this cell, and with how much at that time: the same for those who scout it, fight for it or read
/// of it. The soldiers stand for the power, since nobody has counted them; a wonder goes by its guild's name.
ArmyReport defenderOf(Caller& caller, const Data& cell, double when);

/// What a castle has in store, by code. It goes by its level.
Data storesOf(const Data& castle);

/// Compares the powers of both sides of the report. Of each, a share is wounded; the stronger one wins.
void fight(March& march, MarchReport& report);

/// Attacks whatever stands at the target: a castle, a camp, a field that is held, a nest or a wonder.
void attackPlace(March& march, double when);

/// Marks the cell as held by this army.
void occupy(const March& march, Data cell);
/// Settles on a field that is free now.
void beginGathering(March& march, double when, Data field);

}  // namespace localserver
