/*
 * Connects the game with the SDK of a partner, in both directions. Calls go out through the
 * partner's class in the app; answers come back by name to the callbacks that the constructor sets
 * up. An account goes through `takeAccount` to `replaceLogin`, which starts the login once the
 * login scene is free. A purchase leaves in `pay`, and its result returns through `purchases_`.
 * The partner's row decides whether the login uses a token or registers the account, and in which
 * unit prices are sent.
 */
#include "game/platform/PartnerPlatform.h"

#include "base/Clock.h"
#include "base/Json.h"
#include "base/Log.h"
#include "core/Edition.h"
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/login/Login.h"
#include "game/login/LoginMessages.h"
#include "game/login/LoginMgr.h"
#include "game/lord/LordMessages.h"
#include "game/platform/HSDKCommand.h"
#include "game/platform/NativeCalls.h"
#include "game/platform/OrderId.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVEnquireTipsView.h"
#include "ui/prompts/Prompts.h"

#include <cmath>
#include <map>

namespace {

// `PartnerPlatform` keeps a reference to its row, so the rows have to live as long as the program.
const PartnerPlatform::Partner tirrel{.object = "pluginTirrel",
                                      .paymentPath = "/pay/tirrel_payment_callback.php"};
const PartnerPlatform::Partner pasko{.object = "pluginPasko",
                                     .paymentPath = "/pay/pasko_payment_callback.php",
                                     .pricesInHundredths = true,
                                     .asksGameServer = true};

// With the partner as a template argument, each `make` is a plain function without captures, which
// is what the entries of the registry are.
template <const PartnerPlatform::Partner& partner>
std::shared_ptr<Platform> make() {
    return std::make_shared<PartnerPlatform>(partner);
}
const Platforms::Entry rows[] = {{"Platform_ZINTTirrel", make<tirrel>}, {"Platform_ZINTPasko", make<pasko>}};

const GooglePurchases::Edition purchases{.products = &partnerPayments, .steps = usualPurchaseSteps()};

constexpr double secondsBetweenLogins = 5;

// The numbers that go out as "dataType". A kind that isn't listed here is not reported.
const std::map<std::string, int> reportKinds{
    {"SelectServer", 1}, {"CreateRole", 2}, {"EnterGame", 3}, {"LevelUp", 4}, {"ExitGame", 5}};

/// What the SDK is told of the player; the parameters come first.
Data roleReport(const Data& params) {
    const int kingdom = ask(OwnKingdom{}).value_or(0);
    // "serverID" from the parameters wins over the player's own kingdom, which is 0 while nobody
    // can answer for it. "serverName" is the same value as a text.
    const Data server = params["serverID"] ? params["serverID"] : Data(kingdom);
    // When the basic info has no registration time, the report carries the server's present time
    // instead.
    const Data created = gLogin->getLowLevelBasicInfo()["reg_time"];
    const std::string level = params["roleLevel"].text(text::of(ask(LordLevel{}).value_or(0)));
    return Data::map({{"roleId", ask(OwnUid{}).value_or("")},
                      {"roleName", ask(LordName{}).value_or("")},
                      {"roleLevel", level},
                      {"serverID", server},
                      {"serverName", server.text()},
                      {"vip", gUser->getUserInfo()["vip_lv"].text("0")},
                      {"money", std::llround(gUser->getItem("G"))},
                      {"power", gUser->getModuleData("lordInfo")["sword"].text("0")},
                      {"roleCTime", created ? created : Data(getServerTime())}});
}

/// Partners call the id of an account its "uid".
SdkAccount accountOf(const Data& told) {
    return {.id = told["uid"].text(), .displayName = told["name"].text(), .userToken = told["token"].text()};
}

/// An offer without a name goes by its diamonds, as those of the usual shop do.
std::string nameOf(const PaymentRow& row) {
    // Three things count as having no name: the type "payment", an empty name, and the word "nil"
    // as text.
    const bool isNamed = row.type != "payment" && !row.name.empty() && row.name != "nil";
    return isNamed ? _T(row.name).text : _T("recharge_tips4", row.diamond).text;
}

}  // namespace

