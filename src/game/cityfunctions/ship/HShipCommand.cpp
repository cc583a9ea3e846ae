/*
 * Holds what the merchant ship offers at present and keeps it up to date. An offer comes as the
 * reply to a request or through TakeShipData; both ways lead to onRecvShipViewData, which replaces
 * the list, sets the timer to the end of the offer and then tells the screen and the mark on the
 * building. The timer asks for the next offer, which sets it again. A purchase is followed by a
 * new request as well, while a confirmed lock is written straight into the list.
 */
#include "game/cityfunctions/ship/HShipCommand.h"

#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/tables/ServerRecord.h"
#include "game/city/CityShowMessages.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/cityfunctions/ship/ShipTable.h"
#include "game/general/JobTimer.h"
#include "game/shop/PaymentTable.h"
#include "game/shop/ShopMessages.h"
#include "net/CommandRows.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <algorithm>

namespace {

const HttpRow<HShipCommand, HShipProxy> row{18};

constexpr const char* timer = "SHIP_TIMER";

}  // namespace

template <>
Fields<ShipOffer> fieldsOf() {
    return {
        {"endTime", &ShipOffer::endTime}, {"normal", &ShipOffer::normal}, {"special", &ShipOffer::special}};
}

HShipCommand::HShipCommand() {
    gQuestions->obey<TakeShipData>(scope(), [this](const TakeShipData& ship) {
        onRecvShipViewData(readServerRecord<ShipOffer>(ship.view));
    });
    // Payments are announced for anything the player buys, so only one for a package still on
    // offer leads to a request.
    gEvent->addTaskListener<PAYMENT_SUCCESS>(scope(), [this](const PAYMENT_SUCCESS& payment) {
        if (sells(payment.itemId)) _GPHP<HShipProxy>()->requestShipViewData();
    });
}

bool HShipCommand::hasGoods() const {
    // A good without a state counts as not bought, since an empty optional differs from any value.
    // An empty list gives false.
    return std::any_of(data_.itemList.begin(), data_.itemList.end(),
                       [](const Good& good) { return good.state != Bought; });
}

// An id that the ship doesn't have counts as not locked.
bool HShipCommand::isLocked(int id) const {
    const auto good = std::ranges::find(data_.itemList, id, &Good::id);
    return good != data_.itemList.end() && good->state == Locked;
}

// The reply to a lock may come after a new offer has replaced the list; an id that is gone by then
// is passed over.
void HShipCommand::setState(int id, State state) {
    const auto good = std::ranges::find(data_.itemList, id, &Good::id);
    if (good != data_.itemList.end()) good->state = state;
}

void HShipCommand::refreshScreen() { _GSN(UPDATE_SHIPVIEW{}); }

bool HShipCommand::sells(const std::string& product) const {
    return std::ranges::any_of(data_.itemList, [&](const Good& good) {
        // Apple's store names packages by their rows.
        const std::string row = std::to_string(good.id);
        // For a package in row 12 both "12" and the Android_id of that row match. The test for
        // isSpecial comes first, so ordinary goods are not looked up in the payment table.
        return good.isSpecial && good.state != Bought &&
               (product == row || product == getPaymentConfig()[row].Android_id);
    });
}

void HShipCommand::onRecvShipViewData(const ShipOffer& view) {
    // The old list goes as a whole, so states set here since the last offer give way to those just
    // received. Ordinary goods are added before the special ones.
    data_ = {view.endTime, {}};
    for (const auto& [id, state] : view.normal) data_.itemList.push_back({id, state, false});
    for (const auto& [id, state] : view.special) data_.itemList.push_back({id, state, true});
    startJobTimer({timer, view.endTime}, scope(),
                  [] { _GPHP<HShipProxy>()->requestShipViewData({.mask = false}); });
    refreshScreen();
    // Told last, because the mark is drawn from hasGoods, which has to see the new list.
    tell(ShowShipMark{});
}

void HShipCommand::handleMsg(const Reply<Ship_View_Data>& reply) {
    if (reply.hasInfo) onRecvShipViewData(reply.answer);
}

void HShipCommand::handleMsg(const Reply<Ship_Buy_Item>& reply) {
    // The answer names no goods, so the gains are looked up by the id that was asked for. Each
    // entry opens a view of its own: a good with two entries opens two.
    if (reply.hasInfo)
        for (const auto& [id, count] : shipGoods[reply.asked.id].exchange)
            gSceneMgr->getScene().openViewSeq(GainReward{Data::map({{id, count}})});
    // Asked for even when the reply has no info, so that the list again follows the server.
    _GPHP<HShipProxy>()->requestShipViewData();
}

void HShipProxy::requestShipViewData(RequestOptions options) const { sendMsg(Ship_View_Data{}, options); }
void HShipProxy::requestLockItem(int id) const { sendMsg(Ship_Item_Lock{id}); }
void HShipProxy::requestUnlockItem(int id) const { sendMsg(Ship_Item_Unlock{id}); }
void HShipProxy::requestBuyItem(int id) const { sendMsg(Ship_Buy_Item{id}); }
