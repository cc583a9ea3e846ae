#pragma once

#include "engine/nodes/Node.h"

#include <memory>

/// A good of the diamond shop, by its row: what it is, how many the player has, its price and a button that
/// asks how many to buy.
std::unique_ptr<Node> createShopItemCell(int id);
