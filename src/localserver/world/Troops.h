#pragma once

#include "localserver/Actions.h"
#include "localserver/lord/Lord.h"

#include <cstdint>
#include <string>
#include <vector>

namespace localserver {

// Who of the player's own is away with a march.

/// A formation's list of {k, v} as counts by id, and its ids alone.
Data countsOf(const Data& list);
std::vector<std::string> idsOf(const Data& list);
/// All of such counts together.
std::int64_t sizeOf(const Data& counts);

/// Soldiers who are neither away nor wounded.
double atHome(const Caller& caller, const std::string& soldier);

enum class Way { Out = 1, Home = 2 };
/// Counts soldiers, heroes and lord of a formation as away or as at home again, and tells the client. A lord
/// who is away has the state `lordAway`.
void moveTroops(Caller& caller, const Data& formation, Way way, int lordAway = lordState::marching);
/// The player's lord is neither held nor dead any more.
void bringLordHome(Caller& caller);
/// Of those who are away.
void sendToHospital(Caller& caller, const Data& soldiers);
/// Pushes where everybody is.
void tellTroops(const Caller& caller);

}  // namespace localserver
