#pragma once

#include "game/hero/summon/views/SummonCardItem.h"

/// A card for trying draws out, whose face prints the reward's id, its count and the card's place.
class SummonCardItemSpecial : public SummonCardItem {
public:
    SummonCardItemSpecial(const SummonCard& card, int index);

    /// Turns the card. A count of 1 then opens `SummonCardDetail`.
    void onTouchHandler();

private:
    bool opensDetail_;
};
