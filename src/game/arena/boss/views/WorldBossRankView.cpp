/*
 * Shows a ranking as a scrolling list, with the player's own row apart from it and an arrow that
 * slides the panel away. The view keeps a sorted copy of the ranking. refresh() brings rows_ to
 * the same length as that copy, so that the same index means the same lord in both, and then
 * rewrites all texts.
 */
#include "game/arena/boss/views/WorldBossRankView.h"

#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "ui/lists/ListInArea.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

// Ranks count from 1 and the array from 0. Rank 3 is blue; rank 4, like 0 or a negative one, gets
// the plain colour.
Color colorOf(int rank) {
    constexpr Color colors[] = {QVColor::orange, QVColor::violet, QVColor::blue};
    return rank >= 1 && rank <= std::ssize(colors) ? colors[rank - 1] : QVColor::ricewhite;
}

void colour(const Layout& row, Color color) {
    for (const char* part : {"rank", "name", "harm"}) row.part<Label>(part).setColor(color);
}

}  // namespace

WorldBossRankView::WorldBossRankView() : page_(&add(Layout::load("bossRankPanel.layout"))) {
    setSize(page_->size());
    list_ = &addListIn(page_->part("rows"));
    list_->setName("list");
    // Set once, because refresh() colours the rows of the list and leaves this one alone.
    colour(page_->part<Layout>("own"), QVColor::green);
    page_->part<QVButton>("btnSlide").onClicked([this] { slide(); });
    page_->part("content").onTap([] {});  // the ground behind isn't meant
    refresh();
}

void WorldBossRankView::setTitle(const Words& title) { page_->part<Label>("title").setText(title); }

void WorldBossRankView::setIsPercentHarm(bool isPercent) {
    // Rows already shown must be rewritten, as the sign is part of their text.
    isPercentHarm_ = isPercent;
    refresh();
}

void WorldBossRankView::update(const BossRanking& ranking) {
    ranking_ = ranking;
    std::ranges::stable_sort(ranking_.list, {}, &BossRankRow::rank);
    refresh();
}

void WorldBossRankView::refresh() {
    const std::size_t before = rows_.size(), now = ranking_.list.size();
    // Rows are reused, and just the difference is added or taken from the end. Going from five to
    // three removes "row5" and "row4", so the names stay without gaps and the next new row is
    // "row4" again.
    while (rows_.size() < now) {
        const std::string name = text::of("row", rows_.size() + 1);
        auto row = Layout::load("bossRankRow.layout");
        row->setName(name);
        // The plain pointer is taken before the move hands the row over to the list.
        rows_.push_back(row.get());
        list_->addBindNode(name, std::move(row));
    }
    for (; rows_.size() > now; rows_.pop_back()) list_->removeBindItem(rows_.back()->name());
    if (before != now) list_->layout(QVScrollList::Then::Stay);

    for (std::size_t place = 0; place < now; ++place) {
        showRow(*rows_[place], ranking_.list[place]);
        colour(*rows_[place], colorOf(ranking_.list[place].rank));
    }
    showRow(page_->part<Layout>("own"), ranking_.info);
}

void WorldBossRankView::showRow(const Layout& row, const BossRankRow& shown) const {
    row.part<Label>("rank").setText(Finished{text::of("No.", shown.rank)});
    row.part<Label>("name").setText(Finished{shown.name});
    row.part<Label>("harm").setText(Finished{text::of(shown.harm, isPercentHarm_ ? "%" : "")});
}

/// The arrow stays where it is.
void WorldBossRankView::slide() {
    constexpr float seconds = 2;
    // Taps during the two seconds of a slide are dropped, since exchange returns the old value.
    // The callback at the end opens the way for the next one.
    if (std::exchange(isSliding_, true)) return;
    isAway_ = !isAway_;
    // isAway_ is already the new state here: on the way out the content moves right by its own
    // width, and on the way back by the same amount left.
    const Vec2 way{isAway_ ? size().width : -size().width, 0};
    page_->part("content").run(
        act::sequence({act::moveBy(seconds, way), act::call([this] {
                           isSliding_ = false;
                           page_->part("btnSlide").setScale({isAway_ ? -1.0f : 1.0f, 1});
                       })}));
}
