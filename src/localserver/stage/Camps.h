#pragma once

#include "localserver/Actions.h"

#include <optional>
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
/// Gives a team its soldiers, with the values and the features of their level.
void setSoldiers(Caller& caller, Data team, const std::string& id, std::int64_t level, std::int64_t count);

/// The camp of the player who asks. `formation` maps places (1 to 9) to `heroidu`, `soldier_id` and
/// `hero_pos`; without one his six strongest heroes fight. Nothing for a formation that he can't have.
std::optional<Camp> ownCamp(Caller& caller, const Data& formation);

/// A camp of the start data, where "camps" has one for each fixed lord, under his uid, and those of "boss",
/// "guide" and "guideEnemy".
Camp fixedCamp(Caller& caller, const std::string& key);
/// The uids of the fixed lords, the strongest first.
std::vector<std::string> fixedLords(Caller& caller);
/// All that its teams drop, as counts by item.
Data dropsOf(const Data& teams);

}  // namespace localserver
