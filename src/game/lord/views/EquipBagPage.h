#pragma once

#include "engine/nodes/Node.h"
#include "game/lord/equip/LordEquip.h"

#include <deque>

class Layout;
class QVScrollList;

/// The page of the lord's screen with the pieces that he doesn't wear. Its cells come one at a time, so that
/// a full bag opens quickly, and follow the bag from the first one on.
class EquipBagPage : public Node {
public:
    EquipBagPage();

    /// Lets the tutorial point at the first cell.
    void RegisterEqItems() const;

private:
    void watchBag();
    void refresh();
    void addNextCell();

    Layout& page_;
    QVScrollList& list_;
    std::deque<EquipPiece> waiting_;  ///< pieces without a cell yet, in the list's order
    Scope bagScope_;
};
