/*
 * Shows the goals of one kind with their time, the player's standing and a button for each reward.
 * Everything is read through options_.goals(), so the page keeps no copy of the record. refresh()
 * runs once at the end of the constructor and again whenever the manager reports a change. It
 * rebuilds the list only when the set of goal numbers differs; otherwise showState() updates the
 * rows that createGoal() entered in rows_. A press goes to act(), which asks the manager for the
 * reward or leads to the payment view.
 */
#include "game/gifts/newserver/views/GoalsPage.h"

#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/drawing/Pictures.h"
#include "engine/layout/Layout.h"
#include "engine/layout/LayoutBox.h"
#include "engine/nodes/Sprite.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/gifts/newserver/views/GoalKinds.h"
#include "ui/dialogs/DialogMessages.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/CountDown.h"
#include "ui/widgets/QVButton.h"

#include <algorithm>

namespace {

constexpr const char* ranking = "dungeon_rank";

// Joins one text per line. With the kind "lord_lv" and 3 lines it looks up "lord_lv_tips1" to
// "lord_lv_tips3" and puts a line break before the second and the third.
void explain(Node& button, const std::string& kind, int lines) {
    std::string rules;
    for (int line = 1; line <= lines; ++line)
        rules += text::of(line > 1 ? "\n" : "", _T(text::of(kind, "_tips", line)).text);
    gTips->show({.data = LabelTips{Finished{rules}}, .obj = button});
}

/// "2026.12.21-2027.01.04"
std::string periodOf(const NewServerGoals& goals) {
    // Without an end there is no period to name, so the label stays blank. With HK_time set, the
    // example above ends in "2027.01.04(HK Time)".
    if (!goals.end_time) return "";
    return text::of(getTimeString(goals.server_time, TimeForm::Date, "."), '-',
                    getTimeString(*goals.end_time, TimeForm::Date, "."), goals.HK_time ? "(HK Time)" : "");
}

}  // namespace

// The members are initialised in the order in which the class declares them, and each needs the
// one before: options_ names the layout, and page_ holds the area for list_. The parameter has
// been moved from by then, so the body must read options_.
GoalsPage::GoalsPage(GoalsPageOptions options)
    : options_(std::move(options)),
      page_(add(Layout::load(options_.layout))),
      list_(&addListIn(page_.part("goals"), {0, 2})) {
    setSize(page_.size());
    if (engine().pictures().has(options_.banner)) page_.part<Sprite>("banner").setPicture(options_.banner);
    // Null hides the standing and leaves the headline and the rules button as the layout has them.
    const GoalKind* kind = findGoalKind(options_.kind);
    page_.part("standing").setVisible(kind != nullptr);
    if (kind) {
        page_.part<Label>("headline").setText(Words::key("new_server_" + options_.kind));
        auto& rules = page_.part<QVButton>("btnRules");
        rules.onClicked([&rules, name = options_.kind, kind] { explain(rules, name, kind->ruleLines); });
    }
    auto& link = page_.part("ranking");
    link.setVisible(options_.kind == ranking);
    link.onTap([] { gDungeonTowerMgr->openRanking(); });
    gNewServerActivityMgr->changed.connect(scope(), [this] { refresh(); });
    refresh();
}

// Without a record the page returns early and keeps what it last showed.
void GoalsPage::refresh() {
    const NewServerGoals* goals = options_.goals();
    if (!goals) return;
    showTime(*goals);
    if (const GoalKind* kind = findGoalKind(options_.kind)) {
        // A ranking in which the player has no place yet gets no caption. Its value still comes
        // from standing(), which has to cope with that case.
        const bool isRanked = options_.kind != ranking || goals->now;
        page_.part<Label>("value.caption").setText(isRanked ? _TC(kind->caption) : Finished{});
        page_.part("value.icon").setVisible(options_.kind == newServerActivityMgr::purchases);
        page_.part<Label>("value.now").setText(Finished{kind->standing(*goals)});
        page_.part<LayoutBox>("value").layOut();
    }
    // Only the numbers are compared, so a reward that has just been taken doesn't rebuild the list
    // or move it under the player's finger. After this check rows_ has each number of the record,
    // which the at() below relies on.
    const auto sameNumber = [](const auto& a, const auto& b) { return a.first == b.first; };
    if (!std::ranges::equal(goals->list, rows_, sameNumber)) build(*goals);
    for (const auto& [number, goal] : goals->list) showState(*rows_.at(number), goal);
}

// Three cases: a future last_time shows the clock and a countdown, a past one says that the
// activity is over, and without one the status stays blank.
void GoalsPage::showTime(const NewServerGoals& goals) {
    const bool isRunning = goals.last_time && *goals.last_time > getServerTime();
    auto& left = page_.part<Label>("time.left");
    page_.part<Label>("time.status")
        .setText(isRunning         ? _TC("dekaron_tips5")
                 : goals.last_time ? _T("activity_alreadyEnd")
                                   : Finished{});
    page_.part("time.clock").setVisible(isRunning);
    left.setVisible(isRunning);
    // The end of the countdown calls refresh(), which comes back here and replaces the clock by
    // the text for the end.
    if (isRunning) countDownTo(left, *goals.last_time, {.ended = {scope(), [this] { refresh(); }}});
    page_.part<LayoutBox>("time").layOut();
    page_.part<Label>("period").setText(Finished{periodOf(goals)});
}

