/*
 * Draws the manager's daily record and sends claims back to it. Three signals drive it: a received
 * record may rebuild the rows, a claim does so at once, and a change refreshes the score, the bar
 * and the boxes, while the rows refresh themselves. A tick each second updates the time left and,
 * once the day has ended, asks the server for the next record. For this the page remembers the day
 * of its rows, the score it last showed and when it may ask again.
 */
#include "game/task/daily/views/DailyTaskPage.h"

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/language/TimeTexts.h"
#include "engine/layout/Layout.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/redtips/views/RedTipWidgets.h"
#include "game/task/daily/DailyTaskMgr.h"
#include "game/task/daily/DailyUnlock.h"
#include "game/task/daily/views/DailyTaskWays.h"
#include "ui/lists/ListInArea.h"
#include "ui/rewards/RewardIcons.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"
#include "ui/widgets/QVProgressBar.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr float listHeight = 275, wideListHeight = 235;
constexpr float glowTime = 0.5f;
/// Seconds before the page asks again when the server has answered with a day that has ended, too.
constexpr double askAgainAfter = 60;

// Places both the bar's fill and the boxes, so the fill reaches a box just at its score: with 200
// points in the table, 50 give 0.25. A table without points gives 0 instead of a division by zero.
float shareOfBar(int score) {
    const int total = getAllDailyScore();
    return total > 0 ? std::min(1.0f, float(score) / float(total)) : 0;
}

Finished captioned(const char* caption, const std::string& value) {
    return {text::of(_T(caption), "：", value)};
}

// Sets the parts of a row that progress can alter. Go shows for an unlocked task that is not done;
// once the count reaches num, the claim button appears and stays, disabled and without text, after
// the claim.
void showProgress(Layout& row, const std::string& id) {
    const DailyTaskRow& task = task_daily[id];
    const auto [count, state] = gDailyTaskMgr->progressOf(id);
    const bool isDone = count >= task.num, isClaimed = state == DailyState::Claimed;
    Label& progress = row.part<Label>("progress");
    progress.setText(Finished{text::of(count, "/", task.num)});
    progress.setColor(isDone ? QVColor::grassgreen : QVColor::ricewhite);
    row.part("btnGo").setVisible(!isDone && isTaskUnlock(task));
    row.part("locks").setVisible(!isDone);
    QVButton& claim = row.part<QVButton>("btnClaim");
    claim.setVisible(isDone);
    claim.setIsEnabled(!isClaimed);
    claim.setText(isClaimed ? Words() : "word_receive");
}

void showLock(Layout& row, const DailyTaskRow& task) {
    // A named level keeps the lock hidden even while it is not reached: with level 10 and a lord
    // of level 8, the row shows the text for 10 and no lock.
    const std::optional<int> level = getDailyUnlockLv(task);
    row.part("lock").setVisible(!level && !isTaskUnlock(task));
    if (level && gLordMgr->getLordLv() < *level) row.part<Label>("need").setText(_T("word_unlockL", *level));
}

}  // namespace

DailyTaskPage::DailyTaskPage(DailyTaskPageOptions options)
    : options_(std::move(options)), page_(&add(Layout::load("dailyTaskPage.layout"))) {
    Node& area = page_->part("list");
    area.setSize({area.size().width, options_.isWideShow ? wideListHeight : listHeight});
    // The list hangs below the layout's own origin, so the layout moves up by the list's height to
    // keep both inside the page.
    area.setPosition({0, -area.size().height});
    page_->setPosition({0, area.size().height});
    setSize({page_->size().width, page_->size().height + area.size().height});
    list_ = &addListIn(area);
    for (int index = 1; index <= int(task_daily_reward.size()); ++index) addBox(index);

    gDailyTaskMgr->received.connect(scope(), [this] { onRecord(); });
    gDailyTaskMgr->claimed.connect(scope(), [this] { createDailyTaskScroll(); });
    gDailyTaskMgr->changed.connect(scope(), [this] { refresh(); });
    every(1, [this] { showTimeLeft(); });
    // The signals tell of later changes only, so the present state is drawn here.
    createDailyTaskScroll();
    refresh();
    showTimeLeft();
}

