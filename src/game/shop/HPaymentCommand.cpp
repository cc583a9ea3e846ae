/*
 * Fetches what is for sale: the proxy obeys RequestPaymentViewData by sending Payment_View_Data,
 * and the command passes the answer on as REFRESH_PAYMENT_VIEW. A reply without info causes no
 * refresh.
 */
#include "game/shop/HPaymentCommand.h"

#include "core/messages/Questions.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/platform/Platform.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/PaymentMessages.h"
#include "net/CommandRows.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const HttpRow<HPaymentCommand, HPaymentProxy> row{25};

}  // namespace

void HPaymentCommand::handleMsg(const Reply<Payment_View_Data>& reply) {
    if (reply.hasInfo) _GSN(REFRESH_PAYMENT_VIEW{reply.answer});
}

HPaymentProxy::HPaymentProxy(HPaymentCommand& command) : HttpProxyBase(command) {
    gQuestions->obey<RequestPaymentViewData>(
        command.scope(), [this](const auto& wanted) { requestPaymentViewData(wanted.isWaitedFor); });
}

void HPaymentProxy::requestPaymentViewData(bool isWaitedFor) const {
    const std::string system = engine().machine().phone.system();
    // Other systems skip the store's inventory. The query is started before the server is asked,
    // and the request doesn't wait for its result.
    if (system == "android" || system == "ios") gPlatform->queryInventoryAsync();
    sendMsg(Payment_View_Data{}, {.isWaitedFor = isWaitedFor});
}