// --- Goals

void GoalsPage::build(const NewServerGoals& goals) {
    // The pointers belong to rows that the list is about to replace. createGoal() fills the map
    // again while the list is being built.
    rows_.clear();
    std::vector<std::pair<int, NewServerGoal>> sorted(goals.list.begin(), goals.list.end());
    const auto isOpen = [](const auto& entry) { return entry.second.fn != GiftState::Taken; };
    // Stable, so both the open and the taken goals keep their order by number. The order is
    // settled here only: a goal taken later keeps its place until the next build.
    if (options_.takenLast) std::ranges::stable_partition(sorted, isOpen);
    list_->initWithArray(sorted, [this](const auto& entry) { return createGoal(entry.first, entry.second); });
    if (options_.takenLast) return;

    constexpr int mostScrolledTo = 998;
    const auto first =
        std::ranges::find(sorted, GiftState::Claimable, [](const auto& entry) { return entry.second.fn; });
    // With nothing to claim, or when the first such goal has a number above 998, the list stays
    // where it is.
    if (first == sorted.end() || first->first > mostScrolledTo) return;
    list_->scrollToNode(*rows_.at(first->first), QVScrollList::Place::Top);
    // No empty room below the last goal.
    const float top = list_->view().height - list_->content().size().height;
    // With a view 400 high and content of 1000, top is -600 and the offset may be 0 at most. With
    // content of only 300, top is 100 and the offset may reach 100.
    list_->setOffset({0, std::min(list_->offset().y, std::max(0.0f, top))});
}

std::unique_ptr<Layout> GoalsPage::createGoal(int number, const NewServerGoal& goal) {
    auto row = Layout::load(options_.goalLayout);
    row->setName(text::of("goal", number));
    if (const GoalKind* kind = findGoalKind(options_.kind))
        kind->showCondition(row->part<Layout>("newServerCondition"), goal.condition);
    Node& rewards = row->part("rewards");
    rewards.add(createRewardIcons(
        goal.reward,
        {.iconSize = rewards.size().height, .gap = 24, .maxWidth = rewards.size().width, .inList = true}));
    // The handler keeps the number and not the goal, because the goal's state may have changed by
    // the time of the press.
    row->part<QVButton>("button").onClicked([this, number] { act(number); });
    // A plain pointer, taken before the row passes to the list, which owns it from then on.
    rows_[number] = row.get();
    return row;
}

void GoalsPage::showState(const Layout& row, const NewServerGoal& goal) const {
    constexpr float belowSurplus = 30;
    auto& surplus = row.part<Label>("surplus");
    auto& button = row.part<QVButton>("button");
    surplus.setVisible(goal.num_limit.has_value());
    if (goal.num_limit) {
        surplus.setText(Finished{text::of(_TC("word_surplus").text, ' ', *goal.num_limit)});
        surplus.setColor(*goal.num_limit > 0 ? QVColor::green : QVColor::red);
        // The button and the taken mark move to the same height to make room for the number that
        // is left.
        for (Node* node : {static_cast<Node*>(&button), &row.part("taken")})
            node->setPosition({node->position().x, belowSurplus});
    }

    const bool isTaken = goal.fn == GiftState::Taken, isAhead = goal.fn == GiftState::NotReached;
    // Buying is the one way to reach a purchase goal, so its button stays enabled and leads to the
    // shop. A ranking goal that isn't reached keeps the caption for receiving, but disabled; other
    // kinds say that it isn't reached.
    const bool isForSale = isAhead && options_.kind == newServerActivityMgr::purchases;
    button.setVisible(!isTaken);
    row.part("taken").setVisible(isTaken);
    button.setText(isForSale                             ? "word_PAYMENT"
                   : isAhead && options_.kind != ranking ? "word_notReached"
                                                         : "word_receive");
    button.setIsEnabled(!isAhead || isForSale);
    const ButtonImages plate = ButtonImages::plate(isForSale ? "red_127_44" : "green_127_44");
    button.setImage(PushButton::State::Normal, plate.normal);
    button.setImage(PushButton::State::Pressed, plate.pressed);
}

void GoalsPage::act(int number) {
    const NewServerGoals* goals = options_.goals();
    // The record or the goal may have gone since the row was built.
    if (!goals || !goals->list.contains(number)) return;
    const auto state = goals->list.at(number).fn;
    if (state == GiftState::Claimable) gNewServerActivityMgr->getReward(options_.kind, number);
    // Only purchase goals get here, as showState() disables the button of all others that aren't
    // reached. Nothing after close() touches the page, which may go with its window.
    if (state != GiftState::NotReached) return;
    options_.close();
    _GSN(SHOW_PAYMENT_VIEW{});
}
