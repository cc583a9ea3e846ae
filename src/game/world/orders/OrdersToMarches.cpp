/*
 * Turns the player's orders into requests on SWorldProxy, or opens the screens that lead to one. A
 * new march passes two checks first: the limit on marches, then a question if the shield may be
 * lost. A march comes home by a request that depends on its type, and only while it stays
 * somewhere. Where a request returns bool, that result decides whether the caller's screen may go.
 */
#include "game/world/orders/OrdersToMarches.h"

#include "base/Log.h"
#include "game/army/queues/QueueMessages.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/world/SWorldProxy.h"
#include "game/world/WorldMgr.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/Prompts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const SWorldProxy& proxy() { return *_GPSP<SWorldProxy>(); }

/// Whoever attacks or helps others gives up the shield; a monster's nest doesn't count. The server decides: a
/// cell that the map doesn't show may be anything.
bool mayEndShield(const MarchOrder& march) {
    if (!_GPHC<HCityIncreaseCommand>()->checkHaveShield()) return false;
    switch (march.tp) {
        case March_Type::MARCH_TP_GARRISON:
        case March_Type::MARCH_TP_HELP:
            return true;
        case March_Type::MARCH_TP_ATK:
        case March_Type::MARCH_TP_SCOUT:
        case March_Type::MARCH_TP_RALLY:
        case March_Type::MARCH_TP_RALLY_ATK: {
            const auto& cells = _GPSC<SWorldCommand>()->mapData();
            const auto cell = cells.find(march.target.key());
            return cell == cells.end() || cell->second.type != TerrainType::Nest;
        }
        // Other types, such as MARCH_TP_COLLECT or MARCH_TP_OCCUPY, keep the shield, so
        // requestMarch sends them without a question.
        default:
            return false;
    }
}

}  // namespace

void requestMarch(const MarchOrder& order, const Scoped<>& left) {
    if (gWorldMgr->checkMarchNumIsMax()) return showMsg("march_all_away");
    if (!mayEndShield(order)) {
        // `left` runs only after the proxy has returned true; otherwise the screen that gave the
        // order stays open.
        if (proxy().requestLaunchMarch(order)) left();
        return;
    }
    BaseScene& scene = gSceneMgr->getScene();
    // The handler captures by copy, since `order` and `left` are references and requestMarch has
    // long returned when the player answers. The box hangs on the scene and not on the screen that
    // gave the order.
    createMsgBox(scene.scope(), {.text = "Maincity_113", .parent = &scene, .zorder = SceneMgr::MAXIMUM_LEVEL},
                 [=](const MsgBoxAnswer& answer) {
                     answer.close();
                     if (proxy().requestLaunchMarch(order)) left();
                 });
}

bool marchBack(const MarchQueueDataStruct& march) {
    if (march.state != March_State::Stay) {
        log::info("error LogicControler:marchBack state not is Stay , is ", int(march.state));
        return false;
    }
    const int k = march.targetKingdom;
    const auto [x, y] = march.endMeshId();
    switch (march.type) {
        case March_Type::MARCH_TP_COLLECT:
            return proxy().goBackCollectRes(k, x, y);
        case March_Type::MARCH_TP_GARRISON:
            return proxy().goBackStationed(k, x, y);
        case March_Type::MARCH_TP_HELP:
            return proxy().goBackReinforce(k, x, y);
        case March_Type::MARCH_TP_OCCUPY:
            return proxy().goBackCamp(k, x, y);
        default:
            return false;
    }
}

bool marchMassDismiss(const std::string& massId) { return proxy().requestCancleMass(massId); }

void showMarchInfo(const MarchQueueDataStruct& march) { _GSN(SHOW_LEGIONINFORMATIONVIEW{march.formation}); }

void marchAccelerate(const MarchToHurry& march) {
    _GSN(SHOW_USE_ITEM_LIST_VIEW{.show_type = SHOW_USE_ITEM_LIST_VIEW::UnderCountDown,
                                 .item_type = ITEM_TYPE::March_Accelerate,
                                 .march = march});
}

// Only the id goes into `onUsed`: the item is used later, when the reference to the march may no
// longer hold. What the request returns is handed back to the view.
void marchRecall(const MarchQueueDataStruct& march) {
    gSceneMgr->getScene().openView(UseItemOfType{
        .showKind = UseItemOfType::UnderCountDown,
        .item_type = ITEM_TYPE::March_Recall,
        .onUsed = [id = march.marchId](const std::string&) { return proxy().requestMarchRecall(id); }});
}
