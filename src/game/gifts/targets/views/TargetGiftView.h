#pragma once

#include "engine/nodes/Node.h"

#include <memory>

/// The present goal of the chain, with the way to it or to its reward.
std::unique_ptr<Node> newTargetGiftView();
