#pragma once

#include "localserver/world/March.h"

#include <string>

namespace localserver {

// The lists of lords who join a rally or the garrison of a wonder: each is a record {publisher, participant},
// and its members have the ids of their marches.

/// The player with this march, as such lists have him.
Data memberOf(const March& march);
/// The same as leader.
Data leaderOf(const March& march);

/// Of all who are listed, on the scale of a lord's rating.
double powerOf(const Data& list);
bool isLedBySelf(const Caller& caller, const Data& list);
void join(Data list, const March& march);
/// By uid; the order of the others stays.
void removeMember(Data list, const std::string& uid);

/// Those still on their way can be made faster by anybody of their guild.
bool isMemberOnItsWay(Caller& caller, const std::string& marchId);
/// Does nothing when nobody has this march.
void hurryMember(Caller& caller, const std::string& marchId, double seconds);

}  // namespace localserver
