/*
 * Puts a GuildBoard into a frame with a close button. The guild comes from the message that opens
 * the screen, and an empty id there stands for the player's own guild.
 */
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/home/views/GuildBoard.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// The board of a guild, on which any player may write.
class GuildDiplomacyView : public GuildScreen<SHOW_GUILD_DIPLOMACY_VIEW> {
    // Only a request that names a guild is open to all; the board of one's own guild is reached
    // with an empty id or by its own.
    bool isForAll(const SHOW_GUILD_DIPLOMACY_VIEW& asked) const override { return !asked.guildId.empty(); }

    void build() override {
        removeBgLayer();
        Layout& page = add(Layout::load("guildMesageFrame.layout"));
        page.part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
        const std::string own = _GPHC<HGuildCommand>()->getGid();
        page.part("board").make<GuildBoard>(options().guildId.empty() ? own : options().guildId);
    }
};

static const ScreenRow<Mediator<GuildDiplomacyView, REMOVE_GUILD_DIPLOMACY_VIEW>> row{ScreenTable::Common,
                                                                                      54};
