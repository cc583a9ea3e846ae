#pragma once

#include "base/Data.h"
#include "engine/nodes/Node.h"
#include "game/rank/RankKinds.h"

#include <memory>

/// A lord or a guild in its place, with what the player can do about it.
std::unique_ptr<Node> createOlderRankRow(const RankKind& kind, int place, const Data& row);
