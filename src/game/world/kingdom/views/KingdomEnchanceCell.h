#pragma once

#include "engine/nodes/Node.h"
#include "game/world/kingdom/KingdomMessages.h"

class Layout;

/// A buff of the whole kingdom: what it costs, its name, and how long it still lasts.
class KingdomEnchanceCell : public Node {
public:
    explicit KingdomEnchanceCell(const KingEnhanceCell& enhancement);

    /// Offers to the king to order it.
    void offerUse(std::function<void()> use);

private:
    void updateTime();

    const std::string id_;
    Layout& page_;
};
