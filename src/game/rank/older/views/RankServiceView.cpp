/*
 * Fills one tab with a column of option buttons and a single list for the chosen kind. The
 * constructor gathers the table rows of its tab, adds a button for each and chooses the first;
 * every choice then swaps the list for a new one, whose pages come from gRankListMgr. Kinds are
 * held as pointers and references into the constant table, which has static storage, so button
 * handlers and lists may keep them.
 */
#include "game/rank/older/views/RankServiceView.h"

#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/rank/older/RankListMgr.h"
#include "game/rank/older/views/OlderRankRow.h"
#include "game/rank/views/RankingList.h"
#include "ui/widgets/QVButton.h"

namespace {

constexpr int service = RankServiceView::serviceZone, war = RankServiceView::warZone;
/// In the order in which a tab lists them.
constexpr RankKind olderRankKinds[] = {
    {1, service, "boss_fightingCapacity", "word_fightingF", "sword"},
    {2, service, "word_lordGrade1", "word_grade", "lv", false, true},
    {3, service, "word_castleClass", "word_grade", "cityLv", false, true},
    {4, war, "guild_fightingCapacity", "word_fightingF", "g_sword", true},
    {5, war, "boss_fightingCapacity", "word_fightingF", "sword"},
    {6, war, "word_lordGrade1", "word_grade", "lv", false, true},
    {7, war, "word_castleClass", "word_grade", "cityLv", false, true},
};

std::string optionOf(const RankKind& kind) { return text::of("kind", kind.type); }

}  // namespace

RankServiceView::RankServiceView(Tab tab) : page_(add(Layout::load("rank_view_cell.layout"))) {
    for (const RankKind& kind : olderRankKinds)
        if (kind.tab == tab) addOption(kind);
    // Needs at least one kind in the tab, which the table gives for both: three for serviceZone,
    // four for warZone.
    choose(*kinds_.front());
}

void RankServiceView::addOption(const RankKind& kind) {
    kinds_.push_back(&kind);
    Node& place = page_.part("kinds");
    auto& option = place.add(Layout::load("rank_choose_btn.layout"));
    option.setName(optionOf(kind));
    // kinds_ already holds the new kind, so in a place 400 high with options 60 high the first
    // goes to 340 and the second to 280.
    option.setPosition({0, place.size().height - option.size().height * float(kinds_.size())});
    option.part<QVButton>("choose").setText(kind.name);
    option.part<QVButton>("choose").onClicked([this, &kind] { choose(kind); });
}

void RankServiceView::choose(const RankKind& kind) {
    for (const RankKind* other : kinds_) {
        auto& option = dynamic_cast<Layout&>(*page_.find(optionOf(*other)));
        option.part<QVButton>("choose").setIsEnabled(other != &kind);
        option.part("arrow").setVisible(other == &kind);
    }
    page_.part<Label>("value").setText(kind.header);

    if (list_) list_->remove();
    Node& place = page_.part("list");
    list_ = &place.make<RankingList>(RankingList::Options{
        .size = place.size(),
        .ask = [type = kind.type](
                   int page, auto received) { gRankListMgr->getRankList(type, page, std::move(received)); },
        .createRow = [&kind](int rank, const Data& row) { return createOlderRankRow(kind, rank, row); }});
    list_->setPosition({0, place.size().height});
    // The list asks for its first page while it is built, so an answer given at once comes before
    // this connection; the direct call below shows it.
    list_->arrived.connect(list_->scope(), [this] { showOwnRank(); });
    showOwnRank();
}

/// It stays until another ranking names one.
void RankServiceView::showOwnRank() {
    ownRank_ = list_->ranking().ownPlace().value_or(ownRank_);
    page_.part<Label>("own").setText(Finished{text::of(_TC("island_myRank"), " ", ownRank_)});
}
