#pragma once

#include "localserver/world/March.h"

namespace localserver {

// What several kinds of marches do at their target.

/// The army has found nothing to do there, says so and goes home.
void turnAway(March& march, double when, const Data& cell);

/// The soldiers whom such a power stands for, when nobody has counted them.
Data soldiersOf(double power);

/// The army's power with all that adds to its attack.
double strikingPower(const March& march, double when);

/// Compares two sums of power. A share of the army is wounded, and of the other one, whose soldiers the
/// report has or gets; the stronger side wins.
void fight(March& march, double enemyPower, MarchReport& report);

/// Attacks whatever stands at the target: a castle, a camp, a field that is held, a nest or a wonder.
void attackPlace(March& march, double when);

/// Marks the cell as held by this army.
void occupy(const March& march, Data cell);
/// Settles on a field that is free now.
void beginGathering(March& march, double when, Data field);

}  // namespace localserver
