/*
 * Keeps the player's record of welfare rewards and what follows from it: two count-downs, the red
 * dots and the month cards. The record arrives at login or on request, and setViewActivity()
 * stores it, starts the count-downs, counts the dots and fires `changed`. Claims share claim(),
 * which changes the stored record after the server has granted them instead of fetching it again.
 * When a count-down ends, waiting rewards become claimable here without asking the server.
 */
#include "game/activity/ActivityMgr.h"

#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/SoundMessages.h"
#include "core/player/LoginData.h"
#include "core/player/NewDay.h"
#include "core/tables/ItemTable.h"
#include "game/activity/ActivityActions.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/NewServerCoefficientTable.h"
#include "game/gifts/FloatTipMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTipChecks.h"
#include "game/task/DeedMessages.h"
#include "game/task/ScoreRewards.h"
#include "net/http/GrantedRequest.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>
#include <cmath>

template <>
Fields<ClaimWelfare::Answer> fieldsOf() {
    return {{"item_list", &ClaimWelfare::Answer::item_list}, {"next_time", &ClaimWelfare::Answer::next_time}};
}

namespace {

const ModuleRow<ActivityMgr> row{14, "ActivityMgr", "app.Activity.ActivityMgr", AtLogin::Yes};

constexpr const char* onlineTimer = "OnlineRewardTimer";
constexpr const char* dailyTimer = "DailyRewardTimer";

constexpr auto isClaimable = [](const auto& entry) { return entry.second.get == WelfareState::Claimable; };

/// Whether a list of rewards, if there is one, has one to take.
bool hasClaimable(const auto& section) { return section && std::ranges::any_of(section->list, isClaimable); }

// Ignores a missing list and a number that is not in it, so callers may mark the reward after the
// last one.
void mark(auto& section, int number, WelfareState state) {
    if (!section) return;
    if (const auto found = section->list.find(number); found != section->list.end())
        found->second.get = state;
}

/// A count-down that begins anew with each new time and ends without one.
void countDown(const char* name, double seconds, const Scope& owner, const std::function<void()>& ended) {
    // Stopped before the check, so that a time of 0 also ends a count-down that is still running.
    gTimer->stop(name);
    if (seconds <= 0) return;
    gTimer->start(name, {.count = seconds, .endsAtZero = true}, owner, [ended](const Timer::Tick& tick) {
        if (tick.counts <= 0) ended();
    });
}

}  // namespace

// done() does not wait for a request, because the record comes with the login data; without that
// section viewData_ stays empty. The listener fetches a new record on each new day, without a mask
// over the screen.
void ActivityMgr::onLogin(const LoginData& login, Done done) {
    events.enterActivity();
    if (const Data record = login.sections["ViewAccumulateReward"]) setViewActivity(record);
    done();
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) { viewActivity(false); });
}

// --- The record of rewards

/// New servers give some players fewer diamonds for growing; the server sends the full counts.
WelfareRecord ActivityMgr::readWelfare(const Data& record) {
    // Worked out on a fresh reading of the server's record each time, so the share is never
    // applied twice.
    auto welfare = readServerRecord<WelfareRecord>(record);
    const double share = new_sever_coefficient::getCoefficient(new_sever_coefficient::levelGrowth);
    if (share == 1 || !welfare.lgu_award) return welfare;
    // Only diamonds are cut, and rounded down: a share of 0.5 turns 25 into 12.
    for (auto& [level, growth] : welfare.lgu_award->list)
        for (auto& [code, count] : growth.reward)
            if (items[code].type == ITEM_TYPE::D) count = std::floor(count * share);
    return welfare;
}

// Replaces the whole record, and with it whatever was marked here since the last one.
void ActivityMgr::keepWelfare(const Data& record) {
    viewData_ = readWelfare(record);
    tellOfMonthCards();
}

void ActivityMgr::tellOfMonthCards() const {
    const MonthCard* card = getMonthCardData(MonthCardKind::Ordinary);
    Data player = gUser->getModuleData("actorInfo");
    // Keeps the player's own data in step with the ordinary card; without such a card in the
    // record the old value stays.
    if (card && player.isContainer()) player.set("month_card", card->end_time ? 1 : 0);
    checkMonthCardGift(true, true);
}

void ActivityMgr::setViewActivity(const Data& record) {
    keepWelfare(record);
    startOnlineTimer(viewData_->online_reward ? viewData_->online_reward->next_time : 0);
    // Login rewards and cards share one daily count-down. The login reward's time comes first,
    // then the first card that has one: with 0 for the login and the ordinary card and 3600 for
    // the VIP card, it runs for 3600.
    double nextDay = viewData_->seven_day ? viewData_->seven_day->next_time : 0;
    for (const MonthCard* card :
         {getMonthCardData(MonthCardKind::Ordinary), getMonthCardData(MonthCardKind::Vip)})
        if (card && nextDay <= 0) nextDay = card->next_time;
    startTimer(nextDay);
    countRedTips();
    changed();
}

