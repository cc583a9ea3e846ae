/*
 * Raises the lord's experience, and his level with it, in two ways. For a reward the new level is
 * worked out here from the table; for items it comes with the server's answer. Either way the
 * level is set first, then the experience and last the rating.
 */
#include "game/lord/LordExperience.h"

#include "core/player/GuideState.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/HLordCommand.h"
#include "game/lord/LordTables.h"
#include "game/lord/UserLordMgr.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/prompts/Prompts.h"

namespace {

struct LordLvUpByItem {
    static constexpr auto action = "LordAction.lvUp";
    std::string item_id;
    int item_num = 1;
    Data fields() const { return Data::map({{"item_id", item_id}, {"item_num", item_num}}); }
    struct Answer {
        std::optional<std::int64_t> lv;
        std::int64_t exp = 0;  ///< gained
        std::optional<std::int64_t> sword;
    };
    static Answer read(const Data& info) {
        return {info["lv"].asWhole(), info["exp"].whole(), info["sword"].asWhole()};
    }
};

}  // namespace

std::int64_t LordExperience::getLordExp() const { return lordInfo()["exp"].whole(); }

void LordExperience::setLordExp(std::int64_t exp) {
    // Has to come before the new value is written, or the old one would be lost.
    lordInfo().set("old_lord_exp", getLordExp());
    lordInfo().set("exp", exp);
}

// Unlike `setLordExp`, it leaves "old_lord_exp" alone.
void LordExperience::setLordAddExp(std::int64_t exp) { lordInfo().set("exp", getLordExp() + exp); }

int LordExperience::checkLordCanLevelUpByExp(std::int64_t exp) const {
    return lordExp::levelsGained(gLordMgr->getLordLv(), getLordExp() + exp);
}

GoalProgress LordExperience::bolLordLvMath(int level) const {
    return {level <= gLordMgr->getLordLv(), gLordMgr->getLordLv()};
}

void LordExperience::addLordExp(const Reward& reward) {
    UserLordMgr& lord = *gLordMgr;
    const int oldLv = lord.getLordLv(), top = lordExp::getMaxLv();
    const std::int64_t oldSword = lord.getLordSword();
    // Must be worked out before the experience is booked: the check adds `reward.exp` to the
    // present total and would otherwise count it twice. Levels beyond the table's last are cut
    // off.
    const int level = std::min(top, oldLv + checkLordCanLevelUpByExp(reward.exp));
    lord.setLordLv(level, !reward.noNewServerActivityMgr);
    // At the top the total is set to what the table names for that level, so any surplus is
    // dropped; if the table names nothing, it becomes 0.
    if (level == top)
        setLordExp(lordExp::getNeedExp(top).value_or(0));
    else
        setLordAddExp(reward.exp);
    lord.setLordSword(reward.sword);

    if (reward.showLvUp && level > oldLv && UserLordMgr::isInCity() && isGuideOver())
        lord.openLordLvUpView(oldLv, oldSword, reward.taskId);
}

void LordExperience::lordLvUpToServer(const std::string& item_id, int item_num) {
    if (gLordMgr->getLordLv() >= lordExp::getMaxLv()) return showMsg("lord_atTop");
    gNetwork->request(scope_, LordLvUpByItem{item_id, item_num}, [this](const Reply<LordLvUpByItem>& reply) {
        if (!reply) return;
        UserLordMgr& lord = *gLordMgr;
        const int oldLv = lord.getLordLv();
        // An answer without a level leaves the old one, and the signal below then reports 0 levels
        // gained. From 12 to 14 it reports 2.
        if (const auto level = reply.answer.lv) {
            _GPHC<HLordCommand>()->setLordLv(static_cast<int>(*level));
            lord.setLordLv(static_cast<int>(*level));
        }
        setLordAddExp(reply.answer.exp);
        lord.setLordSword(reply.answer.sword);
        gItemMgr->removeItem(reply.asked.item_id, reply.asked.item_num);

        callBackLordLvUpByItem({lord.getLordLv() - oldLv, reply.asked.item_id, lord.getLordSword()});
    });
}
