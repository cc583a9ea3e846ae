/*
 * Lists the rewards of an arena by bands of ranks, marks the player's own band and scrolls to it.
 * createBase walks the rewards of the arena's kind, has createRow make a row for each band and
 * notes the key of the band to scroll to.
 */
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "game/arena/ArenaViewMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/arena/views/RankTexts.h"
#include "game/rank/views/RankingList.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/icons/QVIcons.h"
#include "ui/lists/ListInArea.h"

namespace {

/// What each rank of an arena wins when the ranking is settled.
class ArenaRewardView : public QVCommonFrame {
public:
    explicit ArenaRewardView(const ArenaRankRewards& options)
        : QVCommonFrame({.title = "word_rankingAward", .style = FRAME_STYLE::eMid}),
          arena_(arenaMgrOf(options.allServers)) {}

private:
    void createBase() override {
        const Layout& page = content().add(Layout::load("arenaRewards.layout"));
        QVScrollList& list = addListIn(page.part("bands"), {0, 2});
        const int rank = arena_.info().my_info.rank;
        std::string own;
        for (const auto& [key, band] : *arena_.kind().rewards) {
            list.addBindNode(std::string(key), createRow(band, rank));
            // The last band that starts at or above the player's place wins, which relies on bands
            // in rising order. With starts at 1, 2, 3, 4 and 11, rank 7 ends on the band from 4. A
            // rank of 0 chooses none.
            if (rank > 0 && band.start_rank <= rank) own = key;
        }
        list.layout();
        list.scrollToItem(own);
    }

    static std::unique_ptr<Node> createRow(const ArenaRewardRow& band, int rank) {
        constexpr int medals = 3;
        auto cell = Layout::load("arenaRewardRow.layout");
        cell->setName(text::of("band", band.start_rank));
        cell->part("own").setVisible(band.holds(rank));
        // A band that ends by rank 3 gets the sign of its place, while one from 4 to 10 is written
        // as a range.
        if (band.end_rank <= medals)
            cell->part("rank").add(createPlace(band.end_rank));
        else
            cell->part<Label>("ranks").setText(Finished{ranksText(band.start_rank, band.end_rank)});
        auto& goods = cell->part<LayoutBox>("goods");
        for (const auto& [id, count] : band.reward)
            goods.add(createIcon({.id = id, .num = count}, {.tips = ShowTips{}, .isBgNotSwallow = true}));
        for (const auto& [id, count] : band.res)
            goods.add(createIcon({.id = id, .num = count}, {.skipEvent = true}));
        // Last, when the icons of both loops are in the box.
        goods.layOut();
        return cell;
    }

    const ArenaMgr& arena_;
};

const ViewRow<ArenaRewardView> row{"app.arena.view.ArenaRewardView", ArenaRankRewards{}};

}  // namespace
