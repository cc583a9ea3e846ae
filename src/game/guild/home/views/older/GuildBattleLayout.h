#pragma once

#include "engine/nodes/Node.h"

class Layout;

/// The rallies of the older home. They are samples: the guild's own stand on the page of the newer one.
class GuildBattleLayout : public Node {
public:
    GuildBattleLayout();

private:
    void onTabBarClicked(int tab) const;

    Layout& page_;
};
