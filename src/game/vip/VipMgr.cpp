/*
 * Keeps the player's VIP state in step with the server. Requests go out through `requestGranted`;
 * their answers update the members or the player's record and then raise `changed` or
 * `vipChanged`. The running time is kept as an end on the server's clock, from which the time left
 * is worked out anew whenever it is asked for. A named timer marks the end. Rewards taken are
 * entered here at once, without asking for the whole list again.
 */
#include "game/vip/VipMgr.h"

#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/SoundMessages.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/LoginData.h"
#include "core/tables/ItemTable.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordMessages.h"
#include "game/redtips/RedTipChecks.h"
#include "game/shop/ItemSellTable.h"
#include "game/shop/ShopMessages.h"
#include "game/vip/SvipTable.h"
#include "game/vip/VipActions.h"
#include "game/vip/VipTables.h"
#include "net/http/GameNetwork.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const ModuleRow<VipMgr> row{16, "vipMgr", "app.vip.VipManager", AtLogin::Yes};

// One name for the timer lets each refresh stop the one before, so no two of them run for
// different ends.
constexpr const char* endTimer = "VIP_END";
constexpr RequestOptions quietly{.mask = false};  ///< for what the player has not asked for

// Only items marked for quick buying are listed. One without a row in the sell table is still
// offered, but with no price in diamonds.
std::vector<VipItemOffer> offersOf(ITEM_TYPE type) {
    std::vector<VipItemOffer> offers;
    for (const ItemRow* item : item::getConfigByType(type)) {
        if (!item->quick_buy) continue;
        const ItemSellRow* price = itemSell.find(item->id);
        offers.push_back({item, price ? std::optional(price->D_purchase) : std::nullopt});
    }
    return offers;
}

std::optional<double> valueOf(const VipValues& values, std::string_view name) {
    const auto found = std::ranges::find(values, name, &VipValues::value_type::first);
    return found == values.end() ? std::nullopt : std::optional(found->second);
}

}  // namespace

void VipMgr::onLogin(const LoginData& login, Done done) {
    if (const Data view = login.sections["vipView"]) refreshVipTime(view["vip_time"].number());
    initSVip();
    requestVipGiftData();
    // The login goes on without waiting for the two requests above; until they are answered, the
    // super-VIP info and the gifts may be missing.
    done();

    // Both scopes may still hold listeners from an earlier login. Ending them first keeps a second
    // login from handling each change twice.
    sinceLogin_.end();
    untilGiftsOpen_.end();
    // The server tells only at a login what the next one brings, which follows from the level.
    gUser->getUserInfo().bind(
        sinceLogin_, "vip_lv",
        [this](const auto&, const auto&) {
            Data player = gUser->getUserInfo();
            // The points are those of the day after this one: with 3 days in `vip_login` it looks
            // up day 4 at the new level.
            const int next = static_cast<int>(player["vip_login"].whole()) + 1;
            player.set("vip_next_score", payment_vip_effect::at(getVipLv()).loginPoints(next));
            requestVipGiftData();  // the level has one of its own
        },
        0, Data::First::Skip);
    // The answer to a purchase brings level, points and time, but not the diamonds paid in all.
    gEvent->addTaskListener<PAYMENT_SUCCESS>(sinceLogin_, [this](const auto&) { initSVip(); });
    gEvent->addTaskListener<LORD_LVUP>(untilGiftsOpen_, [this](const auto&) { onLordLvUp(); });
}

void VipMgr::takeLogin(const Data& info) {
    Data player = gUser->getUserInfo();
    for (const char* field : {"vip_lv", "vip_score", "vip_login", "vip_next_score"})
        player.set(field, info["user_info"][field]);
    refreshVipTime(info["vipView"]["vip_time"].number());
    vipChanged();
}

// Does nothing until the gifts are unlocked, and then acts once, as ending the scope drops the
// listener. Gifts that are known already need only a new check of the red tips; otherwise the
// server is asked, and its answer makes that check.
void VipMgr::onLordLvUp() {
    if (!functions::boolUnlock("VIPGIFT")) return;
    if (bolCanGetVipGiftReward())
        checkWelfareVipGift(true, true);
    else
        requestVipGiftData();
    untilGiftsOpen_.end();
}

