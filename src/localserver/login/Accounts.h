#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// What an account gets that the server doesn't know. The named accounts always get their own start.
enum class UnknownAccounts {
    GetTheGrownCity,  ///< until somebody says otherwise
    HaveNoLord,       ///< they see the story, and the choice of a lord makes them beginners
};
void setUnknownAccounts(World& world, double now, UnknownAccounts rule);

/// The world of a login that names none.
inline constexpr int usualWorld = 1;

/// A player has a lord in every world in which he plays, with an account and a uid of his own: in the usual
/// one the name by which the player signs in, which `playerOf` an account tells.
std::string uidIn(std::int64_t world, const std::string& player);
std::string playerOf(const Account& account);
/// Accounts of older builds have the player's name for a uid in every world, and so have the cells that their
/// armies hold.
void renewUid(const World& world, const Account& account);

/// Null when nobody has this uid.
Account* accountOf(World& world, const std::string& uid);

/// The same moment for that player: what is pushed reaches him if he is there.
Caller callerFor(const Caller& asking, Account& account);

/// The state of the account that a login with these fields makes for the player.
Data newAccount(Caller& caller, const std::string& player, const Data& fields);

/// Makes a beginner of a player who has no lord. False for a `head` that is none of the three races'.
bool giveLord(Caller& caller, const Data& head);

}  // namespace localserver
