#pragma once

#include "engine/nodes/Node.h"

#include <memory>

/// The moving background of the loading screen and of the login.
std::unique_ptr<Node> createTransitionSkeletonBg();

/// In the middle of the screen and large enough to leave no border.
void coverScreen(Node& background);
