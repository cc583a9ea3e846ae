/*
 * Keeps the compensation for a taken city. The login step sets the status, one request fetches the
 * list of items, and another takes them, after which the status goes back to None. Screens hear of
 * the list by a notification and of the taking by the bound index.
 */
#include "game/city/HCompensateCommand.h"

#include "core/player/LoginStep.h"
#include "game/city/CityMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HCompensateCommand, HCompensateProxy> row{24};
const LoginStep step{LoginOrder::Compensation, "compensation", [](const Data& info) {
                         // A login record without this field gives None, so nothing is on offer.
                         _GPHC<HCompensateCommand>()->setCompensateStatus(
                             static_cast<int>(info["compensate_reward_fn"].whole(HCompensateCommand::None)));
                     }};

}  // namespace

template <>
Fields<Break_City_Compensate_Item_List::Answer> fieldsOf() {
    return {{"item_list", &Break_City_Compensate_Item_List::Answer::item_list}};
}

void HCompensateCommand::handleMsg(const Reply<Break_City_Compensate_Item_List>& reply) {
    // Without info the old list stays and nobody is notified.
    if (!reply.hasInfo) return;
    // An answer that isn't a container becomes an empty map, so readers of item_list() can go
    // through it without a check.
    itemList_ = reply.answer.item_list.isContainer() ? reply.answer.item_list : Data::map();
    _GSN(SC_BROKEN_CITY_COMPENSATE_DATA{});
}

void HCompensateCommand::handleMsg(const Reply<Get_Break_City_Compensate>&) {
    status_ = None;
    // Counting up gives a new value after each taking, 0, 1, 2, which a plain flag would not.
    bindData_.set("refershIndex", bindData_["refershIndex"].whole() + 1);
}

void HCompensateProxy::requestBreakCityCompensateItemList() const {
    sendMsg(Break_City_Compensate_Item_List{});
}
void HCompensateProxy::requestGetBreakCityCompensate() const { sendMsg(Get_Break_City_Compensate{}); }
