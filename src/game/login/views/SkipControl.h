#pragma once

#include <functional>
#include <memory>

class Node;

/// At the top right: how long the story still takes, and the way past it.
std::unique_ptr<Node> createSkipControl(std::function<void()> tapped);
