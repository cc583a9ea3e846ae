#pragma once

#include "base/Scope.h"
#include "base/Words.h"

class Node;

/// Shows a text in the tips window, beside a node.
struct ShowLabelTips {
    Words text;
    Weak<Node> pointsAt;
};
