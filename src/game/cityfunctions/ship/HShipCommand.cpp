#include "game/cityfunctions/ship/HShipCommand.h"

#include "core/messages/Questions.h"
#include "core/tables/ServerRecord.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityShowMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/ship/ShipTable.h"
#include "net/CommandRows.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const HttpRow<HShipCommand, HShipProxy> row{18};

}  // namespace

template <>
Fields<ShipView> fieldsOf() {
    return {{"endTime", &ShipView::endTime}, {"normal", &ShipView::normal}, {"special", &ShipView::special}};
}

HShipCommand::HShipCommand() {
    gQuestions->obey<TakeShipData>(scope(), [this](const TakeShipData& ship) {
        onRecvShipViewData(readServerRecord<ShipView>(ship.view));
    });
}

bool HShipCommand::hasGoods() const {
    return std::any_of(data_.itemList.begin(), data_.itemList.end(),
                       [](const Good& good) { return good.state.whole() != Bought; });
}

void HShipCommand::onRecvShipViewData(const ShipView& view) {
    data_ = {view.endTime, {}};
    for (const auto& [id, state] : view.normal) data_.itemList.push_back({id, state, false});
    for (const auto& [id, state] : view.special) data_.itemList.push_back({id, state, true});
    _GSN(UPDATE_SHIPVIEW{});
    tell(ShowShipMark{});
}

void HShipCommand::handleMsg(const Reply<Ship_View_Data>& reply) {
    if (reply.hasInfo) onRecvShipViewData(reply.answer);
}

void HShipCommand::handleMsg(const Reply<Ship_Buy_Item>& reply) {
    if (reply.hasInfo)
        for (const auto& [id, count] : shipGoods[reply.asked.id].exchange)
            gSceneMgr->getScene().openViewSeq(GainReward{Data::map({{id, count}})});
    _GPHP<HShipProxy>()->requestShipViewData();
}

HShipProxy::HShipProxy(HShipCommand& command) : HttpProxyBase(command) {
    gQuestions->obey<RequestShipViewData>(command.scope(), [this](const auto&) { requestShipViewData(); });
}

void HShipProxy::requestShipViewData() const { sendMsg(Ship_View_Data{}); }
void HShipProxy::requestLockItem(int id) const { sendMsg(Ship_Item_Lock{id}); }
void HShipProxy::requestUnlockItem(int id) const { sendMsg(Ship_Item_Unlock{id}); }
void HShipProxy::requestBuyItem(int id) const { sendMsg(Ship_Buy_Item{id}); }
