#pragma once

#include "base/Data.h"
#include "engine/layout/Layout.h"

/// The player at a glance: his lord's head with level, energy and stamina, his power, diamonds and VIP level.
class LordPanel : public Node {
public:
    LordPanel();

    /// Follows the player's records from now on.
    void show();
    /// A lord in prison or dead has a mark on his head.
    void refershLordState();
    /// How many marches against monsters he has left.
    void updateActionPower();
    /// Beside their count.
    Node& diamonds() const { return page_.part<Node>("diamondIcon"); }

private:
    void showVip();

    Layout& page_;
    Weak<Node> head_;
    Data playerInfo_, lordInfo_;
};
