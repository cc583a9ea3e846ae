#pragma once

#include "base/Words.h"
#include "engine/nodes/Node.h"
#include "game/hero/HeroViewMessages.h"

#include <functional>
#include <vector>

class HeroSlotRow;

/// Lies over the left half of the hero screen and plays what has happened to the hero. It takes no touches,
/// and its effects end with it.
class HeroEffects : public Node {
public:
    /// The items drop into their slots, one shortly after the other.
    void playWear(const HeroSlotRow& slots, const std::vector<HeroWore::Item>& items);
    /// Whether items are still dropping.
    bool isPlayingWear() const;
    /// The five items fly together, and the old badge burns into that of the new rank.
    void playRankUp(const HeroSlotRow& slots, int rank, std::function<void()> done);
    void playStarUp(const Node& star, std::function<void()> done);
    /// The lines rise from the middle, one after another. Those of an earlier call that wait are dropped.
    void floatGains(const std::vector<Finished>& lines);

private:
    void dropIntoSlot(const Node& slot, const HeroWore::Item& item);
    void burnBadge(int rank, std::function<void()> done);
    /// Adds a node in place of the last one of this name.
    template <class Part>
    Part& replace(const std::string& name, std::unique_ptr<Part> part);
    Node& dimScreen(const std::string& name);
    Vec2 placeOf(const Node& node) const;

    Weak<Node> gains_;
};
