/*
 * Shows a list of the rights that each grade has in a guild. The rows come from addGuildRights(),
 * and the view adds just the frame and its close button.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/views/GuildRights.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Which grade may do what in a guild.
class guildFunctionTipsView : public GuildScreen<SHOW_GUILD_FUNCTION_TIPS_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("guildFunctionTips.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        // Fills the layout's own list, so "ListView" must exist in it.
        addGuildRights(page.part<ListView>("ListView"));
    }
};

static const ScreenRow<Mediator<guildFunctionTipsView, REMOVE_GUILD_FUNCTION_TIPS_VIEW>> row{
    ScreenTable::Common, 44};
