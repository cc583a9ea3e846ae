#pragma once

#include "game/guild/views/GuildFrame.h"

/// The older menu of what leaders can do. Its buttons do nothing; the newer menu has them all. No control
/// leads to the handlers but the first.
class GuildManageView : public GuildFrame {
public:
    GuildManageView();

    void levelLimitHandler() const;  ///< which grade may do what
    void guildFlagHandler() const;
    void otherGuild() const;
    void dissolveHandler() const;
    void refundHandler() const;  ///< the player leaves the guild

private:
    void createBase() override;
};
