/*
 * Lets a member edit an advert, shows how many he may still send and sends it. The number comes
 * from the guild's data: askForCount() requests it, and a change in the guild runs showCount().
 * Sending checks the number and the text, then locks the button until the reply, and a good reply
 * closes the dialog.
 */
#include "base/Undo.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/widgets/TextField.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildFrame.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Views.h"
#include "ui/widgets/QVButton.h"

/// Writes an advert for new members, which the server publishes in the chat.
class GuildRecruitView : public GuildFrame {
public:
    GuildRecruitView() : GuildFrame({.title = "word_QuickInvitation", .style = FRAME_STYLE::eMin}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("guildRecruit.layout"));
        // Needs the player's guild data, as the prepared advert names the guild and its id.
        const GuildRankDataStruct& own = *guild().selfGuild().data;
        auto& advert = page_->part<TextField>("advert");
        advert.setText(_T("guild_tips18", own.guildName, own.guildId).text);
        // Tidies the field when the input ends, so the player sees the text as it will be sent.
        advert.ended.connect(scope(),
                             [&advert] { advert.setText(std::string(text::trimmed(advert.text()))); });
        page_->part<QVButton>("btnSend").onClicked([this] { onNoticeSend(); });
        page_->part<Label>("countCaption").setText(_TC("copy_frequency"));
        guild().changed.connect(scope(), [this] { showCount(); });
        gEvent->addTaskListener<NewDay>(scope(), [](const auto&) { askForCount(); });
        // Shows the number already known at once; the request after it brings a newer one through
        // guild().changed.
        showCount();
        askForCount();
    }

    /// Members send adverts too, and each day brings new ones.
    static void askForCount() { _GPHP<HGuildProxy>()->requestSelfInfo(); }

    /// The layout's figure stands until the server has told one.
    void showCount() {
        // Both the guild's data and the number in it may be missing. Then the label is left alone.
        if (const auto& own = guild().selfGuild().data; own && own->recruit_num)
            page_->part<Label>("count").setText(Finished{text::of(*own->recruit_num)});
        // The number may have become wider or narrower, so the row around it is arranged anew.
        page_->part<LayoutBox>("left").layOut();
    }

    void onNoticeSend() {
        // Trimmed here as well, since the button may be pressed before the field has reported its
        // end. A text of mere spaces becomes empty and is refused below.
        const std::string advert(text::trimmed(page_->part<TextField>("advert").text()));
        // An unknown number counts as 0 here, so nothing is sent before the server has told one.
        if (guild().selfGuild().data->recruit_num.value_or(0) <= 0) return showMsg("union_activity_tips8");
        if (advert.empty()) return showMsg("guild_enter");
        auto& button = page_->part<QVButton>("btnSend");
        button.setIsEnabled(false);
        // The reply's callback holds a copy, which carries the enabling of the button past the end
        // of this method.
        const Undo rest(scope(), [&button] { button.setIsEnabled(true); });
        gGuildMgr->membership.sendRecruitAdv(advert, [this, rest, me = scope().watch()](const auto& reply) {
            // The dialog may be gone when the reply comes, so me is tested before this is touched.
            // After a refusal the dialog stays open with its text.
            if (me && reply) onClose();
        });
    }

    Layout* page_ = nullptr;
};

static const ViewRow<GuildRecruitView> row{"app.View.Guild.GuildRecruitView", GuildRecruit{}};
