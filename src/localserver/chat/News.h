#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

// What more than one player hears. The others at the gate hear it within a second.

/// Sends a push to everybody at the gate, or to the members of one guild.
void tellEverybody(Caller& caller, const char* command, const Data& body, const std::string& gid = {});

/// Rows of the table `brannock_system_notice`.
namespace notice {
inline constexpr int wonder = 2, guildHelp = 5, rally = 6, boxInWorld = 7, boxInGuild = 8, giftInWorld = 9,
                     giftInGuild = 10, rallyOnLair = 11, newMember = 28;
}
/// An argument is a text, or a map of its kind and value.
void announce(Caller& caller, int notice, const Data& arguments, const std::string& gid = {});
/// To the player who asks alone.
void pushNotice(Caller& caller, int notice, const Data& arguments);

/// What was told before this login isn't told again.
void skipNews(Caller& caller);

}  // namespace localserver
