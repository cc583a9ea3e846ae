#pragma once

#include "localserver/Actions.h"
#include "localserver/world/MarchKind.h"
#include "localserver/world/Place.h"

#include <functional>
#include <string>

namespace localserver {

/// One side of what happened. Soldiers are counts by their ids.
struct ArmyReport {
    std::string uid, name;
    Data soldiers = Data::map();  ///< as they came
    Data hurt = Data::map();      ///< of these, who went to the hospital
    Data heroes = Data::map();    ///< their ids by their ids
    bool hasLord = false;
    double power = 0;
};

/// What an army has met at its target: all that a letter about it needs.
struct MarchReport {
    MarchKind kind;
    double time = 0;  ///< long ago, perhaps, for a player who was away
    Place place;
    /// The cell as it was when the army came, in the form in which the map gives it; its `info` has the kind
    /// of a field or monster. Nothing for bare land.
    Data cell;
    /// False when the target was gone, shielded or taken, so that the army has turned back.
    bool isMet = true;
    bool isWon = false;        ///< of a fight; a monster is beaten only when its health is at 0
    bool isLordHeld = false;   ///< the lord of a beaten castle sits in the player's prison
    Data goods = Data::map();  ///< what was gathered, won or brought, or what a scout has seen
    ArmyReport own, other;     ///< a monster, and what a scout has seen, is the other side
    double healthBefore = 0, healthAfter = 0;  ///< of a monster, in per cent
};

/// Makes something of every report, for the player who asks. Entered by whoever writes the letters:
///
///     const ReportTaker letters([](Caller& caller, const MarchReport& report) { ... });
struct ReportTaker {
    explicit ReportTaker(std::function<void(Caller&, const MarchReport&)> take);
};

/// Gives the report to all takers.
void report(Caller& caller, const MarchReport& report);

}  // namespace localserver
