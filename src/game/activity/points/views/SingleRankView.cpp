/*
 * Shows the rewards of one points ranking, with a row for each bracket that the table holds for
 * the section in the screen's options. build() creates the framed page first and then fills it
 * through refershUI(), which clears the list before adding rows, so a second run doesn't double
 * them. Closing removes the screen and then turns the default music on again.
 */
#include "core/messages/SoundMessages.h"
#include "engine/layout/Layout.h"
#include "engine/widgets/ListView.h"
#include "game/activity/points/PointsMessages.h"
#include "game/activity/points/PointsTables.h"
#include "game/activity/points/views/PointsParts.h"
#include "game/rank/views/RankingList.h"
#include "ui/dialogs/ListFrame.h"
#include "ui/screens/Mediator.h"
#include "ui/widgets/QVButton.h"

/// What each rank brings at the end of the personal points event.
class SingleRankView : public UiScreen<SHOW_SINGLERANKVIEW> {
public:
    void refershUI() override {
        auto& list = page_->part<ListView>("ranks");
        list.removeRows();
        for (const PointsRankRow& bracket : personal_activity_rank::getConfigByType(options().section))
            list.addRow(createRow(bracket));
        list.scrollToTop();
    }

private:
    void build() override {
        const auto close = [] {
            _GSN(REMOVE_SINGLERANKVIEW{});
            _GSN(PLAY_DEFAULT_MUSIC{});
        };
        page_ = &createFramedPage(*this, "personal_activity_4", "singleRank.layout", close);
        explainBy(page_->part<QVButton>("btnRule"), "personal_activity_5");
        refershUI();
    }

    static std::unique_ptr<Layout> createRow(const PointsRankRow& bracket) {
        auto row = Layout::load("singleRankRow.layout");
        row->setName(text::of("rank", bracket.rank_max));
        // A bracket with equal ends is a single place and gets a node made for that place.
        // Otherwise the two ends are printed, rank_max first: rank_max 4 and rank_min 10 give
        // "4-10".
        if (bracket.rank_max == bracket.rank_min)
            row->part("place").add(createPlace(bracket.rank_max));
        else
            row->part<Label>("range").setText(Finished{text::of(bracket.rank_max, "-", bracket.rank_min)});
        addRewards(row->part("rewards"), bracket.reward);
        return row;
    }

    Layout* page_ = nullptr;
};

static const ScreenRow<Mediator<SingleRankView, REMOVE_SINGLERANKVIEW, UPDATE_SINGLERANKVIEW>> row{
    ScreenTable::Common, 98, {.section = 1}};