// Needs a record: viewData_ is read without a check.
void ActivityMgr::countRedTips() const {
    checkWelfareLevelGift(*viewData_);
    checkWelfareRewardLogin(*viewData_);
    checkWelfareRewardOnline(*viewData_);
}

void ActivityMgr::viewActivity(bool mask) {
    const auto take = [this](const Data& record) { setViewActivity(record); };
    requestGranted(scope(), ViewWelfare{}, take, {.mask = mask});
}

// Renews the record and the cards but leaves the count-downs alone, and fires `cardsRefreshed`
// instead of `changed`.
void ActivityMgr::refreshMonthCard(Scoped<> done) {
    requestGranted(scope(), ViewWelfare{}, [this, done](const auto& answer) {
        keepWelfare(answer);
        cardsRefreshed();
        done();
    });
}

void ActivityMgr::setMonthCardData(const Data& record) {
    const WelfareRecord welfare = readWelfare(record);
    // Cards may arrive before any full record, so an empty one is made to hold them. A card that
    // is absent from the data keeps its old state.
    if (!viewData_) viewData_.emplace();
    if (welfare.month_card) viewData_->month_card = welfare.month_card;
    if (welfare.month_card2) viewData_->month_card2 = welfare.month_card2;
    tellOfMonthCards();
    changed();
}

// --- Claims

struct ActivityMgr::Claim {
    ClaimWelfare request;
    // Run by claim() only while there is a record, so it may read viewData_ without a check.
    std::function<void(double next_time)> taken;  ///< changes the record
    std::function<void()> recount;                ///< of the dots
    Scoped<> done = {};
};

// Nothing changes until the server grants the request. The claim is copied into the callback
// because the caller's object is gone by then. The record changes first, then the dots are
// recounted, so listeners of `changed` and `done` find the new state. The items are queued even
// without a record.
void ActivityMgr::claim(const Claim& what) {
    requestGranted(scope(), what.request, [this, what](const auto& answer) {
        if (viewData_) {
            what.taken(answer.next_time);
            what.recount();
        }
        queueScoreReward(answer.item_list);
        changed();
        what.done();
        _GSN(PLAY_LVUP_MUSIC{});
    });
}

void ActivityMgr::getOnlineReward(int number) {
    const auto taken = [this, number](double next_time) {
        gEvent->dispatchTaskEvent(ONLINE_REWARD{});
        mark(viewData_->online_reward, number, WelfareState::Taken);
        // The next reward waits for the count-down started below, whose end makes it claimable.
        // After the last reward there is no next one, and mark() does nothing.
        mark(viewData_->online_reward, number + 1, WelfareState::Waiting);
        startOnlineTimer(next_time);
    };
    claim({{WelfareKind::Online, number}, taken, [this] { checkWelfareRewardOnline(*viewData_); }});
}

void ActivityMgr::getSevenDayReward(int day) {
    const auto taken = [this, day](double next_time) {
        mark(viewData_->seven_day, day, WelfareState::Taken);
        // The next day is set waiting only if the server names a time for it; with 0 it keeps its
        // state and the count-down stops.
        if (next_time > 0) mark(viewData_->seven_day, day + 1, WelfareState::Waiting);
        startTimer(next_time);
    };
    claim({{WelfareKind::Login, day}, taken, [this] { checkWelfareRewardLogin(*viewData_); }});
}

// The time in the answer is ignored, since these rewards depend on the level. Taking one also
// removes the tip that showRewardPanel() put up.
void ActivityMgr::getGrowupReward(int level, Scoped<> done) {
    const auto taken = [this, level](double) {
        mark(viewData_->lgu_award, level, WelfareState::Taken);
        tell(RemoveFloatMsgTip{FLOAT_MSG_TYPE::LV_GROW_GIFT});
    };
    claim({{WelfareKind::Growth, level}, taken, [this] { checkWelfareLevelGift(*viewData_); }, done});
}

void ActivityMgr::getMonthCardReward(MonthCardKind kind, Scoped<> done) {
    const bool isOrdinary = kind == MonthCardKind::Ordinary;
    const auto taken = [this, isOrdinary](double next_time) {
        auto& card = isOrdinary ? viewData_->month_card : viewData_->month_card2;
        // The card may have vanished from the record while the request was under way.
        if (!card) return;
        card->is_get = true;
        card->next_time = next_time;
        // A daily count-down that is still running is kept; the card's time is used only when none
        // is left.
        if (getDailyRewardLeft() <= 0) startTimer(next_time);
    };
    // A card is named by its kind alone, so the index stays empty. Only the dot of the claimed
    // card is checked again.
    claim({{isOrdinary ? WelfareKind::MonthCard : WelfareKind::VipCard, {}},
           taken,
           [isOrdinary] { checkMonthCardGift(isOrdinary, !isOrdinary); },
           done});
}