// --- Time

void VipMgr::initVip() {
    const auto refresh = [this](const AskVipTime::Answer& answer) { refreshVipTime(answer.vip_time); };
    requestGranted(scope(), AskVipTime{}, refresh, quietly);
}

// Takes a duration, not a point in time. With 0 the old timer is stopped and none is started, and
// the record shows no time left.
void VipMgr::refreshVipTime(double seconds) {
    vip_endTime_ = getServerTime() + seconds;
    countDown();
    gTimer->stop(endTimer);
    if (seconds > 0)
        gTimer->start(endTimer, {.count = seconds, .interval = seconds, .endsAtZero = true}, scope(),
                      [this](const auto&) {
                          // Measures again instead of taking the end for granted. If 0.4 seconds
                          // are left on the server's clock, a timer for those 0.4 follows; with
                          // nothing left, the chain ends.
                          refreshVipTime(getVipTimeLeft());
                          vipChanged();
                      });
}

double VipMgr::getVipTimeLeft() const { return std::max(0.0, vip_endTime_ - getServerTime()); }

void VipMgr::countDown() {
    // Rounded up, so that 0.4 seconds still count as 1 and the record reads 0 only once VIP is
    // over. Without a player's record there is nothing to write to.
    if (Data player = gUser->getUserInfo(); player.isContainer())
        player.set("vip_time", std::ceil(getVipTimeLeft()));
}

// --- Levels

int VipMgr::getVipLv() const { return static_cast<int>(gUser->getUserInfo()["vip_lv"].whole()); }

// Privileges are looked up first, and the level's other effects only when no privilege has that
// name. Once the time is over, a player of level 5 gets the privileges of level 0 and none of the
// other effects.
std::optional<double> VipMgr::getVipEffect(std::string_view name) const {
    const int level = checkVipEnabled() ? getVipLv() : 0;
    if (const auto privilege = valueOf(payment_vip_effect::at(level).vip_effect, name)) return privilege;
    return checkVipEnabled() ? getStaticEffect(name) : std::nullopt;
}

// Reads the row of the player's real level and doesn't look at the time; a caller who cares must
// check that first.
std::optional<double> VipMgr::getStaticEffect(std::string_view name) const {
    const auto& effects = payment_vip_effect::at(getVipLv()).effect;
    const auto found = effects.find(name);
    return found == effects.end() ? std::nullopt : std::optional(found->second);
}

// --- Super-VIP

void VipMgr::initSVip(Scoped<> known) {
    // The answer replaces the whole record, and the members are up to date before listeners and
    // the caller hear of it.
    const auto take = [this, known](const SvipInfo& info) {
        svipInfo_ = info;
        changed();
        known();
    };
    requestGranted(scope(), AskSvip{}, take, quietly);
}

// The items are in the bag before the view of the gains opens.
void VipMgr::addToBag(const Data& rewards) {
    for (const auto& [id, count] : rewards.entries()) gItemMgr->addItem(id, count.number());
    openView(GainReward{rewards});
}

void VipMgr::getSVipReward(int level, Scoped<> taken) {
    requestGranted(scope(), TakeSvipReward{level}, [this, level, taken](const Data& answer) {
        // The record may not have come yet. An empty one is made to hold the mark, with the
        // super-VIP level still at 0.
        if (!svipInfo_) svipInfo_.emplace();
        svipInfo_->reward_state[level] = static_cast<int>(VIP_RWD_STATE::GOT);
        addToBag(answer["reward_list"]);
        changed();
        taken();
    });
}

bool VipMgr::bolCanGetSvipReward() const {
    // Without a record the level is 0 and the loop doesn't run, which is what keeps the access to
    // `svipInfo_` below valid. At level 3 it looks at 3, 2 and 1.
    for (int level = getSvipLv(); level > 0; --level)
        if (!svipInfo_->hasTaken(level)) return true;
    return false;
}

