#pragma once

#include "engine/nodes/Node.h"

#include <memory>

/// The moving background of the loading screen and of the login.
std::unique_ptr<Node> createTransitionSkeletonBg();

/// Centres a background and scales it until it covers the screen.
void coverScreen(Node& background);
