/*
 * Builds the older home from three pages in one layout, main, war and help, and switches between
 * them by visibility. The buttons of the main page come from a table that names the view each
 * opens and the counter behind its badge. Guild data reaches the page through refresh, once at the
 * start and again whenever the guild signals a change.
 */
#include "core/language/LangManager.h"
#include "core/player/User.h"
#include "engine/layout/Layout.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/home/views/older/GuildBattleLayout.h"
#include "game/guild/home/views/older/GuildHelpLayout.h"
#include "game/guild/views/GuildCard.h"
#include "game/guild/views/GuildFrame.h"
#include "game/mail/SendMailMessages.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/Views.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVTabBar.h"

namespace {

// Turns the type of a view's arguments into a plain function that opens it in the current scene,
// so the table below can stay constexpr.
template <class Arguments>
void open() {
    gSceneMgr->getScene().openView(Arguments{});
}

struct Way {
    const char* button;
    void (*open)();
    // Null for a button without a badge; bind then leaves both the reset and the badge out.
    RedTip GuildTips::*waiting = nullptr;  ///< behind the button, until it is tapped
};
constexpr Way ways[] = {
    {"message", open<GuildDiplomacy>, &GuildTips::msgNums},
    {"member", open<GuildMember>},
    {"request", open<GuildCheck>},
    {"giftlevel", open<GuildGift>, &GuildTips::giftNums},
    {"shop", open<GuildShopNew>},
    {"mail",
     [] {
         _GSN(SHOW_SENDMAILVIEW{.type = W_E_Type::AllGuildMembers, .name = _T("mail_function_171").text});
     }},
    {"rank", open<GuildRank>},
    {"function", open<GuildManage>},
};

struct Page {
    const char* part;
    const char* title;
};
// The order is that of the tabs: tab 1 is pages[0], and its pictures are named guild_tab_1.
constexpr Page pages[] = {{"main", "word_guild"}, {"war", "word_gWars"}, {"help", "word_gHelp"}};

}  // namespace

/// The older home of the guild. Tasks lead here, and the way back from a fight with the guild's boss.
class OldGuildMainView : public GuildFrame {
public:
    OldGuildMainView() : GuildFrame({.title = pages[0].title, .style = FRAME_STYLE::eBig}) {}

private:
    void createBase() override {
        page_ = &content().add(Layout::load("oldGuildMain.layout"));
        const Data lord = gUser->getModuleData("lordInfo");
        page_->part("portrait").add(newHeroImg(lord["img"].text(), lord["head"].text()));
        for (const Way& way : ways) bind(way);
        // The war and help contents are built at once and stay alive while hidden, so changing
        // tabs neither rebuilds them nor stops the countdowns of the rallies.
        page_->part("war").make<GuildBattleLayout>();
        page_->part("help").make<GuildHelpLayout>();
        addTabs();
        // Connected before the first refresh, so data that comes later still reaches the page.
        guild().changed.connect(scope(), [this] { refresh(); });
        refresh();
    }

    void bind(const Way& way) {
        auto& button = page_->part<QVButton>(way.button);
        // The member pointer is resolved once here. The handler and the badge share the RedTip it
        // leads to, so setting it to 0 at the tap clears what the badge counts.
        RedTip* waiting = way.waiting ? &(gRedTips->guild.*way.waiting) : nullptr;
        button.onClicked([open = way.open, waiting] {
            if (waiting) waiting->set(0);
            open();
        });
        // The click handler is already set by now, so buttons without a counter still open their
        // view.
        if (!waiting) return;
        addBadge(button, {0.9f, 0.9f}, {waiting});
    }

    void addTabs() {
        TabBarOptions options{.size = page_->part("tabs").size(), .direction = ScrollDirection::Vertical};
        // Counts from 1, as the pictures and the tab bar do.
        for (int i = 1; i <= int(std::size(pages)); ++i) {
            const std::string tab = text::of("guild_tab_", i);
            options.data.push_back({.images = {tab + "_normal.png", tab + "_pressed.png"}});
        }
        auto& tabs = page_->part("tabs").add(createTabBar(std::move(options)));
        for (int tab = 1; tab <= int(std::size(pages)); ++tab)
            tabs.getBtnByIndex(tab).setName(text::of("tab", tab));
        // The handler has to be connected before tab 1 is selected below, or it could miss a click
        // signalled by that selection.
        tabs.tabClicked.connect(scope(), [this](int tab) { onTabBarClicked(tab); });
        tabs.setSelectIndex(1);
    }

    void onTabBarClicked(int tab) {
        // Pages are told apart by their address in the table: tab 2 shows the part "war" and hides
        // the other two. The tab must lie between 1 and the number of pages.
        for (const Page& page : pages) page_->part(page.part).setVisible(&page == &pages[tab - 1]);
        setTitleName(pages[tab - 1].title);
    }

    void refresh() {
        // Without guild data the card and the name stay as they are; the next change signal tries
        // again.
        if (!guild().selfGuild().data) return;
        const GuildRankDataStruct& own = *guild().selfGuild().data;
        showGuildCard(*page_, own);
        page_->part<Label>("name").setText(Finished{withGuildTag(own.guildName, own.leaderName)});
    }

    Layout* page_ = nullptr;
};

static const ViewRow<OldGuildMainView> row{"app.View.Guild.GuildMainView", GuildMain{}};
