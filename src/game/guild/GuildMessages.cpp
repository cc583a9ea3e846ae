/*
 * Takes an unanswered question for an empty id, hence for no guild.
 */
#include "game/guild/GuildMessages.h"

#include "core/messages/Questions.h"

bool isInGuild() { return !ask(OwnGuildId{}).value_or("").empty(); }
