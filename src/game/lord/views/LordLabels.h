#pragma once

#include "base/Words.h"

class Node;
class QVAtlasNum;

// What several of the lord's panels write in the same way.

/// The player's guild tag, name and level.
Finished lordNameLine();
/// Adds the number for a rating, in pictured digits, around the origin of `place`.
QVAtlasNum& addSwordNum(Node& place, double sword);
