/*
 * Gives the research screens a shared way to name the running research, count it down and end it
 * for diamonds. followResearch re-arms itself on a node each second, while offerToFinish sets the
 * price and passes it to spendOnResearch, which asks or spends directly.
 */
#include "game/research/views/RunningResearch.h"

#include "core/language/LangManager.h"
#include "core/messages/SoundMessages.h"
#include "engine/nodes/Node.h"
#include "game/city/Costs.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMgr.h"
#include "game/shop/Purchase.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/prompts/PromptMarks.h"
#include "ui/screens/NotificationCenter.h"

std::string runningTechnology() {
    const TechnolohyQueueDataStruct* research = _GPHC<HTechnologyCommand>()->getResearch();
    // A queue entry that checkTechUpgrading doesn't confirm counts as no research.
    return research && TechnologyMgr::checkTechUpgrading(research->tech_id) ? research->tech_id : "";
}

void followResearch(Node& owner, const std::string& id, std::function<void(double)> tick) {
    const double left = TechnologyMgr::secondsLeft(id);
    // The next call is set before the tick, because the tick may remove the owner, as the last one
    // in ResearchNeeds does. At 0 nothing is set, so that value is told once.
    if (left > 0) owner.after(1, [&owner, id, tick] { followResearch(owner, id, tick); });
    tick(left);
}

double finishPrice(const std::string& id) {
    return getNeedDiamond({.need_time = TechnologyMgr::secondsLeft(id)});
}

void offerToFinish(const Scope& owner, const std::string& id, std::function<void()> onWayToShop,
                   DiamondShop shop) {
    if (!TechnologyMgr::checkTechUpgrading(id)) return;
    // After the end of the research the same request would buy the whole next level.
    const auto finish = [id] {
        if (!TechnologyMgr::checkTechUpgrading(id)) return;
        _GPHP<HTechnologyProxy>()->requestImmediatelyStudyTechnology({.tech_id = id});
    };
    const double price = finishPrice(id);
    spendOnResearch(owner,
                    {.price = price, .text = _T("word_cI", price), .promptKey = "InstituteCondition_immed"},
                    finish, std::move(onWayToShop), shop);
}

void spendOnResearch(const Scope& owner, const DiamondSpending& spending, std::function<void()> spend,
                     std::function<void()> onWayToShop, DiamondShop shop) {
    const auto check = shop == DiamondShop::TopUp ? hasDiamondsOrTopsUp : hasDiamonds;
    // With the question switched off the diamonds are checked here and `spend` runs without the
    // sound. The sound is played when the question is put or the check fails.
    if (!gPromptMarks->isDoNotPrompt(spending.promptKey))
        spendDiamonds(owner, spending, std::move(spend));
    else if (check(owner, spending.price, std::move(onWayToShop)))
        return spend();
    _GSN(PLAY_DEFAULT_MUSIC{});
}
