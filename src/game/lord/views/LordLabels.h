#pragma once

#include "base/Words.h"

#include <string>

class Node;
class QVAtlasNum;

// What several of the lord's panels write in the same way.

/// "[ABC]Name"; the name alone for a player without a guild.
std::string withGuildTag(const std::string& guildShortName, const std::string& name);
/// The player's guild tag, name and level.
Finished lordNameLine();
/// Adds the number for a rating, in pictured digits, around the origin of `place`.
QVAtlasNum& addSwordNum(Node& place, double sword);
