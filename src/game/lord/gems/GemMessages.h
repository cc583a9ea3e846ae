#pragma once

#include "base/Scope.h"

class Node;

/// The gem dialog. It opens on the inlay tab.
struct GemTab {};

/// Event: gem boxes were bought, or gems composed.
struct GEM_BUY_SUCCESS {
    Weak<Node> view;  ///< where it happened
};
