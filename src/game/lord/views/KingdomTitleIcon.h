#pragma once

#include "engine/nodes/Sprite.h"

/// The sign of a title that a king has given. A tap shows the title's name and what it does.
///
///     if (lord.kingdom_title != 0) page.part("kingdomTitle").make<KingdomTitleIcon>(lord.kingdom_title);
class KingdomTitleIcon : public Sprite {
public:
    explicit KingdomTitleIcon(int title);
};
