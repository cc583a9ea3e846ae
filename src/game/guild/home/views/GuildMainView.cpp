/*
 * Builds the first page of the guild's home and keeps it up to date. The table of ways ties each
 * button to what it opens and, for some, to the count behind its badge; build walks this table
 * once and then asks the server for the guild's own data. On each refresh refershUI reads the
 * guild command's record again and rewrites the card, the gold, the wonders with the notice, and
 * the meeting place. Closing the page also closes the screens that were opened from it.
 */
#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/text/RichText.h"
#include "engine/widgets/ListView.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildProxy.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildMainViewCell.h"
#include "game/guild/views/GuildScreen.h"
#include "game/guild/views/TranslatableText.h"
#include "game/mail/SendMailMessages.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/world/WorldMessages.h"
#include "game/world/map/MapFocus.h"
#include "ui/prompts/Prompts.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

namespace {

HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }

void showApplications() {
    // Everyone sees the button, so the rank is checked at the tap. A member who isn't leading gets
    // a message, and the count of waiting applications stays as it was.
    if (!guild().isLeading()) return showMsg("clan_function_20");
    gRedTips->guild.applyNums.set(0);
    _GSN(SHOW_GUILD_APPLY_VIEW{});
}

// The guild's home is taken away before the functions are shown, so unlike the other ways this one
// leaves it.
void showFunctions() {
    _GSN(REMOVE_GUILD_VIEW{});
    _GSN(SHOW_GUILD_FUNC_VIEW{});
}

// One button of the page with its action. The actions are lambdas without captures, which turn
// into plain function pointers and let the whole table be constexpr; whatever they need they must
// fetch when they run.
struct Way {
    const char* button;
    void (*open)();
    // A pointer to a member names the count without needing the tips object, which build supplies
    // later. Null means that the button has no badge.
    RedTip GuildTips::*waiting = nullptr;  ///< behind the button
};
constexpr Way ways[] = {
    {"diplomacy",
     [] {
         _GSN(SHOW_GUILD_DIPLOMACY_VIEW{guild().getGid()});
         // Opening the board counts as having read it, so the badge goes out at once and doesn't
         // wait for the server.
         gRedTips->guild.msgNums.set(0);
     },
     &GuildTips::msgNums},
    {"member", [] { _GSN(SHOW_GUILD_MEMBER_VIEW{}); }},
    {"apply", showApplications, &GuildTips::applyNums},
    {"gift",
     [] {
         _GSN(SHOW_GUILD_GIFT_VIEW{});
         gRedTips->guild.giftNums.set(0);
     },
     &GuildTips::giftNums},
    {"guildShop", [] { _GSN(SHOW_GUILD_SHOP_VIEW{}); }},
    {"guildMail",
     [] {
         _GSN(SHOW_SENDMAILVIEW{.type = W_E_Type::AllGuildMembers, .name = _T("mail_function_171").text});
     }},
    {"guildPower", [] { _GSN(SHOW_GUILD_HERO_RANKING_VIEW{*guild().selfGuild().data}); }},
    {"guildFun", showFunctions},
};

}  // namespace

/// The first page of the guild's home: its card, its wonders and notices, and the ways to its other screens.
class GuildMainView : public GuildScreen<SHOW_GUILD_MAIN_VIEW> {
public:
    void refershUI() override {
        const GuildRankDataStruct& own = *guild().selfGuild().data;
        showGuildCard(*page_, own);
        page_->part<Label>("num").setText(Finished{text::of(own.guildGold)});
        // Rights can change while the page is open, so they are asked for again at each refresh
        // and not just in build.
        page_->part("posChange").setVisible(guild().isLeading());
        refershListView(own);
        refershCenterMessage(own.center_message);
    }

