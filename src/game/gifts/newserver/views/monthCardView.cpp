/*
 * Puts the two month cards next to each other and offers them as a tab of the reward centre.
 * refresh() creates the cards as soon as both records are there, and afterwards passes new records
 * on to them.
 */
#include "game/activity/ActivityMgr.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/gifts/newserver/views/MonthCardLayout.h"
#include "game/redtips/RedTips.h"

#include <array>

namespace {

/// Both month cards, side by side.
class monthCardView : public Node {
public:
    explicit monthCardView(Size room) {
        setSize(room);
        gActivityMgr->changed.connect(scope(), [this] { refresh(); });
        gActivityMgr->cardsRefreshed.connect(scope(), [this] { refresh(); });
        refresh();
        // Asked for last: the signals are connected by now, so the answer reaches refresh().
        gNewServerActivityMgr->updateMonthCard();
    }

private:
    void refresh() {
        constexpr std::array kinds{MonthCardKind::Ordinary, MonthCardKind::Vip};
        // Both or none: with one record missing nothing is drawn, and the loop below can
        // dereference each.
        for (const MonthCardKind kind : kinds)
            if (!gActivityMgr->getMonthCardData(kind)) return;
        for (std::size_t i = 0; i < kinds.size(); ++i) {
            const MonthCard& card = *gActivityMgr->getMonthCardData(kinds[i]);
            if (cards_[i]) {
                cards_[i]->refresh(card);
                continue;
            }
            cards_[i] = &make<MonthCardLayout>(kinds[i], card);
            // In a room 800 wide a column takes 400, and the centres lie at 200 and 600.
            const float column = size().width / float(kinds.size());
            cards_[i]->align(anchor::centre, {column * (float(i) + 0.5f), size().height / 2});
        }
    }

    std::array<MonthCardLayout*, 2> cards_{};
};

const RewardCentreTabs::Entry tab{"MONTH_CARD",
                                  {"word_MONTH_CARD", createCentrePage<monthCardView>,
                                   []() -> RedTip& { return gRedTips->welfare.monthGift; }}};

}  // namespace
