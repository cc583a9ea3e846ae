/*
 * Offers the actions on one member, who comes with the message that opens the screen. A button
 * plays a sound and then opens another screen, shows a message or, for an expulsion, asks first.
 * The view changes nothing in the guild's data itself: a confirmed expulsion goes to HGuildProxy,
 * and HGuildCommand takes the member out when the reply comes.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildScreen.h"
#include "game/mail/SendMailMessages.h"
#include "game/world/kingdom/HKingCommand.h"
#include "game/world/kingdom/KingdomMessages.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"

/// What the player may do about a member of his guild.
class GuildManagerView : public GuildScreen<SHOW_GUILD_MANAGER_VIEW> {
    void build() override {
        page_ = &add(Layout::load("guilldManager.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        const GuildMemberDataStruct& member = options().member;
        page_->part<Sprite>("grade").setPicture(guildGrade(member.status).icon());
        page_->part<Label>("name").setText(Finished{member.name});
        page_->part<LayoutBox>("who").layOut();

        // Visibility is settled before the buttons are laid out, so that the layout can allow for
        // it.
        page_->part("kingsButtons").setVisible(_GPHC<HKingCommand>()->isKing());
        page_->part<LayoutBox>("buttons").layOut();
        onButton("btnTitle", [member] { _GSN(SHOW_KING_TITLE_VIEW{{member.uid, member.name}}); });
        onButton("btnGrant", [member] { _GSN(SHOW_KINGDOM_GRANT_VIEW{{member.uid, member.name}}); });
        onButton("btnGrade", [member] {
            // Asked at the tap, so a grade that has changed since the screen opened counts. The
            // comparison relies on the order of G_M_Status.
            if (_GPHC<HGuildCommand>()->status() >= G_M_Status::Controller)
                _GSN(SHOW_GUILD_CHANGE_RANK_VIEW{member});
            else
                showMsg("msg_code_208");
        });
        onButton("btnProfile", [member] { openLordProfile(member.uid); });
        onButton("btnMail", [member] {
            _GSN(SHOW_SENDMAILVIEW{
                .uid = member.uid, .name = member.name, .source = G_M_V_Source::GMV_GuildMain});
        });
        onButton("btnExpel", [this] { askToExpel(); });
    }

    void onButton(const char* button, std::function<void()> act) {
        page_->part<QVButton>(button).onClicked([act = std::move(act)] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            act();
        });
    }

    void askToExpel() {
        createMsgBox(contentScope(), {.text = "guild_tips17"}, [this](const MsgBoxAnswer& answer) {
            // The box closes whichever way he answers.
            answer.close();
            if (!answer.confirmed) return;
            // options() belongs to the view, so the uid is read before removeUI. The screen goes
            // without waiting for the reply.
            _GPHP<HGuildProxy>()->requestDoKick(options().member.uid);
            removeUI();
        });
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<GuildManagerView, REMOVE_GUILD_MANAGER_VIEW>> row{
    ScreenTable::Common, 56, {{.uid = "u2", .name = "Ysolde", .status = G_M_Status::DeputyLeader}}};
