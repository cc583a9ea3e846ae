/*
 * Edits one setting, kept as a number: 0 is off, and any other value ticks the box. Saving sends 1
 * or 0 and closes the screen.
 */
#include "engine/layout/Layout.h"
#include "engine/widgets/CheckBox.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/places/PlaceMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// Whether the overview shows the places of the player's guild.
class WorldThumbnailGuildSetView : public UiScreen<SHOW_WORLD_THUMBNAIL_GUILD_SET_VIEW> {
    void build() override {
        Layout& page = add(Layout::load("worldThumbnailGuild.layout"));
        page.part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        auto& shows = page.part<CheckBox>("shows");
        shows.setChecked(_GPHC<HKingCommand>()->getData().thumbnailData.view != 0);
        page.part<QVButton>("btnSave").onClicked([this, &shows] {
            _GPHP<HKingProxy>()->requestThumbnailSetGuildData(shows.isChecked() ? 1 : 0);
            // Asked for after the setting has been sent, so that the overview's data can be
            // fetched anew under the new choice.
            _GPHP<HKingProxy>()->requestThumbnailData();
            removeUI();
        });
    }
};

static const ScreenRow<Mediator<WorldThumbnailGuildSetView>> row{ScreenTable::World, 30};
