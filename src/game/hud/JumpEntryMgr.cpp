/*
 * Leads the player to a feature from whatever scene is open. Each goTo overload first checks what
 * its feature needs, such as an unlock, a soldier type or a day's limit, and then opens a view or
 * answers with a message. What can only happen in the city goes through inCity, which runs it at
 * once or parks it in waiting_ under a key and starts the move there. The listener set up in init
 * empties waiting_ on EnterCity, so init has to run before anything is parked.
 */
#include "game/hud/JumpEntryMgr.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/player/FunctionUnlock.h"
#include "engine/nodes/Node.h"
#include "game/army/barracks/BarracksMessages.h"
#include "game/city/CityMgr.h"
#include "game/items/ItemAmountMessages.h"
#include "game/lord/LordPowerPriceTable.h"
#include "game/lord/UserLordMgr.h"
#include "game/shop/ShopMessages.h"
#include "game/task/TaskMessages.h"
#include "game/task/sevendays/SevenDayTaskMgr.h"
#include "game/update/MissingPackage.h"
#include "game/update/Updater.h"
#include "game/vip/VipMgr.h"
#include "game/vip/VipTables.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/NextScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/scenes/TransitionView.h"

#include <utility>

namespace {

// Kinds without a case of their own get B7, so the result is never null; a new SoldierType ends up
// there too until it has a case.
constexpr const char* barracksOf(SoldierType type) {
    switch (type) {
        case SoldierType::Archer:
            return "B8";
        case SoldierType::Cavalry:
            return "B9";
        case SoldierType::Master:
            return "B10";
        default:
            return "B7";
    }
}

bool isInCity() { return gJumpEntryMgr->getSceneId() == SceneId::CityScene; }

/// The VIP levels open more purchases: leads there.
void askForVip(const Scope& owner, const char* text, bool hasCancel) {
    createEnquiry(owner, {.text = text, .hasCancel = hasCancel}, [](bool yes) {
        if (yes && !openPackageDownload()) gSceneMgr->getScene().openView(VipEntry{});
    });
}

}  // namespace

void JumpEntryMgr::init() {
    gEvent->addTaskListener<EnterCity>(scope(), [this](const EnterCity&) {
        // The map is swapped for an empty one before the first action runs, so an action may call
        // inCity again without changing what this loop walks over. The actions run in the order of
        // their keys, not of the requests.
        for (const auto& [way, act] : std::exchange(waiting_, {})) act();
    });
}

SceneId JumpEntryMgr::getSceneId() const {
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    const bool isCity = scene == SceneId::MiniCamelotScene && gUpdater->isNeedDownloadCamelotPackage();
    return isCity ? SceneId::CityScene : scene;
}

void JumpEntryMgr::inCity(const std::string& way, std::function<void()> act) {
    if (isInCity()) return act();
    // Stored before the move starts, so that the action is already there when EnterCity arrives.
    waiting_[way] = std::move(act);
    gSceneMgr->enterMainCity(TransitionView::Guide);
}

void JumpEntryMgr::goTo(const EnterMainCity& way) {
    if (isInCity()) return;
    if (way.callback) gNextScene->openViewInNextScene(SceneId::CityScene, way.callback);
    gSceneMgr->enterMainCity(TransitionView::Guide);
}

void JumpEntryMgr::goTo(const SevenDayTask& way) {
    const int event = way.atvFlag;
    // Any flag but 1 is checked against SEVENDAY2, while the request below still carries the flag
    // itself.
    if (!functions::getOpenByItemType(event == 1 ? "SEVENDAY" : "SEVENDAY2")) return showMsg("word_locked");
    gSevenDayTaskMgr->requestView(
        event, [event] { gSceneMgr->getScene().openView(SevenDayTaskList{event}); }, true);
}

void JumpEntryMgr::goTo(const ArmyRecruit& way) {
    if (!way.soldier_type) return;
    const Building* barracks = gCityMgr->buildings.getBuildingByBuildId(barracksOf(*way.soldier_type));
    // The lambdas keep the number rather than the Building pointer, since they may run much later,
    // in another scene. 0 stands for no such barracks, and the player is told so only once in the
    // city.
    const int slot = barracks ? barracks->build_idu : 0;
    inCity("army_recruit", [slot] {
        if (slot == 0) return showMsg("castle_tips18");
        BaseScene& scene = gSceneMgr->getScene();
        scene.closeAllViewEx();
        scene.closeAllOpenView();
        // The scene is fetched anew when the delay ends instead of keeping the reference from
        // above.
        gSceneMgr->performWithDelay([slot] { gSceneMgr->getScene().openView(Barracks{slot}); }, 0.1f);
    });
}

void JumpEntryMgr::goTo(const BuyLimitedItem& way) {
    const auto& [item, callback] = way;
    if (item == "GEM_RANDOM") return goTo("gem_buy");
    constexpr int withoutVip = 0;
    if (!lordPowerPrice::isPricedByDay(item))
        return void(gSceneMgr->getScene().openView(BuyItemAmount{.id = item}));

    const Data info = gUser->getUserInfo();
    const int vipLv = int(info["vip_lv"].whole());
    const auto leftAt = [&](int level) {
        // An item without a limit at this level counts as having none left. With a limit of 5 and
        // 3 bought today, 2 are left.
        const auto limit = lordPowerPrice::getDailyLimit(item, level);
        return limit ? *limit - gLordMgr->stamina.boughtToday(item) : 0;
    };
    // Asked first as if the VIP time were running. If even that leaves nothing, only a higher
    // level would help.
    if (leftAt(vipLv) <= 0) return askForVip(scope(), "VIP_tips6", vipLv < payment_vip_effect::getMaxVipLv());
    const bool isActive = gVipMgr->checkVipEnabled();
    // Without running VIP time the limit of level 0 holds. Say the limits are 10 at the player's
    // level and 2 at level 0, and 2 were bought: the check above sees 8 and passes, this one gives
    // 0 and leads to VIP_tips5.
    const int left = isActive ? leftAt(vipLv) : leftAt(withoutVip);
    if (left <= 0) return askForVip(scope(), "VIP_tips5", true);
    if (callback) return callback(isActive);
    gSceneMgr->getScene().openView(BuyItemAmount{.id = item, .maxBuyNum = left, .isDaily = true});
}
