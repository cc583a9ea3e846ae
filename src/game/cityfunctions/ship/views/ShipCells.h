#pragma once

#include "game/cityfunctions/ship/HShipCommand.h"

#include <memory>

class Node;

/// What the ship sells, with its price and its lock. Null for a good that the tables don't know.
std::unique_ptr<Node> createShipCell(const HShipCommand::Good& good);
