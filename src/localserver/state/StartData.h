#pragma once

#include "localserver/Actions.h"

#include <set>
#include <string>

namespace localserver {

// Start data lies in folders of `assets/localserver/`, with one file for each feature:
//
//     beginner/<feature>.json    what the choice of a lord brings
//     newPlayer/<feature>.json   the grown city, which the account "grown" has
//     world/<feature>.json       what all players share
//     <uid>/<feature>.json       what the account of that name, such as "veteran", has instead of it or
//     besides; "like" names another account whose data comes first
//
// The files of a folder merge map by map, so that several features can put their items into the one bag.
// Any other value that two files of one folder give is an error. Texts such as "now-600" become the time
// that they mean.

/// The merged files of one folder. Throws when a file can't be read or a value is given twice.
Data readStart(const World& world, const std::string& folder, double now);

/// The names of the accounts that have a folder of their own.
std::set<std::string> namedAccounts(const World& world);

/// One of these, or "grown".
bool isNamedAccount(const World& world, const std::string& player);

/// The grown city, with the account's own folder laid over it.
Data startOfAccount(const World& world, const std::string& player, double now);
Data startOfBeginner(const World& world, double now);
Data startWithoutLord();

/// Today's start data of the kind that this account has begun with. Empty while it waits for its lord.
Data ownStartOf(const World& world, const Account& account, double now);

/// What all players share: guilds, the kingdom, the map. It begins with the first who asks.
Data& shared(Caller& caller);

}  // namespace localserver
