#pragma once

#include "engine/nodes/Node.h"

#include <functional>

struct EquipPiece;

/// The eight slots on both sides of the lord's figure. It is built anew whenever a piece is put on or taken
/// off, and only then decides which pieces get the arrow that leads to the forge.
class WornEquipGrid : public Node {
public:
    /// `closeScreen` is called for taps that lead to another screen.
    explicit WornEquipGrid(std::function<void()> closeScreen);

private:
    void createLeftEquip();
    void fillSlot(Node& slot, int position);
    void addStrengthenArrow(Node& slot, const EquipPiece& piece);

    std::function<void()> closeScreen_;
};
