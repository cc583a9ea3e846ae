// What the president is asked before his guild is gone, or somebody else's.

#include "game/guild/settings/views/GuildConfirmation.h"
#include "ui/screens/Mediator.h"

class guildDissolveView : public GuildConfirmation<SHOW_GUILD_DISSOLVE_VIEW> {
public:
    // A touch beside the dialog does not close it, so the president has to answer or use the close
    // button.
    guildDissolveView() : GuildConfirmation("guild_dissolutionT") { setIsCloseInTouchOutView(false); }

private:
    void request() const override { _GPHP<HGuildProxy>()->requestDismissGuild(); }
    // Replaces the plain removeUI() for both the close button and the end of a confirmation.
    void close() override { closeByButton(); }
};

class guildLeaderTransferView : public GuildConfirmation<SHOW_GUILD_LEADER_TRANSFER_VIEW> {
public:
    guildLeaderTransferView() : GuildConfirmation("guild_downgradeYes") {}

private:
    // The new leader is the member with whom the view was opened, so whoever shows it must fill in
    // options().member.
    void request() const override { _GPHP<HGuildProxy>()->requestTransfer(options().member.uid); }
};

// The view has its own show and remove messages, so it opens and closes independently of the
// dissolution dialog.
static const ScreenRow<Mediator<guildLeaderTransferView, REMOVE_GUILD_LEADER_TRANSFER_VIEW>> transfer{
    ScreenTable::Common, 42};
static const ScreenRow<Mediator<guildDissolveView, REMOVE_GUILD_DISSOLVE_VIEW>> dissolve{ScreenTable::Common,
                                                                                         43};
