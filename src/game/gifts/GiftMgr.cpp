/*
 * Keeps track of login, first-purchase and weekly-purchase gifts, and claims them from the server.
 * The state lives in the player's `actorInfo` record, which the getters read afresh, so there is
 * no second copy to keep in step. A claim goes through `requestGranted`; its callback updates the
 * record where needed, then shows the reward and reports the change. `onLogin` sets up the red
 * dots, the week's timer and the listeners that ask the server again after a payment or at a new
 * day.
 */
#include "game/gifts/GiftMgr.h"

#include "base/Text.h"
#include "core/Timer.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/messages/SoundMessages.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/NewDay.h"
#include "game/gifts/GiftActions.h"
#include "game/gifts/LoginGiftTables.h"
#include "game/gifts/PeriodPaymentTable.h"
#include "game/hero/HeroMgr.h"
#include "game/hud/OlderHudMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/task/ScoreRewards.h"
#include "game/task/TaskMgr.h"
#include "game/vip/VipMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

template <>
Fields<GivenHero> fieldsOf() {
    return {{"hero_idu", &GivenHero::hero_idu},
            {"id", &GivenHero::id},
            {"sword", &GivenHero::sword},
            {"hero", &GivenHero::hero},
            {"num", &GivenHero::num}};
}
template <>
Fields<ClaimTotalLogin::Answer> fieldsOf() {
    return {{"h_list", &ClaimTotalLogin::Answer::h_list}};
}
template <>
Fields<ClaimFirstPayGift::Answer> fieldsOf() {
    return {{"to_soul", &ClaimFirstPayGift::Answer::to_soul}, {"sword", &ClaimFirstPayGift::Answer::sword}};
}
template <>
Fields<ClaimWeekPayment::Answer> fieldsOf() {
    return {{"item_list", &ClaimWeekPayment::Answer::item_list}};
}

namespace {

const ModuleRow<GiftMgr> row{22, "GiftMgr", "app.Mgr.GiftMgr", AtLogin::Yes};

constexpr const char* weekTimer = "TOTAL_PAYMENT_TIMER";

Data actorInfo() { return gUser->getModuleData("actorInfo"); }

/// The record's entry for a gift becomes "taken".
void markTaken(Data record, const char* states, int gift) {
    if (!record.isContainer()) return;
    // The record may come without a map of states. It has to be put in first, or the entry below
    // would have nowhere to go.
    if (!record[states].isContainer()) record.set(states, Data::map());
    record[states].set(text::of(gift), GiftState::Taken);
}

/// The gifts for players of the record's super-VIP level. What the record leaves out follows from what the
/// player has bought and from his lord's level.
std::vector<WeekGift> giftsOf(const Data& week) {
    std::vector<WeekGift> gifts;
    const auto offered =
        period_payment::getCumulativeBySVip(week["activity_key"].text(), int(week["svip"].whole()));
    for (const auto& [number, row] : offered) {
        // Both conditions must hold. For a gift that needs lord level 10 and 500 diamonds, level
        // 12 with 480 bought is `NotReached`. A state already in `list` wins over this result.
        const bool isReached =
            gLordMgr->getLordLv() >= row->need_lord_lv && week["total_buy"].number() >= row->diamond_prcie;
        const GiftState usual = isReached ? GiftState::Claimable : GiftState::NotReached;
        gifts.push_back({number, row, GiftState(week["list"][number].whole(std::int64_t(usual)))});
    }
    return gifts;
}

}  // namespace

void GiftMgr::onLogin(const LoginData&, Done done) {
    const int rows = int(getNoviceLogins().size());
    isNovice_ = novice() && noviceDays() <= rows;
    // One unclaimed gift is enough to keep a player a newcomer after the days have run out: with 7
    // rows, on day 8, a waiting gift of day 5 still counts.
    for (int day = 1; day <= rows; ++day) isNovice_ |= noviceGiftState(day) == GiftState::Claimable;
    handleNoobLoginGiftRedDot();
    if (const Data week = weekPayment()) trackWeek(week);
    done();
    gEvent->addTaskListener<PAYMENT_SUCCESS>(scope(), [this](const auto&) {
        _GSN(UPDATE_MAINUI_BUTTON{});
        requestTotalPayment();
    });
    gEvent->addTaskListener<NewDay>(scope(), [this](const auto&) { countDay(); });
}

