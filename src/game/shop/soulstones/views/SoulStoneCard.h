#pragma once

#include "engine/nodes/Node.h"
#include "game/shop/soulstones/SoulStoneRecords.h"

#include <string>

class Layout;

/// Sells one hero's soul stones, each purchase dearer than the one before, and leads to him when there are
/// enough.
class SoulStoneCard : public Node {
public:
    explicit SoulStoneCard(const SoulStoneSlot& slot);

private:
    void showHero();
    void showOffer();
    void showProgress();
    void buy();
    void goToHero() const;

    SoulStoneSlot slot_;
    const std::string hero_;
    Layout& card_;
};