    /// What has been opened from here closes too, also when another page of the home has taken this one's
    /// place.
    void removeUI() override {
        // These messages go out whether or not the screens are open. A new screen that is opened
        // from this page needs its own line here, or it would stay behind when the home closes.
        _GSN(REMOVE_GUILD_DIPLOMACY_VIEW{});
        _GSN(REMOVE_GUILD_MEMBER_VIEW{});
        _GSN(REMOVE_GUILD_APPLY_VIEW{});
        _GSN(REMOVE_GUILD_GIFT_VIEW{});
        _GSN(REMOVE_GUILD_SHOP_VIEW{});
        _GSN(REMOVE_SENDMAILVIEW{});
        _GSN(REMOVE_GUILD_HERO_RANKING_VIEW{});
        // The page itself goes last, after what stands above it.
        UiBaseNode::removeUI();
    }

private:
    void build() override {
        stayBelow();
        page_ = &add(Layout::load("guildViewMainNode.layout"));
        for (const Way& way : ways) {
            auto& button = page_->part<QVButton>(way.button);
            // Only the function pointer is captured, so the handler doesn't depend on the loop's
            // variable. The sound is played here once for all ways, and the actions in the table
            // needn't do it.
            button.onClicked([open = way.open] {
                open();
                _GSN(PLAY_DEFAULT_MUSIC{});
            });
            button.setHitAreaWithChildren();  // down to the caption
            if (!way.waiting) continue;
            // The member pointer from the table is applied to the shared tips, and the badge gets
            // the address of that count so that it can follow later changes.
            addBadge(button, {0.9f, 0.9f}, {&(gRedTips->guild.*way.waiting)});
        }
        page_->part<QVButton>("posChange").onClicked([] {
            _GSN(SHOW_EDIT_CENTER_MSG_VIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        _GPHP<HGuildProxy>()->requestSelfInfo();
    }

    void refershListView(const GuildRankDataStruct& own) {
        auto& list = page_->part<ListView>("ListView");
        // The list is emptied first because this runs at every refresh; otherwise the wonders and
        // the notice would pile up.
        list.removeRows();
        for (const GuildWonder& wonder : own.wonder) list.addRow(std::make_unique<GuildMainViewCell>(wonder));
        auto notice = Layout::load("guildNotice.layout");
        showTranslatable(*notice, own.guildId, own.inner_message);
        auto& edit = notice->part<QVButton>("btnEdit");
        // The notice is a fresh layout each time, so its button needs its visibility and its
        // handler set again.
        edit.setVisible(guild().isLeading());
        edit.onClicked([] {
            _GSN(SHOW_GUILD_EDIT_MSG_VIEW{SHOW_GUILD_EDIT_MSG_VIEW::Inner});
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
        // The notice comes below all wonders. It is moved into the list, so everything it needs
        // has to be set before this line.
        list.addRow(std::move(notice));
    }

    /// A guild that has set none has no place to show.
    void refershCenterMessage(const GuildCenterMessage& message) {
        Node& area = page_->part("centerPostionMsg");
        // The old line goes before the check for an empty message, so a place that has been
        // cleared also disappears from the page.
        area.removeChildren();
        const auto& [k, x, y] = message.pos;
        // Both must be lacking: a place without words is still shown, with only its coordinates.
        if (k == 0 && message.msg.empty()) return;
        auto& line =
            area.make<RichText>(RichTextOptions{.color = QVColor::ricewhite, .width = area.size().width});
        // The words "Meet here" with kingdom 3 and the place 114, 236 give "Meet here (K:3 X:114
        // Y:236)", the coordinates in green.
        line.setRuns({{.text = message.msg + " "},
                      {.text = text::of("(K:", k, " X:", x, " Y:", y, ")"), .color = QVColor::grassgreen}});
        line.align(anchor::left, area.size().at(anchor::left));
        line.setName("centerMessage");
        // The place is copied into the handler, since the message belongs to a record that a
        // refresh can replace.
        line.onTap([place = MapPlace{k, {x, y}}] { meshIdGoto(place); });
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<GuildMainView, REMOVE_GUILD_MAIN_VIEW, SC_RECV_MY_GUILD_DATA>> row{
    ScreenTable::Common, 45};
