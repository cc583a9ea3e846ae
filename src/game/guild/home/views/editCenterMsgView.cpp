/*
 * Lets the notice and its coordinates be edited in a form that starts with what the guild has now.
 * Saving sends the fields through HGuildProxy and leaves the window open; it is refershUI that
 * closes it.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildScreen.h"
#include "game/world/HWorldCommand.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// A leader writes the notice that leads to a place on the map.
class editCenterMsgView : public GuildScreen<SHOW_EDIT_CENTER_MSG_VIEW> {
public:
    /// The guild has the notice.
    void refershUI() override { removeUI(); }

private:
    void build() override {
        setIsCloseInTouchOutView(false);
        Layout& page = add(Layout::load("editGatherPlace.layout"));
        // The guild's data is dereferenced here, so it must be present before this screen opens.
        const GuildCenterMessage& message = _GPHC<HGuildCommand>()->selfGuild().data->center_message;
        auto& msg = page.part<TextField>("msg");
        auto &x = page.part<TextField>("x"), &y = page.part<TextField>("y");
        msg.setText(message.msg);
        x.setText(text::of(message.pos.x));
        y.setText(text::of(message.pos.y));
        const int own = _GPHC<HWorldCommand>()->getKingdom();
        // A notice without a kingdom gets the player's own: k of 0 in kingdom 12 shows and saves
        // 12.
        const int kingdom = message.pos.k > 0 ? message.pos.k : own;
        page.part<Label>("kingdom").setText(Finished{text::of(kingdom)});
        page.part<QVButton>("btnClose").onClicked([this] { closeByButton(); });
        // The fields are held by reference and read at the tap, so what is sent is what was typed
        // last. They stand on the same page as the button. The kingdom is fixed when the page is
        // built, and x and y go out as text.
        page.part<QVButton>("btnSave").onClicked([kingdom, &msg, &x, &y] {
            _GPHP<HGuildProxy>()->setGuildMessage(
                {.msg = msg.text(), .type = "center", .k = kingdom, .x = x.text(), .y = y.text()});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }
};

static const ScreenRow<Mediator<editCenterMsgView, REMOVE_EDIT_CENTER_MSG_VIEW, SC_RECV_PUBLIC_GUILD_DATA>>
    row{ScreenTable::Common, 46};