PartnerPlatform::PartnerPlatform(const Partner& partner) : partner_(partner), purchases_(purchases) {
    answerTo("M_HandleLogin", [this](const std::string& json) { takeAccount(readJson(json).data); });
    answerTo("M_HandlePurchase", [this](const std::string& json) { purchases_.deliver(json); });
    answerTo("M_UnHandledPurchase", [this](const std::string& json) { purchases_.deliverUnhandled(json); });
    answerTo("M_HandleQueryInventory", [this](const std::string& json) { purchases_.takePrices(json); });
    answerTo("onExitGameBySDK", [this](const std::string& code) { takeExitAnswer(code); });
    // These failures are just logged. The captured pointer stays valid because it points to a
    // literal.
    for (const char* failure : {"M_HandlePurchaseFailed", "M_HandleQueryInventoryFailed"})
        answerTo(failure, [failure](const std::string&) { log::info(failure); });
    // A failed login clears the time of the last one. Otherwise a second try within five seconds
    // would be dropped as a repetition.
    gEvent->addTaskListener<M_HandleLoginError>(scope(), [this](const auto&) { lastLoginTime_.reset(); });
}

// --- Sign-in

/// The caller only hears of the account. The login itself begins when the SDK calls `M_HandleLogin`.
bool PartnerPlatform::signIn(LoginType type, const Scope& owner, const SignedIn& signedIn) {
    // A partner that asks the game server takes no other type of login. False makes
    // `Platform::login` report the login error. The other partner accepts any type.
    if (partner_.asksGameServer && type != LOGIN_WITH_Pasko) return false;
    // The SDK may answer after the caller has gone, so the caller is watched and `signedIn` runs
    // only while it still exists.
    const auto tellCaller = [caller = owner.watch(), signedIn](const Data& account) {
        if (caller && signedIn) signedIn(accountOf(account));
    };
    const int handle = engine().machine().phone.handle(owner, [this, tellCaller](const std::string& text) {
        // Here the SDK's text goes to the game server first, and the caller hears what comes back
        // from there.
        if (partner_.asksGameServer) return _GPHP<HSDKProxy>()->requestSDKLoginPasko(text, tellCaller);
        if (const Data account = readJson(text).data; checkAccount(account)) tellCaller(account);
    });
    // True says that the call has reached the app, not that the player is signed in; that comes
    // later through the handle. On another system than Android the call gives nothing, so this is
    // false.
    return callAndroid(partner_.object, "login", {handle}).has_value();
}

// Reports the login error itself, so callers only have to stop.
bool PartnerPlatform::checkAccount(const Data& account) {
    if (!account["uid"].text().empty()) return true;
    log::warn("the partner has given an account without an id");
    reportLoginError();
    return false;
}

/// The partner decides who plays: an account may come at any time.
void PartnerPlatform::takeAccount(const Data& account) {
    if (!checkAccount(account)) return;
    if (partner_.asksGameServer) return logInWithToken(account);
    // The texts are copied into the function, because it may wait for the login scene long after
    // `account` is gone. The uid serves as name and password too.
    replaceLogin([uid = account["uid"].text(), token = account["token"].text()] {
        gLoginMgr->registerAccount({.uid = uid, .name = uid, .password = uid, .token = token});
    });
}

/// The SDK may bring the same account twice in a row.
void PartnerPlatform::logInWithToken(const Data& account) {
    const double now = engine().clock().steady();
    // With a login at 100, an account at 103 is dropped and one at 105 is taken. A dropped account
    // doesn't move the time, so repetitions can't keep the player out. The steady clock isn't
    // affected when the phone's time is changed.
    if (lastLoginTime_ && now - *lastLoginTime_ < secondsBetweenLogins) return;
    lastLoginTime_ = now;
    const Data uid = account["uid"];
    const Data fields = Data::map({{"pf_access_token", account["token"]},
                                   {"uid", uid},
                                   {"pw", uid},
                                   {"name", account["name"] ? account["name"] : uid},
                                   {"reg", 1},
                                   {"channel", gEdition->GAME_CHANNEL}});
    // `fields` is captured by value, as the login may start later than this call.
    replaceLogin([fields] { gLogin->loginParms(fields); });
}

