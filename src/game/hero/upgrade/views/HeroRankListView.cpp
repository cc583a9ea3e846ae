/*
 * Lists the ranks from 1 up to the highest one in sight, with a badge and a name for each, and
 * marks the rank that the hero holds. The upper end is worked out from the rank passed in, which
 * is fixed for the life of the dialog.
 */
#include "base/Text.h"
#include "engine/layout/Layout.h"
#include "engine/nodes/Sprite.h"
#include "engine/text/Label.h"
#include "game/hero/HeroRanks.h"
#include "game/hero/MilitaryTables.h"
#include "game/hero/views/HeroViewTools.h"
#include "ui/lists/ListInArea.h"
#include "ui/screens/Views.h"

#include <algorithm>
#include <ranges>

namespace {

/// The highest rank that a hero of this rank can see.
int getUnlockMilitaryNum(int rank) {
    constexpr int seenFromTheStart = 8;
    int highest = seenFromTheStart;
    // Goes through the ranks reached so far and keeps the highest that they reveal. If ranks 1 to
    // 3 reveal 9 and 10, the result is 10; if they reveal nothing above 8, it stays 8. The bound
    // keeps the lookups within the highest existing rank.
    for (int reached = 1; reached <= std::min(rank, hero_military::getHeroMilitaryMaxLv()); ++reached)
        for (const int revealed : HeroRanks::militaryUnlockNew(reached))
            highest = std::max(highest, revealed);
    return highest;
}

/// Lists the ranks in sight, and marks the hero's.
class HeroRankListView : public QVCommonFrame {
public:
    explicit HeroRankListView(const HeroRankList& arguments)
        : QVCommonFrame({.title = "word_militaryRank", .style = FRAME_STYLE::eMidEx1}),
          rank_(arguments.military_lv) {}

private:
    void createBase() override {
        // The end of iota is exclusive, hence the + 1: a highest rank of 8 gives rows 1 to 8.
        addListIn(content().add(Layout::load("heroRankList.layout")).part("ranks"))
            .initWithArray(std::views::iota(1, getUnlockMilitaryNum(rank_) + 1),
                           [this](int rank) { return createRow(rank); });
    }

    std::unique_ptr<Node> createRow(int rank) const {
        auto row = Layout::load("heroRankRow.layout");
        row->setName(text::of("rank", rank));
        row->part<Sprite>("badge").setPicture(text::of("RK", rank, ".png"));
        heroView::showRank(row->part<Label>("name"), rank);
        row->part("chosen").setVisible(rank == rank_);
        return row;
    }

    const int rank_;
};

const ViewRow<HeroRankListView> row{"app.hero.view.HeroRankListView", HeroRankList{3}};

}  // namespace
