/*
 * Lists the rewards for the lord's levels and lets the player take those that are due. A change in
 * the activity manager leads to refresh(), which adds missing rows, sets the parts of a row by its
 * state and lays the list out again. The order comes from standsBefore(), which asks the manager
 * for the current states, so a row moves once its state changes.
 */
#include "core/language/LangManager.h"
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMgr.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/redtips/RedTips.h"
#include "ui/lists/QVScrollList.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/widgets/QVButton.h"

namespace {

/// Those that can be taken stand first, then those still to come, and last the taken ones.
int placeOf(int level) {
    // A level without a known state is placed like one that is not due yet.
    const auto state = gActivityMgr->getGroupRewardState(level).value_or(WelfareState::NotDue);
    // The -1 lifts claimable rows above the rest, whose order is that of the WelfareState values;
    // reordering that enum reorders the list.
    return state == WelfareState::Claimable ? -1 : static_cast<int>(state);
}

bool standsBefore(const QVScrollList::Item& a, const QVScrollList::Item& b) {
    const int first = static_cast<int>(a.value.whole()), second = static_cast<int>(b.value.whole());
    // Levels of the same state stand in rising order: claimable 10 and 20 compare as (-1, 10) and
    // (-1, 20).
    return std::pair(placeOf(first), first) < std::pair(placeOf(second), second);
}

/// The rewards for the levels of the lord.
class ActivityGrowupView : public Node {
public:
    explicit ActivityGrowupView(Size room) {
        setSize(room);
        list_ = &make<QVScrollList>(ScrollListOptions{.viewSize = room, .stacked = true});
        list_->setPosition({0, room.height});
        // Set before the first refresh(), which already lays out the list.
        list_->updateSortFunction(standsBefore);
        gActivityMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
        // Called after connecting, so that a change it brings about reaches refresh().
        gActivityMgr->viewActivity();
    }

private:
    void refresh() {
        const auto& record = gActivityMgr->getViewData();
        if (!record || !record->lgu_award) return;
        for (const auto& [level, reward] : record->lgu_award->list) {
            // A new level gets a null entry here, so its row is built once and reused on later
            // refreshes.
            Layout*& row = rows_[level];
            if (!row) row = &addRow(level, reward.reward);
            const bool isOpen = reward.get == WelfareState::Claimable;
            auto& button = row->part<QVButton>("button");
            // A level not due shows a disabled button; for waiting and taken rewards the button
            // gives way to another mark.
            button.setVisible(isOpen || reward.get == WelfareState::NotDue);
            button.setIsEnabled(isOpen);
            row->part("received").setVisible(reward.get == WelfareState::Waiting);
            row->part("tick").setVisible(reward.get == WelfareState::Taken);
        }
        list_->layout(QVScrollList::Then::Stay);
    }

    Layout& addRow(int level, const Amounts<double>& reward) {
        auto cell = Layout::load("growthRow.layout");
        Layout& row = *cell;
        row.setName(text::of("level", level));
        row.part<Label>("level").setText(Finished{text::of(_T("Lv_tips").text, level)});
        row.part("rewards").add(createRewardIcons(reward, {.iconSize = 70, .inList = true}));
        row.part<QVButton>("button").onClicked([level] { gActivityMgr->getGrowupReward(level); });
        // The level goes along as the item's value, which standsBefore() reads back.
        list_->addBindNode(text::of(level), std::move(cell), level);
        return row;
    }

    QVScrollList* list_;
    std::map<int, Layout*> rows_;  ///< by level
};

const RewardCentreTabs::Entry tab{"LEVEL_GIFT",
                                  {"word_LEVEL_GIFT", createCentrePage<ActivityGrowupView>,
                                   []() -> RedTip& { return gRedTips->welfare.levelGift; }}};

}  // namespace
