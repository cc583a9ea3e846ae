#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

enum class GuildName { Tag = 1, Full = 2 };
/// The codes with which the server answers.
enum class NameCheck { Free = 0, Unfit = 1, Taken = 2 };

NameCheck checkName(Caller& caller, GuildName kind, const std::string& name);
/// The text key that tells why no guild can take this name; empty when one can.
std::string refusalOf(Caller& caller, GuildName kind, const std::string& name);

/// A free tag made of the name.
std::string tagOf(Caller& caller, const std::string& name);

}  // namespace localserver
