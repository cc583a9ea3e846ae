#pragma once

#include "engine/nodes/Node.h"

class Bar;

/// The hit points over a figure, centred on its position. It shows by the player's setting for heroes or for
/// soldiers.
class FigureBar : public Node {
public:
    FigureBar(bool isHero, bool isEnemy);

    /// A hero's stars under the bar and his military rank beside it; 0 for no rank.
    void showHonours(int stars, int militaryLv);
    void setShare(float share);
    /// Shows the bar for the next two seconds, whatever the setting.
    void flash();

private:
    Bar* fill_;
    bool isWanted_ = false;
    bool isFlashing_ = false;
};
