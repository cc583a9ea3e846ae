#pragma once

#include "engine/layout/Layout.h"
#include "game/hud/views/older/UIViewHelp.h"

/// Counts down to the king's boxes, then tells how many lie about and how many the player has picked up.
class KingBoxPanel : public Node {
public:
    explicit KingBoxPanel(UIViewHelp::KingBoxState state);

private:
    void showCounts();
    void show(UIViewHelp::KingBoxState state);
    void onTimeOver(UIViewHelp::KingBoxState state);

    Layout& page_;
};
