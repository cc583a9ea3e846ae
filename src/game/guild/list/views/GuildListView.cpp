/*
 * Shows guilds in one list that either pages through the ranking or holds what a search has found;
 * isSearch_ decides which. The rows live in HGuildCommand. The view asks HGuildProxy for them and
 * hears through SC_RECV_GUILD_LIST_DATA that they have come. showPage() leads to the ranking and
 * showSearch() to the result, and both rely on refershUI() to fill the list anew.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/widgets/TextField.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildTables.h"
#include "game/guild/HGuildProxy.h"
#include "game/hud/HudMessages.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/FrameLayout.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Mediator.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr int byPower = 2;  ///< the order of the ranking

std::unique_ptr<Layout> createGuildRankCell(const GuildRankDataStruct& guild) {
    auto cell = Layout::load("guildListCell.layout");
    cell->setName("guild_" + guild.guildId);
    cell->part<Sprite>("flag").setPicture(guildFlagPicture(guild.guildFlag));
    cell->part<Label>("name").setText(Finished{guildTitle(guild)});
    cell->part<Label>("power").setText(Finished{guild.power});
    cell->part<Label>("number").setText(Finished{text::of(guild.number, "/", guild.maxNumber)});

    // English is what most guilds speak, so only another language is named.
    const GuildLanguageRow* language = guild.lang == "en" ? nullptr : guildLanguages.find(guild.lang);
    // A language missing from the table gives null too, so such a guild looks like an English one:
    // the language part is hidden and the members move to half the cell's height.
    cell->part("language").setVisible(language);
    Node& members = cell->part("members");
    if (language)
        cell->part<Label>("languageName").setText(Finished{language->name});
    else
        members.setPosition({members.position().x, cell->size().height / 2});

    auto& button = cell->part<QVButton>("btnJoin");
    // Only the word depends on moduleSet. In both cases the tap sends the guild's id to
    // requestPublicMsg() and does not itself join.
    button.setText(guild.moduleSet == 0 ? "word_join" : "word_apply");
    // The id is copied because `guild` refers to a row of the received data, which need not last
    // as long as the cell.
    button.onClicked([id = guild.guildId] {
        _GPHP<HGuildProxy>()->requestPublicMsg(id);
        _GSN(PLAY_DEFAULT_MUSIC{});
    });
    return cell;
}

}  // namespace

/// All guilds by their power, a page at a time, or those that a search has found.
class GuildListView : public UiScreen<SHOW_GUILD_LIST_VIEW> {
public:
    /// Keeps what it shows until the answer with the page has come.
    void refershUI() override {
        const HGuildCommand& guild = *_GPHC<HGuildCommand>();
        const auto& pages = guild.rankData().list;
        // A ranking page that has not come yet leaves the list as it is, and the test also keeps
        // at() below from throwing. A search has no page number and passes.
        if (!isSearch_ && !pages.contains(pageNumber_)) return;
        const auto& guilds = isSearch_ ? guild.searchResult() : pages.at(pageNumber_);
        list_->initWithArray(guilds, createGuildRankCell);
        page_->part("nothing").setVisible(guilds.empty());
        // Pulling makes sense with more than one page, and also on a search's result, where it is
        // the way back to the ranking.
        page_->part("pull").setVisible(isSearch_ || guild.rankData().totalPages > 1);
    }

    void showSearch() {
        // Has to be set before the refresh, which picks its source by this flag.
        isSearch_ = true;
        refershUI();
    }

    /// Ignores what is no guild's language.
    void setLanguage(const std::string& lang) {
        const GuildLanguageRow* row = guildLanguages.find(lang);
        if (!row) return;
        lang_ = lang;
        page_->part<Label>("language").setText(Finished{row->name});
        page_->part("btnClearLanguage").setVisible(true);
    }

    void removeUI() override {
        // A second call on a closed view stops here, so the guide is told once for each closing.
        if (!isShowUI()) return;
        UiBaseNode::removeUI();
        _GSN(CHECK_QUICK_LEAD_TASK_GUIDE{});
    }

private:
    void build() override {
        setIsCloseInTouchOutView(false);
        // The new page shows no language, and a leftover one would narrow the search without the
        // player seeing it.
        lang_.clear();
        page_ = &add(Layout::load("guildList.layout"));
        page_->part<FrameLayout>("frame").closeButton().onClicked([this] { removeUI(); });
        list_ = &addListIn(page_->part("list"), {0, 2});
        list_->pulled.connect(contentScope(), [this](QVScrollList::Page end) {
            turnPage(end == QVScrollList::Page::Bottom ? 1 : -1);
        });
        bindSearch();
        // A guild's card can lead to a wonder on the map, which lies behind.
        gNotificationCenter->addEventListener<FOCUS_MESH_POS>(contentScope(),
                                                              [this](const auto&) { removeUI(); });
        onButton("btnCreate", [] { _GSN(SHOW_CREATE_GUILD_VIEW{}); });
        // Comes last because a page already received is drawn at once, which needs list_ and
        // page_.
        showPage(1);
    }

    void bindSearch() {
        auto& name = page_->part<TextField>("searchName");
        Node& clear = page_->part("btnClearName");
        name.changed.connect(contentScope(), [&] { clear.setVisible(!name.text().empty()); });
        // Capturing by reference works because the field and both buttons belong to the same page.
        // The clear button is hidden here directly, without counting on `changed` to follow a
        // setText().
        onButton("btnClearName", [&] {
            name.setText("");
            clear.setVisible(false);
        });
        onButton("btnLanguage",
                 [] { _GSN(SHOW_CHANGE_GUILD_LANGUAGE_VIEW{SHOW_CHANGE_GUILD_LANGUAGE_VIEW::SearchView}); });
        onButton("btnClearLanguage", [this] {
            lang_.clear();
            page_->part<Label>("language").setText({});
            page_->part("btnClearLanguage").setVisible(false);
        });
        // Name and language are read at the tap, not when the handler is bound. An empty name is
        // passed on as it is, so a language can be sent alone.
        onButton("btnSearch", [&] { _GPHP<HGuildProxy>()->requestRearchGuild(name.text(), lang_); });
    }

    void onButton(const char* button, std::function<void()> act) {
        page_->part<QVButton>(button).onClicked([act = std::move(act)] {
            act();
            _GSN(PLAY_DEFAULT_MUSIC{});
        });
    }

    /// From a search's result every way leads back to the ranking.
    void turnPage(int step) {
        // Before the first answer totalPages can be 0, and std::clamp needs an upper bound that is
        // not below the lower one. With 5 pages, pulling down on page 1 gives 0 and stays at 1;
        // pulling up on page 5 gives 6 and asks for 5 again.
        const int last = std::max(1, _GPHC<HGuildCommand>()->rankData().totalPages);
        showPage(isSearch_ ? 1 : std::clamp(pageNumber_ + step, 1, last));
    }

    /// The last page may have grown since it was received, and is asked for again.
    void showPage(int page) {
        isSearch_ = false;
        // Set before the request, so that refershUI() finds the wanted page when the answer
        // arrives.
        pageNumber_ = page;
        const auto& ranking = _GPHC<HGuildCommand>()->rankData();
        // With 5 pages, pages 1 to 4 are drawn from what was received before, while 5 is requested
        // each time. A ranking of a single page is its own last one and so is requested at every
        // opening.
        if (page != ranking.totalPages && ranking.list.contains(page)) return refershUI();
        _GPHP<HGuildProxy>()->requestGuildRank(page, byPower);
    }

    Layout* page_ = nullptr;
    QVScrollList* list_ = nullptr;
    int pageNumber_ = 1;
    bool isSearch_ = false;
    std::string lang_;  ///< for which the search looks; empty for any
};

namespace {

class GuildListMediator : public Mediator<GuildListView, REMOVE_GUILD_LIST_VIEW> {
public:
    using Mediator::Mediator;
    void registerAllNotificationCode() override {
        Mediator::registerAllNotificationCode();
        // A ranking page that arrives while a search is shown does not push the result away:
        // refershUI() keeps to the search until showPage() clears the flag.
        whileShown<SC_RECV_GUILD_LIST_DATA>([this](const auto& received) {
            received.isSearch ? getView().showSearch() : getView().refershUI();
        });
        whileShown<REFRESH_GUILD_SEARCH_LANGUAGE>(
            [this](const auto& chosen) { getView().setLanguage(chosen.lang); });
    }
};

const ScreenRow<GuildListMediator> row{ScreenTable::Common, 31};

}  // namespace
