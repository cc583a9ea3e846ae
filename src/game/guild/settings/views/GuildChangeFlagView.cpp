/*
 * Puts a flag chooser into a dialog and passes the chosen flag to the guild proxy.
 */
#include "engine/layout/Layout.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildFlagChooser.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// The president gives his guild another flag. The dialog stays for a further one.
class GuildChangeFlagView : public GuildScreen<SHOW_CHANGE_GUILD_FLAG_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("guildFlag.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([this] { closeByButton(); });
        // The callback captures nothing of this view and doesn't close it, so each choice sends a
        // request of its own and the close button is the way out.
        page.part("chooserPlace").make<GuildFlagChooser>([](const std::string& flag) {
            _GPHP<HGuildProxy>()->setGuildImage(flag);
        });
    }
};

static const ScreenRow<Mediator<GuildChangeFlagView, REMOVE_CHANGE_GUILD_FLAG_VIEW>> row{ScreenTable::Common,
                                                                                         40};
