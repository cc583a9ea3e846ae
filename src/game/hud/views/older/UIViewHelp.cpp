/*
 * Decides which icons the bars of the older main screen get and how long their offers last.
 * `getCfgByDir` turns a bar's name into entries, and the filters then take out those whose offer,
 * lord level or main task doesn't fit. Whether a function works comes from `ownRules` first and
 * otherwise from `isOnOffer`. The rest answers questions about the novice gift, the king's boxes
 * and the soul stone shop, mostly by comparing the player's records with the server's clock.
 */
#include "game/hud/views/older/UIViewHelp.h"

#include "core/Channel.h"
#include "core/ServerClock.h"
#include "core/Timer.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "game/activity/ActivityMessages.h"
#include "game/gifts/GiftMgr.h"
#include "game/gifts/sales/LimitSaleMgr.h"
#include "game/hud/ButtonRules.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/login/Login.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/task/TaskMessages.h"
#include "game/update/DownloadReward.h"
#include "game/update/Updater.h"

#include <algorithm>
#include <map>

namespace {

constexpr const char* TIMER_ID_SOUL_STONE_UNLOCK = "SOUL_STONE_UNLOCK_TIMER";

const std::map<std::string_view, MAINUI_POS> directions = {
    {"top", MAINUI_POS::MP_Right_Top}, {"bottom", MAINUI_POS::MP_Buttom},    {"left", MAINUI_POS::MP_Left},
    {"right", MAINUI_POS::MP_Right},   {"topMore", MAINUI_POS::MP_Left_Top}, {"more", MAINUI_POS::MP_Menu},
};

Data actorInfo() { return gUser->getModuleData("actorInfo"); }

/// Where this screen differs from `isOnOffer`.
struct Rule {
    bool (*works)();
    const char* offer = nullptr;  ///< the player's record of an offer that runs out
};
const std::map<std::string_view, Rule> ownRules = {
    {"FACEBOOK", {[] { return isChannel(ChannelType::PLATFORM_ZintGooglePlay); }}},
    {"SERVER",
     {[] { return actorInfo().has("newServerActivity") && actorInfo()["newServerActivity"] != false; }}},
    {"DOWNLOAD_REWARD", {[] { return gUpdater->isNeedDownloadPackage() || !isDownloadRewardTaken(); }}},
    {"RANDOM_CHEST",
     {[] { return OPEN_RANDOM_BOX && ask(CanBuyRandomBox{}).value_or(false); }, "rand_gift_data"}},
    {"FLASH_SALE", {[] { return gLimitSaleMgr->bolCanBuy(); }, "panic_buying"}},
    {"THEME_ACTIVITY",
     {[] { return OPEN_THEME_ACTIVITY && actorInfo()["theme"]["time_arr"].has("theme_id"); }}},
    {"CS", {[] { return true; }}},
};

/// Takes out the entries that don't work, and tells the others their time.
void keepWorking(UIViewHelp::Entries& entries) {
    UIViewHelp::Entries working;
    for (MainUIFunctionEntry& entry : entries) {
        const auto state = UIViewHelp::bolFuncWork(entry.flag);
        entry.left_time = state.left_time;
        if (state.works) working.push_back(std::move(entry));
    }
    entries = std::move(working);
}

std::string currentTask() { return ask(NowMQTaskId{}).value_or(""); }

// Counts whole days of 86400 seconds from the start time. With `server_day` 7 and 3 days gone,
// 345600 seconds are left. The result is negative once the lock is over.
double soulStoneLockLeft() {
    constexpr double day = 86400;
    return actorInfo()["s_start_time"].number() + functions::getConfigById("STONESTORE").server_day * day -
           getServerTime();
}

}  // namespace

