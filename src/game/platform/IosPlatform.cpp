/*
 * Links the game to the iOS side for sign-in, the store and the layout around the notch. The
 * constructor registers handlers for the phone's messages: purchases and prices go to purchases_,
 * a change of orientation to turn. After LoginComplete the product ids are handed over first and
 * their data requested afterwards. Paying puts up the loading sign, which the message about the
 * result takes down again.
 */
#include "game/platform/IosPlatform.h"

#include "base/Json.h"
#include "base/Log.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "game/hud/HudMessages.h"
#include "game/platform/NativeCalls.h"
#include "game/platform/OrderId.h"
#include "game/shop/PaymentTable.h"
#include "ui/dialogs/QVMsgBox.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

namespace {

const Platforms::Entry row{"Platform_IOS",
                           []() -> std::shared_ptr<Platform> { return std::make_shared<IosPlatform>(); }};

constexpr const char* store = "pluginIOSPurchase";

// --- As the device says how it is held, and whether the screen has a notch
constexpr int notchLeft = 3, notchRight = 4;
constexpr int notched = 19;
constexpr float notchWidth = 41;

/// The store's side knows the rows of the table by numbers.
Data numberOf(const std::string& rowKey) { return Data(rowKey).asWhole(); }

}  // namespace

IosPlatform::IosPlatform() {
    // Both messages bring a purchase and take the same path.
    for (const char* bought : {"M_HandlePayResult", "M_HandlePurchase"})
        answerTo(bought, [this](const std::string& json) {
            // The sign goes before the delivery starts, so it doesn't wait for the game server's
            // answer.
            gLoading->showLoading(false);
            purchases_.deliver(readJson(json).data);
        });
    answerTo("M_HandlePayResultFailue", [](const std::string&) { gLoading->showLoading(false); });
    answerTo("M_CosumeOrderToLocal", [this](const std::string&) { purchases_.deliverKept(); });
    answerTo("M_HandleQueryInventory", [this](const std::string& json) {
        const JsonResult answer = readJson(json);
        if (!answer) return log::warn("M_HandleQueryInventory decode error!");
        // Here sku_data is a single product, while GooglePurchases reads a list under that name.
        purchases_.takePrice(answer.data["sku_data"]);
    });
    // This message is itself the product, with no sku_data around it.
    answerTo("M_HandleUpdatePaymentInfoCell",
             [this](const std::string& json) { purchases_.takePrice(readJson(json).data); });
    answerTo("StatusBarOrientationChange",
             [this](const std::string& orientation) { turn(int(Data(orientation).whole())); });
}

void IosPlatform::initSDK(const std::function<void()>& onReady) {
    // The order counts: requestProductData sends no ids of its own and relies on those that
    // initProductData has handed over.
    gEvent->addTaskListener<LoginComplete>(scope(), [this](const auto&) {
        callIos("pluginControler", "initOnLogin");
        initProductData();
        requestProductData();
    });
    onReady();
}

// --- Sign-in

bool IosPlatform::signIn(LoginType type, const Scope& owner, const SignedIn& signedIn) {
    const char* object = type == LOGIN_WITH_GAMECENTER ? "pluginIOS"
                         : type == LOGIN_WITH_FACEBOOK ? "pluginFacebook"
                                                       : nullptr;
    // Types other than Game Center and Facebook are refused without a native call.
    if (!object) return false;
    return callIos(object, "login", Data::map({{"onLoginFinish", accountHandle(owner, signedIn)}}))
        .has_value();
}

void IosPlatform::handleLoginError(const std::string& json) {
    log::info("a sign-in has failed");
    const Data error = readJson(json).data;
    // A Game Center failure gets a box with a fixed text instead of the error's own. The box needs
    // a scene as its parent, so without one nothing is shown.
    if (error["LoginType"].text() != "Game Center")
        showLoginError(error);
    else if (gSceneMgr->hasScene())
        createMsgBox({.text = "Game_center_desc",
                      .parent = &gSceneMgr->getScene(),
                      .zorder = SceneMgr::MAXIMUM_LEVEL});
    // This runs after each of the branches, so the failure is reported even when the player has
    // seen no message.
    reportLoginError();
}

// --- The store

void IosPlatform::initProductData() const {
    // The index is the row's key as a number. The same number goes out as itemId in pay, and a
    // purchase record names its row by it.
    for (const auto& [key, row] : payments)
        if (row.ios_id.empty())
            log::info("此商品未配置SKU ", key);
        else
            callIos(store, "addProductId", Data::map({{"index", numberOf(key)}, {"productId", row.ios_id}}));
}

void IosPlatform::requestProductData() const { callIos(store, "requestProductData"); }

void IosPlatform::pay(const std::string& productId, const std::string&, const std::string& rowKey) {
    gLoading->showLoading(true);
    const Data order =
        Data::map({{"itemId", numberOf(rowKey)}, {"productId", productId}, {"orderID", newOrderId()}});
    // If the call fails, no result message can be expected to take the sign down, so it is done
    // here.
    if (!callIos(store, "purchaseItem", order)) gLoading->showLoading(false);
}

void IosPlatform::consumePurchase(const std::string& identifier) {
    callIos(store, "consumePurchase", Data::map({{"identifier", identifier}}));
}

void IosPlatform::setInitLocalPaymentInfo(int index) {
    callIos(store, "setInitLocalPaymentInfo", Data::map({{"index", index}}));
}

// --- The device

int IosPlatform::figure(const char* method) {
    // No answer becomes an empty value and so 0, which is neither the notched type 19 nor one of
    // the orientations 3 and 4; the layout then stays without an offset.
    return static_cast<int>(callIos("pluginUtils", method).value_or(Data()).whole());
}

Platform::Margins IosPlatform::isOffsetMainUI() const {
    const int orientation = getScreentOrientation();
    if (deviceType() != notched) return {};
    // On type 19, orientation 3 gives a left margin of 41 and a right one of 0, and orientation 4
    // the reverse. In other orientations both are 0.
    return {.left = orientation == notchLeft ? notchWidth : 0,
            .right = orientation == notchRight ? notchWidth : 0};
}

/// The left icons of the main screen make room, and move back when the notch is on the right.
void IosPlatform::turn(int orientation) const {
    // The scene is checked first because getScene is used below. Orientations without a notch at
    // the side leave the icons where they are.
    if (!gSceneMgr->hasScene() || (orientation != notchLeft && orientation != notchRight)) return;
    const SceneId scene = gSceneMgr->getScene().getSceneId();
    if (scene != SceneId::CityScene && scene != SceneId::WorldScene) return;
    const float offset = deviceType() == notched ? notchWidth : 0;
    // A notched device sends 41 for orientation 3 and -41 for 4; others send 0.
    _GSN(UPDATE_MAINUI_LEFT_POS{orientation == notchLeft ? offset : -offset});
}