void DailyTaskPage::addBox(int index) {
    const DailyBoxRow& row = task_daily_reward[index];
    Node& bar = page_->part("bar");
    Layout& box = bar.add(Layout::load("dailyTaskBox.layout"), 30);
    box.setName(text::of("box", index));
    box.align(anchor::centre, bar.size().at({shareOfBar(row.score), 0.5f}));
    box.part<Label>("score").setText(Finished{text::of(row.score)});

    QVButton& closed = box.part<QVButton>("closed");
    closed.onClicked([&closed, &row] {
        const DailyTaskTips tips{.reward = row.reward, .way = _T("daily_tips1", row.score)};
        gTips->show({.data = tips, .obj = closed});
    });
    box.part<QVButton>("btnOpen").onClicked([index] { gDailyTaskMgr->getDailyTaskBox(index); });
    box.part("glow").run(act::forever(act::sequence({act::fadeOut(glowTime), act::fadeIn(glowTime)})));
    box.part("dot").make<RedTipPoint>().bind(gRedTips->welfare.dailyBoxes.at(text::of(index)));
    boxes_.push_back(&box);
}

void DailyTaskPage::createDailyTaskScroll() {
    listedDay_ = gDailyTaskMgr->getDailyTaskEndTime();
    list_->initWithArray(gDailyTaskMgr->getListedTasks(), [this](const auto& id) { return createRow(id); });
}

std::unique_ptr<Node> DailyTaskPage::createRow(const std::string& id) {
    const DailyTaskRow& task = task_daily[id];
    auto made = Layout::load("dailyTaskRow.layout");
    Layout& row = *made;
    row.setName(id);
    row.part<Label>("name").setText(Words::key("daily_" + id));
    row.part<Label>("score").setText(Finished{text::of("+", task.score)});
    row.part<Label>("exp").setText(Finished{text::of("+", task.lord_exp)});
    Node& rewards = row.part("rewards");
    rewards.add(createRewardIcons(task.reward, {.gap = 4, .maxWidth = rewards.size().width, .inList = true}))
        .align(anchor::centre, rewards.size().at(anchor::centre));
    row.part<QVButton>("btnClaim").onClicked([id] { gDailyTaskMgr->getDailyTaskReward(id); });
    row.part<QVButton>("btnGo").onClicked([close = options_.close, &task] {
        if (close) close();
        goToDailyTask(task);
    });
    showLock(row, task);
    showProgress(row, id);
    // Tied to the row's scope, not the page's, because a rebuilt list gets new rows and the
    // handler holds a reference to its own.
    gDailyTaskMgr->changed.connect(row.scope(), [&row, id] { showProgress(row, id); });
    return made;
}

/// Rows keep their places under the player's finger, unless the record is of another day.
void DailyTaskPage::onRecord() {
    // The end time must be set by the time received is sent, since it is read here without a
    // check.
    const double end = *gDailyTaskMgr->getDailyTaskEndTime(), now = getServerTime();
    if (listedDay_ != end) createDailyTaskScroll();
    // 0 lets the page ask as soon as this day ends. A day that is already over delays the next
    // request: at 1010 with an end of 1000, until 1070.
    mayAskFrom_ = end > now ? 0 : now + askAgainAfter;
    showTimeLeft();
}

void DailyTaskPage::refresh() {
    const int score = gDailyTaskMgr->getDailyTaskScore();
    page_->part<Label>("dayScore").setText(captioned("word_integral", text::of(score)));
    // On the first call shownScore_ is empty and differs from any score, so the bar is set even at
    // 0; later calls leave it alone unless the score has moved.
    if (std::exchange(shownScore_, score) != score)
        page_->part<QVProgressBar>("bar").updateSale(shareOfBar(score));
    for (std::size_t i = 0; i < boxes_.size(); ++i) {
        const GiftState state = gDailyTaskMgr->boxState(int(i) + 1);
        boxes_[i]->part("closed").setVisible(state == GiftState::NotReached);
        boxes_[i]->part("reached").setVisible(state == GiftState::Claimable);
        boxes_[i]->part("opened").setVisible(state == GiftState::Taken);
    }
}

void DailyTaskPage::showTimeLeft() {
    const auto end = gDailyTaskMgr->getDailyTaskEndTime();
    // Rounded up, so 0.2 seconds still show as 1 and 0 comes only when the day is over. Without a
    // record the result is 0 too, which is why end is tested before asking.
    const double now = getServerTime(), left = std::max(0.0, std::ceil(end.value_or(now) - now));
    page_->part<Label>("timeLeft").setText(captioned("union_boss_startActivity", getTimeString(left)));
    if (!end || left > 0 || !mayAskFrom_ || now < *mayAskFrom_) return;
    // Emptied before asking, so the ticks that follow send no second request; onRecord fills it
    // again.
    mayAskFrom_.reset();
    gDailyTaskMgr->getDailyTaskView();
}
