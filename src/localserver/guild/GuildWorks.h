#pragma once

#include "localserver/Actions.h"

namespace localserver {

/// Guild gold for each member helped, up to so much a day.
inline constexpr double goldForHelp = 100, goldADay = 1000;

/// What a technology of a guild does for its members, as the table numbers it.
enum class GuildEffect {
    Wood = 1,
    Food = 2,
    Gold = 3,
    Iron = 5,
    Stone = 6,
    BuildTime = 36,
    ResearchTime = 38,
    HeroExp = 39,
};
/// How much the raised technologies of the player's guild do of it; at their first level they do nothing yet.
double guildEffect(Caller& caller, GuildEffect effect);

/// Tells at the gate when the player's works end: somebody may have shortened them.
void tellEnds(Caller& caller);

/// Drops the requests whose works are over.
void forgetEndedWorks(const Caller& caller, const Data& guild);

}  // namespace localserver
