/*
 * Decides whether the button of a function has something to offer. The table `rules` leads from a
 * function's id to a check that runs afresh at each question, so no answer is stored and a change
 * in the player's data counts at once. isOnOffer() asks that check, and bolFuncWork() adds the
 * level of the lord.
 */
#include "game/hud/ButtonRules.h"

#include "core/Channel.h"
#include "core/Edition.h"
#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/User.h"
#include "game/gifts/sales/LimitSaleMgr.h"
#include "game/platform/ShieldMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/task/sevendays/SevenDayTaskMgr.h"
#include "game/update/DownloadReward.h"
#include "game/update/Updater.h"

#include <map>

namespace {

Data actorInfo() { return gUser->getModuleData("actorInfo"); }

bool hasShopOffers() { return !gShieldMgr->isIOSReviewe(); }

bool hasLoginRewards() {
    constexpr int taken = 2;
    // One day in another state than 2 is enough. With no days listed there is no reward.
    for (const Data& day : actorInfo()["login_days_fn"].values())
        if (day.number() != taken) return true;
    return false;
}

bool hasDownloadReward() {
    // The button stays while files are still to be loaded, and after that until the reward is
    // taken.
    return gEdition->IS_SMALL_PKG && hasShopOffers() &&
           (gUpdater->isNeedDownloadPackage() || !isDownloadRewardTaken());
}

using Rule = bool (*)();
// The keys are views of string literals; a key built at run time would dangle.
const std::map<std::string_view, Rule> rules = {
    {"RANDOM_CHEST",
     [] {
         // If nobody answers the question, the chest counts as not for sale.
         return hasShopOffers() && actorInfo().has("rand_gift_data") &&
                ask(CanBuyRandomBox{}).value_or(false);
     }},
    {"FLASH_SALE",
     [] { return hasShopOffers() && actorInfo().has("panic_buying") && gLimitSaleMgr->bolCanBuy(); }},
    {"SEVENDAY", [] { return gSevenDayTaskMgr->record(1).bolAtvExist(); }},
    {"SEVENDAY2", [] { return gSevenDayTaskMgr->record(2).bolAtvExist(); }},
    {"TOTALLOGIN", hasLoginRewards},
    {"CUMULATIVE_PAYMENT", [] { return actorInfo()["week_accumulated"]["last_time"].number(-1) >= 0; }},
    {"GIFT", [] { return actorInfo()["first_pay_gift"].number() != 1; }},
    {"DOWNLOAD_REWARD", hasDownloadReward},
    {"CS", [] { return isChannel(ChannelType::PLATFORM_ZINTTirrel) && !gEdition->feedbackPage.empty(); }},
};

}  // namespace

bool isOnOffer(std::string_view id) {
    const auto rule = rules.find(id);
    // A function without a rule is on offer; its level is then the one thing that bolFuncWork()
    // checks.
    return rule == rules.end() || rule->second();
}

bool bolFuncWork(std::string_view id) { return isOnOffer(id) && functions::bolUnlockByLordLv(id); }
