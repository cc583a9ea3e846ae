#pragma once

#include "game/guild/HGuildCommand.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/screens/UiBaseNode.h"

/// A mediator screen for members alone. Without a guild it doesn't open, and when the player has none any
/// more it closes, whoever has ended it. It also makes way for a place on the map that the player wants to
/// see.
///
///     class GuildShopView : public GuildScreen<SHOW_GUILD_SHOP_VIEW> { … };
template <class Show>
class GuildScreen : public UiScreen<Show> {
public:
    void showUI(const Show& options) {
        HGuildCommand& guild = *_GPHC<HGuildCommand>();
        if (!guild.hasGuild() && !isForAll(options)) return;
        if (!UiScreen<Show>::showUI(options)) return;
        guild.left.connect(this->contentScope(), [this] { this->removeUI(); });
        gNotificationCenter->addEventListener<FOCUS_MESH_POS>(this->contentScope(),
                                                              [this](const auto&) { closeForMap(); });
    }

protected:
    /// Whether these options show another guild, which anybody may look at.
    virtual bool isForAll(const Show&) const { return false; }
    virtual void closeForMap() { this->removeUI(); }
};
