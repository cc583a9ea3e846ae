/*
 * Shows the login rewards of seven days with the month card beside them, and the rewards for being
 * online. refresh() runs on construction and on changes in the activity manager, and passes over
 * parts of the record that are not there. Cells and rows are built when their number first turns
 * up and are kept in maps, so later refreshes just set buttons and glow. Claims go to the manager,
 * whose next signal brings the new state back.
 */
#include "core/language/LangManager.h"
#include "core/tables/ItemTable.h"
#include "engine/layout/Layout.h"
#include "game/activity/ActivityMgr.h"
#include "game/activity/welfare/views/ActivityMonthCardItem.h"
#include "game/activity/welfare/views/RewardCentreTabs.h"
#include "game/activity/welfare/views/WelfareButton.h"
#include "game/redtips/RedTips.h"
#include "ui/effects/AnimationManager.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"

namespace {

// Seven days and the month card fill two lines of four.
constexpr int daysOfCycle = 7, columns = 4;

/// The days of login with the month card, and today's rewards for being online.
class ActivityRewardView : public Node {
public:
    explicit ActivityRewardView(Size room) : page_(&add(Layout::load("loginRewards.layout"))) {
        setSize(room);
        online_ = &addListIn(page_->part("online"), {0, 4});
        gActivityMgr->changed.connect(scope(), [this] { refresh(); });
        refresh();
        // Runs after the signal is connected, so a change that it causes is shown.
        gActivityMgr->viewActivity();
    }

private:
    void refresh() {
        const auto& record = gActivityMgr->getViewData();
        if (!record) return;
        if (record->seven_day) showDays(*record->seven_day);
        if (record->online_reward) showOnline(*record->online_reward);
        // The card takes place 8, after the last day. It waits for the first record, and the flag
        // keeps later refreshes from adding another.
        if (!hasCard_) addCell(daysOfCycle + 1, std::make_unique<ActivityMonthCardItem>());
        hasCard_ = true;
    }

    void addCell(int place, std::unique_ptr<Node> cell) {
        Node& grid = page_->part("days");
        const Size room = grid.size();
        const int column = (place - 1) % columns, line = (place - 1) / columns;
        cell->setPosition({room.width / columns * float(column), line == 0 ? room.height / 2 : 0});
        grid.add(std::move(cell));
    }

    // --- Days

    void showDays(const LoginRewards& rewards) {
        const double left = gActivityMgr->getDailyRewardLeft();
        for (const auto& [day, reward] : rewards.list) {
            // Day 8 would land on the month card, and days below 1 or further on would fall
            // outside the grid.
            if (day < 1 || day > daysOfCycle) continue;
            // A day seen for the first time gets an empty cell here, and the null button tells
            // that it must be built.
            Cell& cell = days_[day];
            if (!cell.button) cell = addDay(day, reward);
            cell.button->show(reward.get, left);
            cell.glow->setVisible(reward.get == WelfareState::Claimable);
        }
    }

    struct Cell {
        WelfareButton* button = nullptr;
        Node* glow = nullptr;
    };
    Cell addDay(int day, const ConditionReward& reward) {
        auto cell = Layout::load("loginDay.layout");
        cell->setName(text::of("day", day));
        cell->part<Label>("title").setText(_T("word_manyTimes", day));
        // Name and icon need a reward with at least one item, as front() may not be called on an
        // empty one.
        cell->part<Label>("name").setText(item::getNameById(reward.reward.front().first));
        Node& icon = cell->part("icon");
        icon.add(createRewardIcons(reward.reward, {.iconSize = icon.size().width}));
        // The pointers stay valid when the cell is handed to the grid, since that moves ownership
        // and not the node.
        Cell made{&cell->part("claim").make<WelfareButton>([day] { gActivityMgr->getSevenDayReward(day); }),
                  &cell->part("glow")};
        // The animation is added once; refreshes only show or hide its parent.
        made.glow->add(gAnimation->getPlayingAnimation("task_reward"));
        addCell(day, std::move(cell));
        return made;
    }

    // --- Online

    void showOnline(const OnlineRewards& rewards) {
        const double left = gActivityMgr->getOnlineRewardLeft();
        // Has to be read before the loop, which fills the map. The list is laid out for the first
        // rows, while later refreshes change just the buttons.
        const bool isFirst = onlineRows_.empty();
        for (const auto& [number, reward] : rewards.list) {
            WelfareButton*& button = onlineRows_[number];
            if (!button) button = &addOnline(number, reward, rewards.isDouble);
            // With 120 seconds left the button gets 120 and true; with none left it gets the
            // reward's own time, say 600, and false.
            button->show(reward.get, left > 0 ? left : reward.time, left > 0);
        }
        if (isFirst) online_->layout();
    }

    WelfareButton& addOnline(int number, const OnlineReward& reward, bool isDouble) {
        auto row = Layout::load("onlineReward.layout");
        row->setName(text::of("online", number));
        Node& icon = row->part("icon");
        icon.add(createRewardIcons({{reward.item_id, reward.item_num}},
                                   {.iconSize = icon.size().width, .inList = true}));
        row->part<Label>("name").setText(item::getNameById(reward.item_id));
        row->part("double").setVisible(isDouble);
        // The button is fetched before the row is moved into the list, after which the local
        // pointer is empty.
        auto& button =
            row->part("claim").make<WelfareButton>([number] { gActivityMgr->getOnlineReward(number); });
        online_->addBindNode(text::of(number), std::move(row));
        return button;
    }

    Layout* page_;
    QVScrollList* online_;
    std::map<int, Cell> days_;
    std::map<int, WelfareButton*> onlineRows_;
    bool hasCard_ = false;
};

const RewardCentreTabs::Entry tab{"LODIN",
                                  {"word_LODIN", createCentrePage<ActivityRewardView>,
                                   []() -> RedTip& { return gRedTips->welfare.rewardLogins; }}};

}  // namespace
