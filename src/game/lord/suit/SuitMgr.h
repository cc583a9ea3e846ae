#pragma once

#include "game/lord/suit/SuitTables.h"

#include <string>
#include <vector>

/// The rules of the lord's suits. They hold nothing, and read the record of `HSuitCommand`.
///
/// Each part of a suit is raised one star above the suit for items. When all are there, the suit follows.
namespace SuitMgr {

int getSuitStarById(const std::string& suit);
int getPartStarById(const std::string& part);
bool checkSuitIsMaxStar(const std::string& suit);

/// Whether the part stands above its suit, or the suit where the part can't go on.
bool checkPartActive(const std::string& part);
/// Whether the part isn't active, and the bag holds all that its next star costs.
bool checkPartCanActive(const std::string& part);
/// How many parts of the suit are active.
int getPartNumBySuitId(const std::string& suit);
/// Whether all parts stand one star above the suit.
bool checkSuitCanAdvance(const std::string& suit);
/// Whether the suit or one of its parts can be raised now.
bool checkSuitRedDot(const std::string& suit);

/// What all parts of the suit give together, named by buffs ("1_def_p") and in their order.
std::vector<SuitEffect> getPartAllAttr(const std::string& suit);

}  // namespace SuitMgr
