#pragma once

#include "engine/nodes/Node.h"

#include <memory>

/// A bubble that recommends a guild, its tip at the bottom; null when there is none to join.
std::unique_ptr<Node> newGuildRecommendView();
