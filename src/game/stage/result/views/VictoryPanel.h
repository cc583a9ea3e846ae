#pragma once

#include "engine/nodes/Node.h"
#include "game/campaign/DropItems.h"
#include "game/stage/result/HeroGains.h"

class Layout;

/// The rewards of a won battle, which come one after the other: stars, heroes, items.
class VictoryPanel : public Node {
public:
    VictoryPanel(int stars, std::vector<HeroGain> heroes, std::vector<DropItems::Item> items);

    /// Seconds from the panel's creation until the last item has come.
    float duration() const;

private:
    void showStars(int count);
    void showHeroes();
    void showItems();
    float heroesTime() const;

    Layout& page_;
    std::vector<HeroGain> heroes_;
    std::vector<DropItems::Item> items_;
};
