#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// What an account gets that the server doesn't know. The named accounts always get their own start.
enum class UnknownAccounts {
    GetTheGrownCity,  ///< until somebody says otherwise
    HaveNoLord,       ///< they see the story, and the choice of a lord makes them beginners
};
void setUnknownAccounts(World& world, double now, UnknownAccounts rule);

/// Null when nobody has this uid.
Account* accountOf(World& world, const std::string& uid);

/// The same moment for that player: what is pushed reaches him if he is there.
Caller callerFor(const Caller& asking, Account& account);

/// The state of the account that a login with these fields makes.
Data newAccount(Caller& caller, const Data& fields);

/// Makes a beginner of a player who has no lord. False for a `head` that is none of the three races'.
bool giveLord(Caller& caller, const Data& head);

}  // namespace localserver
