#pragma once

#include "engine/nodes/Node.h"

/// What comes and goes over the main screen. Covers the screen and takes no touches itself.
class HudGuests : public Node {
public:
    /// A button that blinks while members of the guild wait for help.
    void refershRedTip_GuildHelp();
    /// A sign of what the watchtower has seen, until it is over.
    void updateObervationTower();
    /// Recommends a guild; the bubble's tip points there.
    bool showJoinGuildView(Vec2 tip);
    void removeGuideRemindView();
    /// Celebrates when the lord is stronger than ever.
    void onLordSwordChange();

private:
    void addGuildHelp();

    Weak<Node> guildHelp_, towerPrompt_, recommendView_;
};
