#include "game/platform/PlayedServices.h"

#include "base/Json.h"
#include "base/Text.h"
#include "engine/device/Phone.h"
#include "game/platform/OrderId.h"
#include "game/platform/SignIn.h"
#include "game/shop/PaymentTable.h"

namespace {

/// Partners have words of their own for id and token.
std::string accountOf(const Phone& phone, const std::string& service) {
    const std::string id = text::of(service, "-", phone.deviceId().substr(0, 8)), name = newLordName();
    return writeJson(Data::map(
        {{"id", id}, {"uid", id}, {"displayName", name}, {"name", name}, {"userToken", id}, {"token", id}}));
}

std::string receiptOf(const std::string& product) {
    return writeJson(Data::map({{"data", Data::map({{"productId", product}, {"orderId", newOrderId()}})}}));
}

}  // namespace

bool playService(Phone& phone, const PhoneCall& call) {
    const Data asked = call.arguments.empty() ? Data() : call.arguments[0];
    if (call.method == "signIn" || call.method == "loginFacebook" || call.method == "login") {
        const std::string account = accountOf(phone, call.object);
        if (call.object == "pluginTirrel" || call.object == "pluginPasko")
            phone.raise("M_HandleLogin", account);
        else
            phone.callBack(int((asked.isMap() ? asked["onLoginFinish"] : asked).whole()), account);
    } else if (call.method == "launchPurchaseFlow") {
        phone.raise("M_HandlePurchase", receiptOf(asked.text()));
    } else if (call.method == "purchaseItem" && asked.isMap()) {
        phone.raise("M_HandlePayResult", writeJson(Data::map({{"receipt", "paid"},
                                                              {"itemId", asked["itemId"]},
                                                              {"identifier", asked["orderID"]}})));
    } else if (call.method == "purchaseItem") {
        const std::string row = readJson(asked.text()).data["productId"].text();
        phone.raise("M_HandlePurchase", receiptOf(partnerPayments[row].Android_id));
    } else {
        return false;
    }
    return true;
}