// --- Gifts

VipGiftRecord VipMgr::vipGift(int level) const {
    const auto found = gifts_.find(level);
    return found == gifts_.end() ? VipGiftRecord{} : found->second;
}

void VipMgr::requestVipGiftData(Scoped<> known) {
    const auto take = [this, known](const AskVipGifts::Answer& answer) {
        // Merges level by level: one that the answer leaves out keeps the record it had.
        for (const auto& [level, gift] : answer.list) gifts_[level] = gift;
        lastLotteryNum_ = answer.last_lotteryNum;
        checkWelfareVipGift(true, true);
        changed();
        known();
    };
    requestGranted(scope(), AskVipGifts{}, take, quietly);
}

void VipMgr::getVipGift(int level, Scoped<> taken) {
    requestGranted(scope(), TakeVipGift{level}, [this, level, taken](const Data& answer) {
        // Marked as taken before the check, which would otherwise still find the gift waiting.
        gifts_[level] = {.fn = VIP_RWD_STATE::GOT, .last_time = 0};
        checkWelfareVipGift(true, false);
        addToBag(answer["item_list"]);
        changed();
        taken();
        _GSN(PLAY_LVUP_MUSIC{});
    });
}

bool VipMgr::bolCanGetVipGiftReward() const {
    return std::ranges::any_of(gifts_, [](const auto& gift) { return gift.second.fn == VIP_RWD_STATE::NOR; });
}

// --- The lottery

void VipMgr::getVipLotteryItems(int type, Scoped<const std::vector<VipPrize>&> known) {
    requestGranted(scope(), AskVipPrizes{type}, known);
}

void VipMgr::getVipLotteryItem(int type, Scoped<const VipPrize&> drawn) {
    requestGranted(scope(), DrawVipPrize{type}, [=, this](const VipPrize& prize) {
        // The caller hears of the prize before the draw is counted, so `bolCanLottery` still
        // includes this draw if asked in there. The count stops at 0.
        drawn(prize);
        lastLotteryNum_ = std::max(0, lastLotteryNum_ - 1);
        checkWelfareVipGift(false, true);
        changed();
    });
}

// --- Items

std::vector<VipItemOffer> VipMgr::getVipActivationConfig() { return offersOf(ITEM_TYPE::VIPA); }
std::vector<VipItemOffer> VipMgr::getVipPointConfig() { return offersOf(ITEM_TYPE::VIPC); }

// Both kinds of item end here. The record gets its new level, points and time before the signals,
// so that listeners read the new state.
template <class Action>
void VipMgr::useItem(Action use, const Words& gain) {
    requestGranted(scope(), use, [this, use, gain](const VipStanding& now) {
        showMsg(gain);
        Data player = gUser->getUserInfo();
        player.set("vip_lv", now.vip_lv);
        player.set("vip_score", now.vip_score);
        refreshVipTime(now.vip_time);
        // Only a use from the bag costs the item; with diamonds the type is 1 and the bag stays as
        // it is.
        if (use.type == 0) gItemMgr->removeItem(use.item_id, use.num);
        changed();
        vipChanged();
        if constexpr (std::is_same_v<Action, ActivateVip>) _GSN(PLAY_LVUP_MUSIC{});
    });
}

void VipMgr::requestAddVipTime(const std::string& item, int count, Pay pay) {
    constexpr double hour = 3600;
    // Only the message needs the hours: three items of 7200 seconds each give 6. The time itself
    // comes from the server's answer.
    const double hours = items[item].effect["vip_time"].number() / hour * count;
    // The comparison becomes the request's type: 1 for diamonds, 0 for the item.
    useItem(ActivateVip{{item, count, pay == Pay::Diamonds}}, _T("vip_prescriptionT", hours));
}

void VipMgr::requestAddVipScore(const std::string& item, int count, Pay pay) {
    const double points = items[item].effect["vip_score"].number() * count;
    useItem(AddVipPoint{{item, count, pay == Pay::Diamonds}}, _T("vip_integralT", points));
}
