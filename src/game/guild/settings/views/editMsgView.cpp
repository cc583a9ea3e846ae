/*
 * Edits the guild's inner or outer message, as the options say. The field starts with the present
 * text, and saving sends the new one to the server without closing. The view goes when refershUI()
 * is called.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/TextField.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildScreen.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// A leader writes what the members read, or what everybody reads on the guild's card.
class editMsgView : public GuildScreen<SHOW_GUILD_EDIT_MSG_VIEW> {
public:
    /// The guild has the text.
    void refershUI() override { removeUI(); }

private:
    void build() override {
        // A stray touch beside the dialog does not throw away what was typed.
        setIsCloseInTouchOutView(false);
        const bool isInner = options().type == SHOW_GUILD_EDIT_MSG_VIEW::Inner;
        // Needs the player's guild data to be there; the reference is not checked.
        const GuildRankDataStruct& own = *_GPHC<HGuildCommand>()->selfGuild().data;
        Layout& page = add(Layout::load("editView.layout"));
        auto& frame = page.part<FrameLayout>("frame");
        frame.title().setText(isInner ? "clan_power_2_5" : "clan_power_2_6");
        frame.closeButton().onClicked([this] { closeByButton(); });
        auto& text = page.part<TextField>("text");
        text.setText(isInner ? own.inner_message : own.outer_message);
        // Does not close the view, so the text stays in the field until refershUI() removes it.
        page.part<QVButton>("btnSave").onClicked([&text, isInner] {
            _GPHP<HGuildProxy>()->setGuildMessage({.msg = text.text(), .type = isInner ? "inner" : "outer"});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }
};

static const ScreenRow<Mediator<editMsgView, REMOVE_GUILD_EDIT_MSG_VIEW, SC_RECV_PUBLIC_GUILD_DATA>> row{
    ScreenTable::Common, 37};
