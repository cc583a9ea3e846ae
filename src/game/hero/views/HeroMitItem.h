#pragma once

#include "base/Signal.h"
#include "engine/nodes/Node.h"
#include "game/hero/HeroRanks.h"

#include <string>

class Layout;

/// One of a hero's five slots: the item that it takes, in colour once it is worn, else grey under a sign that
/// tells what the player can do.
class HeroMitItem : public Node {
public:
    HeroMitItem();

    void show(const HeroRanks::Slot& slot, int rank);
    /// The file of the item's picture, for effects.
    const std::string& getResImg() const { return resId_; }

    /// A worn slot takes no taps.
    Signal<> clicked;

    /// The start of the names of the sign's pictures: "hero_green_add". Empty for a worn slot.
    static std::string signOf(MIT_STATE state);

private:
    Layout& page_;
    std::string resId_;
};
