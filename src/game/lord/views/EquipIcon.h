#pragma once

#include <memory>

class Node;
struct EquipPiece;

/// The icon of a piece of the lord's equipment, centred in a slot of 80 x 80 and named like the piece. A tap
/// opens its tip, whose button puts it on or takes it off.
std::unique_ptr<Node> createEquipIcon(const EquipPiece& piece);