/// The rest of the answer would undo what has happened since the login.
void GiftMgr::countDay() {
    // Just these three fields are taken over, and before the red dots are worked out, since those
    // read `noobView`. `dayCounted` comes last, when the record and the VIP data are up to date.
    const auto take = [this](const Data& info) {
        for (const char* field : {"login_days", "login_days_fn", "noobView"})
            actorInfo().set(field, info[field]);
        gVipMgr->takeLogin(info);
        handleNoobLoginGiftRedDot();
        dayCounted();
    };
    requestGranted(scope(), CountLoginDay{}, take, {.mask = false});
}

// --- A newcomer's days

Data GiftMgr::novice() const { return actorInfo()["noobView"]; }

GiftState GiftMgr::noviceGiftState(int day) const {
    // The day is checked before the record. On day 3, gift 4 is `NotReached`, and gift 2 is
    // `Claimable` unless its entry says it was taken.
    if (day > noviceDays()) return GiftState::NotReached;
    const bool isTaken = novice()["state"][text::of(day)].whole() == std::int64_t(GiftState::Taken);
    return isTaken ? GiftState::Taken : GiftState::Claimable;
}

void GiftMgr::getNewLoginReward(int day, Scoped<> done) {
    requestGranted(scope(), ClaimNoviceLogin{day}, [this, day, done] {
        // The mark must come before the red dots, which would otherwise still count this day as
        // waiting.
        markTaken(novice(), "state", day);
        handleNoobLoginGiftRedDot();
        // Days start at 1 and rows at 0, so day 1 takes row 0.
        queueScoreReward(getNoviceLogins().at(day - 1).reward);
        done();
        _GSN(PLAY_LVUP_MUSIC{});
    });
}

void GiftMgr::handleNoobLoginGiftRedDot() const {
    WelfareTips& tips = gRedTips->welfare;
    // While the function is locked only the common tip is cleared; the tips of the single days are
    // not touched.
    if (!functions::boolUnlock("LOGINNOVICE")) return tips.newPlayerGift.set(0);
    bool isAnyWaiting = false;
    for (auto& [day, tip] : tips.noviceDays) {
        const bool isWaiting = noviceGiftState(int(Data(day).whole())) == GiftState::Claimable;
        tip.set(isWaiting);
        isAnyWaiting |= isWaiting;
    }
    tips.newPlayerGift.set(isAnyWaiting);
}

// --- Many days of login

int GiftMgr::loginDays() const { return int(actorInfo()["login_days"].whole()); }

bool GiftMgr::isTotalLoginReached(int row) const {
    // Any one of the three conditions is enough, and a VIP condition the row doesn't have is
    // skipped. With `condition_day` 30 and `condition_vip` 5, a player of VIP level 6 gets there
    // on day 10.
    const TotalLoginRow& need = payment_login[row];
    return need.condition_day <= loginDays() ||
           (need.condition_vip && *need.condition_vip <= gVipMgr->getVipLv()) ||
           (need.condition_svip && *need.condition_svip <= gVipMgr->getSvipLv());
}

bool GiftMgr::isTotalLoginTaken(int row) const {
    return actorInfo()["login_days_fn"][text::of(row)].whole() == std::int64_t(GiftState::Taken);
}

/// Each row takes as much of the way as the others, however many days lie before it.
float GiftMgr::totalLoginProgress() const {
    const int days = loginDays();
    const float share = 1.0f / float(payment_login.size() + 1);
    float progress = 0;
    int before = 0;
    for (const auto& [number, row] : payment_login) {
        // For rows at days 2, 5 and 10 a share is 1/4. Day 4 has passed the first row and two of
        // the three days to the second: 0.25 + 0.25 * 2/3, about 0.42. The rows must rise by
        // `condition_day`, or the divisor could be zero or negative.
        if (days < row.condition_day)
            return progress + share * float(days - before) / float(row.condition_day - before);
        progress += share;
        before = row.condition_day;
    }
    return 1;
}