namespace UIViewHelp {

BarConfig getCfgByDir(std::string_view bar) {
    const auto direction = directions.find(bar);
    // An unknown bar gets an empty configuration rather than an error.
    if (direction == directions.end()) return {};
    BarConfig config;
    for (const std::string& key :
         functions::getKeyByDirection(direction->second, gJumpEntryMgr->getSceneId())) {
        const bool isLeftOut = key == "SVCH" && bar == "more" && isChannel(ChannelType::PLATFORM_Russia);
        if (isLeftOut || !functions::getOpenByItemType(key)) continue;
        // `keys` keeps every open function in table order, even those that `keepWorking` then
        // drops from `entries`, so the two lists can differ in length and order.
        config.keys.push_back(key);
        config.entries.push_back(MainUIFunctionEntry::getDataByType(key));
    }
    if (bar == "top" || bar == "topMore") keepWorking(config.entries);
    // Entries of equal weight keep the order of the table.
    std::ranges::stable_sort(config.entries, {}, &MainUIFunctionEntry::weight);
    return config;
}

Entries filterCfgTb(Entries entries) {
    std::erase_if(entries, [](const auto& entry) { return !bolConditionMatch(entry); });
    return entries;
}

Entries filterCfgTb_2(Entries entries) {
    keepWorking(entries);
    return filterCfgTb(std::move(entries));
}

bool bolConditionMatch(const MainUIFunctionEntry& entry) {
    return entry.levelLimit <= gLordMgr->getLordLv() &&
           (entry.taskLimit.empty() || compareTaskId(currentTask(), entry.taskLimit));
}

// Compares by number, since as text "MQ_9" would come after "MQ_12". Equal ids give false: a task
// that is still the current one isn't passed yet. An id without a readable number counts as 0.
bool compareTaskId(std::string_view a, std::string_view b) {
    const auto numberOf = [](std::string_view id) {
        constexpr std::size_t prefix = 3;  // "MQ_"
        return text::toWhole(id.substr(std::min(prefix, id.size()))).value_or(0);
    };
    return numberOf(a) > numberOf(b);
}

FuncState bolFuncWork(const std::string& key) {
    const auto own = ownRules.find(key);
    if (own == ownRules.end()) return {isOnOffer(key)};
    const auto [works, offer] = own->second;
    if (!offer) return {works()};
    if (!actorInfo().has(offer) || !works()) {
        // Ends the count-down that the icon runs under the same key.
        gTimer->stop(key);
        return {false};
    }
    const double now = getServerTime();
    // `last_time` is taken as the seconds left at login: with 3600 there and a login 600 seconds
    // ago, 3000 remain. Without a login time nothing is subtracted.
    const double sinceLogin = now - gLogin->getLowLevelBasicInfo()["time"].number(now);
    return {true, actorInfo()[offer]["last_time"].number() - sinceLogin};
}

bool bolAllGotTotalLoginReward() { return !isOnOffer("TOTALLOGIN"); }

bool bolOnScenes(std::initializer_list<SceneId> scenes) {
    return std::ranges::count(scenes, gJumpEntryMgr->getSceneId()) > 0;
}

void checkOpenNoviceGift() {
    const std::string& needed = functions::getConfigById("LOGINNOVICE").task_id;
    // Having no current task counts as far enough here, whereas `bolConditionMatch` would turn
    // down an entry with a task limit.
    const bool isUnlocked = functions::bolUnlockByLordLv("LOGINNOVICE") &&
                            (needed.empty() || currentTask().empty() || compareTaskId(currentTask(), needed));
    if (!isUnlocked || !gGiftMgr->canGetNewLoginGift() || gCommunicateUIMgr->isNotFirstInit() ||
        gSceneMgr->getScene().getSceneId() != SceneId::CityScene)
        return;
    // Set before the view opens, so that a further call stops at the test above.
    gCommunicateUIMgr->setIsNotFirstInit(true);
    gCommunicateUIMgr->openView(ActivitySets{"LOGINNOVICE"});
}

// Nothing is returned if the record is missing, but a default state if neither period fits the
// present time. With the notice at 70, the start at 130, the end at 230 and the time now 100, the
// result is 30 seconds to wait and a length of 100.
std::optional<KingBoxState> checkKingBoxState() {
    const Data times = actorInfo()["king_box_time"];
    if (!times) return {};
    const double now = getServerTime();
    for (const Data& time : {times[1], times[2]}) {
        const double start = time["start"].number(), end = time["end"].number();
        // Without a notice time the start stands in for it, so the waiting state then holds only
        // at the very moment of the start.
        if (now >= time["notice"]["10"].number(start) && now <= start)
            return KingBoxState{start - now, true, end - start};
        if (now >= start && now <= end) return KingBoxState{end - now, false};
    }
    return KingBoxState{};
}

bool bolSoulStoneTimelock() { return soulStoneLockLeft() > 0; }

void addSoulStoneUnLock(const Scope& owner, std::function<void()> unlocked) {
    // If the lock is already over, no timer starts and `unlocked` isn't called, so the caller has
    // to deal with that case itself.
    if (!bolSoulStoneTimelock()) return;
    gTimer->start(TIMER_ID_SOUL_STONE_UNLOCK, {.count = soulStoneLockLeft(), .endsAtZero = true}, owner,
                  [unlocked = std::move(unlocked)](const Timer::Tick& tick) {
                      // The timer also ticks on the way down, and only the tick at zero may
                      // unlock.
                      if (tick.counts <= 0 && unlocked) unlocked();
                  });
}

void release() {
    for (const char* timer : {"FLASH_SALE", "RANDOM_CHEST", TIMER_ID_SOUL_STONE_UNLOCK}) gTimer->stop(timer);
}

}  // namespace UIViewHelp