void PartnerPlatform::setUidPasko(const std::string& uid) {
    callAndroid(partner_.object, "setUidPasko", {uid});
}

// --- Purchases

std::string PartnerPlatform::priceOf(const PaymentRow& row) const {
    if (!row.pricecopy) return "100";
    // Rounded, not cut: 19.99 times 100 lands just below 1999 in binary fractions, and cutting
    // would give 1998.
    return partner_.pricesInHundredths ? text::of(std::llround(*row.pricecopy * 100))
                                       : text::of(*row.pricecopy);
}

// The row key alone decides what is bought. Product id and amount are ignored, and name and price
// come from the row. An unknown key ends in a message before anything reaches the SDK.
void PartnerPlatform::pay(const std::string&, const std::string&, const std::string& rowKey) {
    const PaymentRow* row = partnerPayments.find(rowKey);
    if (!row) return showMsg(Finished{"没有该商品 "});
    // The order id is made once and sent twice, as "orderID" for the partner and inside "extData"
    // with our own fields. Two calls of `newOrderId` could differ.
    const std::string uid = ask(OwnUid{}).value_or(""), order = newOrderId();
    const Data ours = Data::map(
        {{"uid", uid}, {"orderId", order}, {"channel", gEdition->GAME_CHANNEL}, {"paymentId", rowKey}});
    const Data purchase = Data::map({{"productId", rowKey},
                                     {"productName", nameOf(*row)},
                                     {"money", priceOf(*row)},
                                     {"roleId", uid},
                                     {"roleName", ask(LordName{}).value_or("")},
                                     {"orderID", order},
                                     {"notify_url", gEdition->paymentServer + partner_.paymentPath},
                                     {"extData", ours}});
    // The gate tells of the payment, so it has to stay open behind the partner's page.
    if (callAndroid(partner_.object, "purchaseItem", {writeJson(purchase)}))
        gProxyManager->setPurchasePending(true);
}

// --- Reports, friends and the way out

void PartnerPlatform::commitInfoToSDK(const std::string& kind, const Data& params) {
    const auto found = reportKinds.find(kind);
    if (found == reportKinds.end()) return;
    Data report = roleReport(params);
    // "LevelUp", for example, goes out as 4.
    report.set("dataType", found->second);
    callAndroid(partner_.object, "commitInfoToSDK", {writeJson(report)});
}

void PartnerPlatform::invateFriend(int callback, Data options) {
    // Replaces a link that the caller may have set. The invitation goes to the Facebook class, not
    // to the partner's.
    options.set("appLinkUrl", gEdition->appLinkUrl);
    callAndroid("pluginFaceBook", "invateFriend", {callback, writeJson(options)});
}

bool PartnerPlatform::exitGameBySDK() {
    // Reported before the SDK is asked to leave, since the game may quit on its answer.
    commitInfoToSDK("ExitGame", {});
    callAndroid(partner_.object, "exitGame");
    // Tells the caller that the game need not ask the player. The SDK's decision arrives later in
    // `takeExitAnswer`.
    return true;
}

void PartnerPlatform::takeExitAnswer(const std::string& code) {
    const auto quit = [] { engine().machine().phone.quit(); };
    if (code == "1") return quit();
    // "2" makes the game ask the player itself; codes other than "1" and "2" do nothing.
    // `exitQuestion_` is weak: it blocks a second question while the first exists and lets a new
    // one open afterwards.
    if (code != "2" || exitQuestion_) return;
    exitQuestion_ = createEnquiry(scope(), {.text = "signOut_tips"}, [quit](bool yes) {
        if (yes) quit();
    });
}
