/*
 * Shows one tab of rankings with a button per kind and a separate list for each kind that has been
 * opened. Positions count from 1 within the tab and tie the maps of kinds and lists to the button
 * names. A choice goes through setType, which makes the list if needed and then refreshes; an
 * arriving page runs the same refresh. Rows are built by createRow, which fills in a guild or a
 * lord according to the kind and opens it on a tap.
 */
#include "game/rank/views/RankViewCell.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "game/arena/ArenaTables.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/HGuildProxy.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/rank/HRankCommand.h"
#include "game/rank/RankKinds.h"
#include "game/rank/views/RankingList.h"
#include "net/ProxyManager.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/widgets/Portraits.h"
#include "ui/widgets/QVButton.h"

namespace {

void openGuild(const std::string& gid) { _GPHP<HGuildProxy>()->requestPublicMsg(gid); }

void openLord(const std::string& uid) {
    if (uid == gLordMgr->getLordUidk())
        gLordMgr->openView(LordMain{});
    else
        gLordMgr->openView(CheckLord{uid});
}

void showGuild(Layout& page, const Data& row) {
    constexpr float flagScale = 0.6f;
    page.part("portrait").make<Sprite>(guildFlagPicture(row["g_img"].text())).setScale(flagScale);
    page.part<Label>("name").setText(Finished{withGuildTag(row["g_s_name"].text(), row["g_name"].text())});
    page.part<Label>("guild").setText(Finished{_TC("word_president").text + " " + row["cu_name"].text()});
}

void showLord(Layout& page, int place, const Data& row) {
    page.part("portrait").add(newHeroImg(row["img"].text(), row["head"].text())).setScale(0.8f);
    // Rows with npc_id take their name from a text key that ends in the arena section of the
    // place; others show the lord's name with the guild tag.
    page.part<Label>("name").setText(
        row.has("npc_id") ? _T(text::of("Arena_NPC_", arena_refresh_rule::getSectionByRank(place)))
                          : Finished{withGuildTag(row["gSName"].text(), row["name"].text())});
    const std::string guild = row["gName"].text();
    page.part<Label>("guild").setText(Finished{guild.empty() ? "" : _TC("word_guild").text + " " + guild});
}

std::unique_ptr<Node> createRow(const RankKind& kind, int place, const Data& row) {
    auto page = Layout::load("rank_item_cell.layout");
    page->setName(text::of("place", place));
    page->part("place").add(createPlace(place));
    page->part<Label>("value").setText(_N(row[kind.value].number()));
    kind.isOfGuilds ? showGuild(*page, row) : showLord(*page, place, row);

    constexpr float tapTolerance = 10;  // a longer way scrolls the list
    const std::string id = row[kind.isOfGuilds ? "gid" : "uid"].text();
    // Such rows get no tap handler, since there is no guild or lord to open for them.
    if (id.empty() || row.has("npc_id")) return page;
    // The handler keeps a copy of id and a plain function, so it does not depend on row after this
    // call.
    page->onTap(
        [id, open = kind.isOfGuilds ? openGuild : openLord] {
            _GSN(PLAY_DEFAULT_MUSIC{});
            open(id);
        },
        tapTolerance);
    return page;
}

}  // namespace

RankViewCell::RankViewCell(int tab) : page_(add(Layout::load("rank_view_cell.layout"))) {
    for (const RankKind& kind : rankKinds)
        if (kind.tab == tab) addKind(kind, int(kinds_.size()) + 1);
    setType(1);
}

void RankViewCell::addKind(const RankKind& kind, int position) {
    kinds_[position] = &kind;
    Node& place = page_.part("kinds");
    auto& button = place.add(Layout::load("rank_choose_btn.layout"));
    button.setName(text::of("kind", position));
    button.setPosition({0, place.size().height - button.size().height * float(position)});
    button.part<QVButton>("choose").setText(kind.name);
    button.part<QVButton>("choose").onClicked([this, position] {
        _GSN(PLAY_DEFAULT_MUSIC{});
        setType(position);
    });
}

void RankViewCell::setType(int position) {
    // A position the tab does not have leaves the choice as it was.
    if (!kinds_.contains(position)) return;
    chosen_ = position;
    listOf(position);
    refresh();
}

// Returns the list of a position, making it on first use; a list found here keeps its loaded
// pages, so going back to a kind asks for nothing again.
RankingList& RankViewCell::listOf(int position) {
    if (const auto found = lists_.find(position); found != lists_.end()) return *found->second;
    const RankKind& kind = *kinds_.at(position);
    Node& place = page_.part("list");
    auto& list = place.make<RankingList>(RankingList::Options{
        .size = place.size(),
        .ask =
            [type = kind.type](int page, auto received) {
                _GPHP<HRankProxy>()->requestRankViewData(type, page, std::move(received));
            },
        .createRow = [&kind](int place, const Data& row) { return createRow(kind, place, row); }});
    list.setPosition({0, place.size().height});
    // A page may arrive for a list that is hidden by now; refresh then still shows the rank and
    // header of the chosen kind.
    list.arrived.connect(scope(), [this] { refresh(); });
    lists_[position] = &list;
    return list;
}

void RankViewCell::refresh() {
    for (const auto& [position, kind] : kinds_) {
        const bool isChosen = position == chosen_;
        auto& button = dynamic_cast<Layout&>(*page_.find(text::of("kind", position)));
        button.part<QVButton>("choose").setIsEnabled(!isChosen);
        button.part("arrow").setVisible(isChosen);
    }
    for (const auto& [position, list] : lists_) list->setVisible(position == chosen_);

    const PagedRanking& ranking = listOf(chosen_).ranking();
    // Three cases: the own place when the ranking names it, nothing while the ranking is empty,
    // and otherwise a text in place of the number.
    const std::string own = ranking.ownPlace()  ? text::of(*ranking.ownPlace())
                            : ranking.isEmpty() ? ""
                                                : _T("rankingList_tips2").text;
    page_.part<Label>("own").setText(Finished{_TC("island_myRank").text + " " + own});
    page_.part<Label>("value").setText(ranking.isEmpty() ? Words() : Words(kinds_.at(chosen_)->header));
}
