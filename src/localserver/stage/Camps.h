#pragma once

#include "localserver/formation/Formations.h"

#include <string>
#include <vector>

namespace localserver {

/// One side of a battle, as JSON of a battle record. It shares nothing with the account or the start data,
/// so whoever gets one may change it.
struct Camp {
    Data teams = Data::list();  ///< its entry of `campList`
    Data lord = Data::map();    ///< its entry of `lord`
    std::string name;
};

/// The values that the hero screen shows for a hero's record, the shares of his lord and of his worn items
/// included: the `property` of his team.
Data heroProperty(Caller& caller, const Data& hero, std::int64_t lordLevel);
/// Spares a team the share of all damage that every team of the local server is spared.
void toughen(Data team);
/// Gives a team its soldiers, with the values and the features of their level.
void setSoldiers(Caller& caller, Data team, const std::string& id, std::int64_t level, std::int64_t count);

enum class Soldiers {
    Full,
    FromStock,  ///< as many as stand by; the lower places are served first
};
/// The camp of the player who asks.
Camp ownCamp(Caller& caller, const LineUp& lineUp, Soldiers soldiers);

/// A camp of the start data, where "camps" has one for each fixed lord, under his uid, and those of "boss",
/// "guide" and "guideEnemy".
Camp fixedCamp(Caller& caller, const std::string& key);
/// The uids of the fixed lords, the strongest first.
std::vector<std::string> fixedLords(Caller& caller);
/// All that its teams drop, as counts by item.
Data dropsOf(const Data& teams);

}  // namespace localserver
