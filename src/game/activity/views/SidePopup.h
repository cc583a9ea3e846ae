#pragma once

#include <memory>

class Node;

/// Shows a panel beside a node: to the left of it if there is room, else to the right. The next touch
/// outside it closes it.
void popBeside(const Node& anchor, std::unique_ptr<Node> panel);