void GiftMgr::requestGetTotalLoginReward(int row) {
    requestGranted(scope(), ClaimTotalLogin{row}, [this, row](const ClaimTotalLogin::Answer& gift) {
        markTaken(actorInfo(), "login_days_fn", row);
        if (const auto& hero = gift.h_list) {
            // A filled `hero_idu` means a new hero, known by `id`. Otherwise `hero` names the one
            // whose soul stones are given, and `num` says how many.
            const bool isNew = !hero->hero_idu.empty();
            gHeroMgr->playHeroAction(isNew ? hero->id : hero->hero, !isNew, hero->num, hero->sword);
        }
        _GSN(UPDATE_MAINUI_BUTTON{});
        totalLoginTaken(row);
    });
}

// --- The first purchase

GiftState GiftMgr::firstPayState() const {
    // Here 0 means claimable and 1 taken. A missing value equals neither, so it counts as not
    // reached and isn't mistaken for 0.
    const auto state = actorInfo()["first_pay_gift"].asNumber();
    if (state == 1.0) return GiftState::Taken;
    return state == 0.0 ? GiftState::Claimable : GiftState::NotReached;
}

void GiftMgr::requestGetFirstPayReward() {
    requestGranted(scope(), ClaimFirstPayGift{}, [this](const ClaimFirstPayGift::Answer& hero) {
        if (firstPayState() == GiftState::Claimable) actorInfo().set("first_pay_gift", 1);
        const FirstPayGiftRow& gift = getFirstPayGift();
        bookRewardItems(gift.getRewardItem());
        gHeroMgr->playHeroAction(gift.getHeroItem(), hero.to_soul, gift.to_ss_num, hero.sword);
        _GSN(UPDATE_MAINUI_BUTTON{});
        changed();
    });
}

// --- Diamonds bought in a week

Data GiftMgr::weekPayment() const {
    const Data week = actorInfo()["week_accumulated"];
    // Anything but a container becomes an empty `Data`, so callers can test the result as a
    // condition.
    return week.isContainer() ? week : Data();
}

std::vector<WeekGift> GiftMgr::weekGifts() const { return giftsOf(weekPayment()); }

void GiftMgr::requestTotalPayment() {
    requestGranted(scope(), ViewWeekPayment{}, [this](const Data& week) {
        if (!week.isContainer()) return;
        // This comes before `updateTo`, so the answer's `list` already has its missing states
        // filled in by then.
        trackWeek(week);
        if (Data kept = weekPayment()) week.updateTo(kept);
        changed();
    });
}

void GiftMgr::trackWeek(const Data& week) {
    const auto tick = [this, week](const Timer::Tick& tick) {
        // The kept record is looked up at every tick, because it may have been replaced since the
        // timer started. The captured `week` serves only while there is none.
        Data shown = weekPayment() ? weekPayment() : week;
        shown.set("last_time", tick.counts);
        if (tick.counts <= 0) tell(UpdateTopMenuBar{});
    };
    gTimer->start(weekTimer, {.count = week["last_time"].number(), .endsAtZero = true}, scope(), tick);
    if (!week["list"].isContainer()) Data(week).set("list", Data::map());
    Data states = week["list"];
    // Fills in the gifts without a state and leaves the server's own entries as they are. From
    // then on `giftsOf` reads the stored states, so they no longer follow the lord's level or the
    // purchases by themselves.
    for (const WeekGift& gift : giftsOf(week))
        if (!states.has(text::of(gift.number))) states.set(text::of(gift.number), gift.state);
}

void GiftMgr::requestGetTotalPaymentReward(int number) {
    requestGranted(scope(), ClaimWeekPayment{number}, [this, number](const ClaimWeekPayment::Answer& gift) {
        markTaken(weekPayment(), "list", number);
        queueScoreReward(gift.item_list);
        changed();
    });
}

// --- News over the city

bool GiftMgr::isTimeForFloatTips() {
    constexpr int lastQuietTask = 320;
    constexpr std::size_t prefix = 3;  // "MQ_"
    const std::string task = gTaskMgr->getNowMQTaskId();
    const bool isQuiet =
        !task.empty() &&
        text::toWhole(std::string_view(task).substr(std::min(prefix, task.size()))).value_or(0) <=
            lastQuietTask;
    // `hasScene` is asked first, so `getScene` is called only when there is one.
    return !isQuiet && gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == SceneId::CityScene;
}
