/*
 * Decides from a battle's type, the lord's progress and his SVIP level whether the skip is
 * offered, and switches auto-fight off where it has no place. The type tests build on each other,
 * from duels to all fights that count as PvP.
 */
#include "game/stage/BattleOffers.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/lord/LordMessages.h"
#include "game/task/TaskMessages.h"
#include "game/vip/VipMgr.h"

using enum battle::BATTLE_TYPE;

namespace {

bool hasEarnedSkip() {
    constexpr std::string_view prefix = "MQ_";
    constexpr int lastTaskWithoutSkip = 200;
    // "MQ_201" gives 201 and earns the skip, "MQ_200" does not, and a tail that is no number
    // counts as 0. On Windows any main task is enough.
    const std::string task = ask(NowMQTaskId{}).value_or("");
    // Without a main task he has either done them all, or is still in the intro story and has no lord.
    if (!task.starts_with(prefix)) return ask(LordLevel{}).value_or(0) > 0;
    return text::toWhole(task.substr(prefix.size())).value_or(0) > lastTaskWithoutSkip ||
           engine().machine().phone.system() == "windows";
}

}  // namespace

bool isDuel(std::optional<battle::BATTLE_TYPE> type) { return type == PVP_ARENA || type == PVP_CROSS_ARENA; }

bool isPvp(std::optional<battle::BATTLE_TYPE> type) {
    return isDuel(type) || type == PVP_WORLD_BOSS || type == PVP_WORLD_CHALLANGE;
}

bool offersSkip(std::optional<battle::BATTLE_TYPE> type) {
    constexpr int svipForBosses = 3;
    const bool isBoss = type == PVP_WORLD_BOSS || type == PVE_BOSS;
    // An unset type equals none of these, so then progress alone decides.
    return isDuel(type) || (isBoss && gVipMgr->getSvipLv() >= svipForBosses) || hasEarnedSkip();
}

void AutoFight::beginBattle(bool isLocked) {
    if (isLocked || !ask(IsGuideTaskFinish{}).value_or(true)) G_AUTO_FIGHT = false;
}
