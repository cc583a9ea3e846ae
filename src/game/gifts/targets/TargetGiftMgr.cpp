#include "game/gifts/targets/TargetGiftMgr.h"

#include "core/LorwickConfig.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/tables/ItemTable.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/targets/TargetTable.h"
#include "game/hero/HeroEventMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/ScoreRewards.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskMgr.h"
#include "net/http/GrantedRequest.h"
#include "ui/prompts/Prompts.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <algorithm>
#include <memory>

namespace {

const auto row = OPEN_TARGET_GIFT ? std::make_unique<ModuleRow<TargetGiftMgr>>(35, "targetGiftMgr",
                                                                               "app.Mgr.TargetGiftMgr")
                                  : nullptr;

/// Claims the reward of a goal, or tells that one without a reward is behind the player.
struct LeaveTarget {
    static constexpr auto action = "FeedAction.getTarget";
    int id;
    Data fields() const { return Data::map({{"id", id}}); }
    struct Answer {};
};

/// This goal sends the player for the reward of the same level.
constexpr std::string_view growthReward = "H_LB";

bool isPassed(const TargetRow& goal) {
    return TargetGiftMgr::isReached(goal) &&
           (goal.name != growthReward || gActivityMgr->isGotGroupReward(goal.lord_lv));
}

/// Shows the reward. Boxes are opened at once and show what they hold by themselves.
void gain(const Amounts<double>& reward) {
    Data shown = bookRewardItems(reward);
    for (const auto& [code, count] : reward) {
        const ITEM_TYPE type = items[code].type;
        if (type == ITEM_TYPE::BOX) shown.set(code, {});
        if (type == ITEM_TYPE::D) showMsg(_T("get_Diamonds", count));
    }
    if (shown.size() > 0) gSceneMgr->getScene().openView(GainReward{shown});
    for (const auto& [code, count] : reward)
        if (items[code].type == ITEM_TYPE::BOX) gItemMgr->useItem(code, static_cast<int>(count));
}

}  // namespace

/// The chain begins with the next news of the rewards for growing, which decide one of its goals.
void TargetGiftMgr::init() {
    gActivityMgr->changed.connect(listening_, [this] { begin(); });
}

bool TargetGiftMgr::bolTargetFinish() const { return currentId() > target::getMaxId(); }

bool TargetGiftMgr::isReached(const TargetRow& goal) {
    return (goal.task_id.empty() || gTaskMgr->bolFinishTask(goal.task_id)) &&
           gLordMgr->getLordLv() >= goal.lord_lv && (goal.hero.empty() || gHeroMgr->store.find(goal.hero));
}

void TargetGiftMgr::begin() {
    listening_.end();
    // The server knows the goal that was left last.
    if (const auto left = gUser->getModuleData("actorInfo")["target_id"].asWhole())
        setTargetId(static_cast<int>(*left) + 1);
    gEvent->addTaskListener<LORD_LVUP>(listening_, [this](const auto&) { advance(); });
    gEvent->addTaskListener<ADD_NEW_HERO>(listening_, [this](const auto&) { advance(); });
    gEvent->addTaskListener<CHANGE_MAIN_TASK_ID>(listening_, [this](const auto&) { advance(); });
    gActivityMgr->changed.connect(listening_, [this] { advance(); });
    advance();
}

/// To the first goal without a reward that isn't passed yet, or to the one after the last of them.
void TargetGiftMgr::advance() {
    if (bolTargetFinish()) return listening_.end();
    int next = std::max(currentId(), 1);
    if (targets[next].action != TargetRow::Receive) {
        for (int id = next; id <= target::getMaxId(); ++id) {
            if (targets[id].action == TargetRow::Receive) continue;
            next = id;
            if (!isPassed(targets[id])) break;
            next = id + 1;
        }
    }
    const int left = currentId();
    if (next == left) return changed();
    setTargetId(next);
    if (left == -1) return;
    requestGranted(scope(), LeaveTarget{left}, [] {}, {.mask = false});
}

void TargetGiftMgr::setTargetId(int id) {
    data_.set("cur_id", id);
    changed();
}

void TargetGiftMgr::claim() {
    gNetwork->request(scope(), LeaveTarget{currentId()}, [this](const Reply<LeaveTarget>& reply) {
        if (!isGranted(reply)) return;
        setTargetId(reply.asked.id + 1);
        gain(targets[reply.asked.id].reward);
    });
}
