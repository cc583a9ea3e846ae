#pragma once

#include "game/city/CityMessages.h"
#include "ui/screens/UiBaseNode.h"

/// What the player gets because his city was taken.
class BrokenCityCompensateView : public UiScreen<SHOW_BROKEN_CITY_COMPENSATE_VIEW> {
public:
    /// The server has told the items.
    void refershUI() override;

private:
    void build() override;

    Weak<Node> items_;
};
