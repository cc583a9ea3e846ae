#pragma once

#include "localserver/Actions.h"

#include <string>

namespace localserver {

/// How things begin, from a file of `assets/localserver/`. Texts such as "now-600" become the time that they
/// mean.
Data readStart(const World& world, const std::string& file, double now);

/// What all players share: guilds, the kingdom, the map. It begins with the first who asks.
Data& shared(Caller& caller);

}  // namespace localserver
