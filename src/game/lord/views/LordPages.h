#pragma once

#include <memory>

class Node;

// The two pages of numbers on the lord's screen, each 437 x 479.

/// Stamina and action power, which follow their changes, and the statistics as they are now.
std::unique_ptr<Node> createLordInfo();
/// Every bonus that the lord holds now, by groups.
std::unique_ptr<Node> createLordAttribute();
