#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/hero/HeroRanks.h"

class HeroMitItem;
class Layout;
struct OneHeroTips;

/// The five slots of the hero screen, and over them the button that wears all items or raises the rank.
class HeroSlotRow : public Node {
public:
    HeroSlotRow();

    void show(const HeroRecord& hero);
    void showDots(OneHeroTips& tips);

    /// Positions count from 1.
    HeroMitItem& slot(int position) const;
    Node& wearButton() const;

    Signal<int> slotClicked;
    Signal<HeroRanks::Offer> wearClicked;

private:
    void showOffer(HeroRanks::Offer offer);

    Layout& page_;
    HeroRanks::Offer offer_ = HeroRanks::Offer::Nothing;
};