// --- What waits

bool ActivityMgr::isGrowUpRewardEnabled() const { return viewData_ && hasClaimable(viewData_->lgu_award); }
bool ActivityMgr::isOnlineRewardEnabled() const {
    return viewData_ && hasClaimable(viewData_->online_reward);
}
// Counts the ordinary card along with the days of login, but not the VIP card.
bool ActivityMgr::isLoginRewardEnabled() const {
    const MonthCard* card = getMonthCardData(MonthCardKind::Ordinary);
    return viewData_ && (hasClaimable(viewData_->seven_day) || (card && card->isRewardWaiting()));
}

// Nothing means that there is no record, no list or no reward for this level.
std::optional<WelfareState> ActivityMgr::getGroupRewardState(int level) const {
    if (!viewData_ || !viewData_->lgu_award) return {};
    const auto found = viewData_->lgu_award->list.find(level);
    return found == viewData_->lgu_award->list.end() ? std::nullopt : std::optional(found->second.get);
}

// True for Waiting as well as Taken. An unknown level equals neither and gives false.
bool ActivityMgr::isGotGroupReward(int level) const {
    const auto state = getGroupRewardState(level);
    return state == WelfareState::Taken || state == WelfareState::Waiting;
}

void ActivityMgr::showRewardPanel(int newLv, int oldLv) {
    if (!viewData_ || !viewData_->lgu_award) return;
    auto& list = viewData_->lgu_award->list;
    // The first level above oldLv. With rewards at 5, 10 and 15, going from 5 to 12 offers 10,
    // while going from 10 to 12 finds 15, which is too high, and offers nothing.
    const auto first = list.upper_bound(oldLv);
    if (first == list.end() || first->first > newLv) return;
    // Marked here at once, without waiting for a new record from the server.
    first->second.get = WelfareState::Claimable;
    checkWelfareLevelGift(*viewData_);
    tell(ShowFloatMsgTip{.id = FLOAT_MSG_TYPE::LV_GROW_GIFT,
                         .text1 = "word_growthReward",
                         .text2 = Finished{_T("Lv_tips").text + Data(first->first).text()},
                         .btntext = "word_receive"});
    changed();
}

// --- Month cards

const MonthCard* ActivityMgr::getMonthCardData(MonthCardKind kind) const {
    // The pointer leads into viewData_, so it must not be kept beyond the next change of the
    // record.
    if (!viewData_) return nullptr;
    const auto& card = kind == MonthCardKind::Ordinary ? viewData_->month_card : viewData_->month_card2;
    return card ? &*card : nullptr;
}
bool ActivityMgr::canGetMonthCardReward(MonthCardKind kind) const {
    const MonthCard* card = getMonthCardData(kind);
    return card && card->isRewardWaiting();
}
bool ActivityMgr::canBuyMonthCard(MonthCardKind kind) const {
    const MonthCard* card = getMonthCardData(kind);
    return card && card->can_buy;
}

// --- Count-downs

void ActivityMgr::startOnlineTimer(double seconds) {
    countDown(onlineTimer, seconds, scope(), [this] { onOnlineTimerEnd(); });
}
void ActivityMgr::startTimer(double seconds) {
    countDown(dailyTimer, seconds, scope(), [this] { onDailyTimerEnd(); });
}
// The time left is read from the named timer and not stored here, so the names must match those
// used to start it.
double ActivityMgr::getOnlineRewardLeft() const { return gTimer->getCountDown(onlineTimer); }
double ActivityMgr::getDailyRewardLeft() const { return gTimer->getCountDown(dailyTimer); }

/// The reward after it waits from now on, until a claim tells for how long.
void ActivityMgr::onOnlineTimerEnd() {
    if (!viewData_ || !viewData_->online_reward) return;
    WelfareState before{};
    // `before` holds the state from before this pass. If reward 2 was waiting and 3 was not, 2
    // becomes claimable and 3 starts to wait; comparing with the new state of 2 would miss that.
    for (auto& [number, reward] : viewData_->online_reward->list) {
        const WelfareState state = reward.get;
        if (state == WelfareState::Waiting)
            reward.get = WelfareState::Claimable;
        else if (before == WelfareState::Waiting)
            reward.get = WelfareState::Waiting;
        before = state;
    }
    checkWelfareRewardOnline(*viewData_);
    changed();
}

/// The new day's other rewards come with its record.
void ActivityMgr::onDailyTimerEnd() {
    if (!viewData_ || !viewData_->seven_day) return;
    // Every waiting day becomes claimable, until the next record replaces these marks.
    for (auto& [day, reward] : viewData_->seven_day->list)
        if (reward.get == WelfareState::Waiting) reward.get = WelfareState::Claimable;
    changed();
}
