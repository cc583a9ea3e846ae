/*
 * Handles sign-in, payment and sharing on Android through calls to named native objects, with the
 * differences between editions held in constant tables instead of subclasses. The constructor
 * registers handlers for what the phone reports; from there purchases go to purchases_ and
 * accounts to the login manager. A sign-in notes the type of the way it used, and logout picks its
 * native call by that type. The store is set up after LoginComplete, when product ids are handed
 * over before billing is started.
 */
#include "game/platform/AndroidPlatform.h"

#include "base/Clock.h"
#include "base/Json.h"
#include "base/Log.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "engine/drawing/Snapshot.h"
#include "game/login/LoginMgr.h"
#include "game/platform/NativeCalls.h"
#include "game/platform/SignIn.h"
#include "ui/prompts/Prompts.h"
#include "ui/prompts/QVLoading.h"

#include <algorithm>

namespace {

constexpr const char* google = "pluginGooglPlay";
constexpr const char* facebook = "pluginFaceBook";
constexpr const char* vk = "pluginVK";

using enum PurchaseStep;

// Because lastIsForAll is set, the order of the sign-ins counts: Facebook stands last and so also
// serves a type without an entry, such as VK.
const AndroidPlatform::Edition googlePlay{
    .signIns = {{LOGIN_WITH_GOOGLE, {google, "signIn"}, {google, "signOut"}},
                {LOGIN_WITH_FACEBOOK, {facebook, "loginFacebook"}, {facebook, "logout"}}},
    .lastIsForAll = true,
    .fastLogin = AndroidPlatform::FastLogin::Silent,
    .takesAccounts = true,
    .sells = true,
    .checksProducts = true,
    .purchases = {.steps = {Consume, Report, CountSuccess, Count, FlyItems, TakeVip, RefreshScreens,
                            TellFeatures, AskForOffers},
                  .tellsAmount = true,
                  .takesPrices = true},
    .shares = facebook,
    .sendsMessages = facebook,
    .invites = facebook,
};

// VK has no sign-out method, so logout makes no native call after a VK sign-in. Without
// lastIsForAll a type that isn't listed is refused by signIn.
const AndroidPlatform::Edition russia{
    .signIns = {{LOGIN_WITH_GOOGLE, {google, "signIn"}, {google, "signOut"}},
                {LOGIN_WITH_FACEBOOK, {facebook, "loginFacebook"}, {facebook, "logout"}},
                {LOGIN_WITH_VK, {vk, "login"}, {}}},
    .signInTakesText = true,
    .fastLogin = AndroidPlatform::FastLogin::Silent,
    .takesAccounts = true,
    .sells = true,
    .purchases = {.products = &russianPayments, .steps = usualPurchaseSteps(), .takesPrices = true},
    .shares = vk,
    .sendsMessages = facebook,
    .invites = vk,
    .invitesWithLink = false,
};

// There are no sign-ins and lastIsForAll stays false, so findSignIn gives null and doesn't reach
// back() on the empty list. As sells is off, the check after the login just logs the rows without
// an id.
const AndroidPlatform::Edition cleanPackage{
    .checksProducts = true, .purchases = {.steps = usualPurchaseSteps()}, .invites = facebook};

const AndroidPlatform::Edition test{
    .fastLogin = AndroidPlatform::FastLogin::AtOnce,
    .hearsOnlyPurchases = true,
    .purchases = {.steps = {Count, FlyItems, TakeVip, Consume, RefreshScreens, TellFeatures}},
};

/// As the store words it.
std::string testPurchase(const std::string& productId) {
    // This is the shape that GooglePurchases::deliver reads, with the product under
    // data.productId. The time in orderId makes two purchases of one product differ as texts, and
    // the whole text is their key in the inbox.
    return writeJson(Data::map(
        {{"data", Data::map({{"productId", productId}, {"orderId", text::of(engine().clock().now())}})}}));
}

// As the edition is a template argument, each instance is a function without parameters that fits
// a table entry.
template <const AndroidPlatform::Edition& edition>
std::shared_ptr<Platform> make() {
    return std::make_shared<AndroidPlatform>(edition);
}
const Platforms::Entry rows[] = {
    {"Platform_ZintGooglePlay", make<googlePlay>}, {"Platform_Russia", make<russia>},
    {"Platform_CleanPackage", make<cleanPackage>}, {"Platform_Test", make<test>},
    {"Platform_GooglePlay", make<googlePlay>},  // also of all shops that have no row
};

}  // namespace

// The edition is kept by reference, here and in purchases_, so it must outlive the platform. The
// constants above last as long as the program.
AndroidPlatform::AndroidPlatform(const Edition& edition) : edition_(edition), purchases_(edition.purchases) {
    answerTo("M_HandlePurchase", [this](const std::string& json) { purchases_.deliver(json); });
    // The purchase handler has to stand above this return: it is the one that an edition with
    // hearsOnlyPurchases still needs.
    if (edition_.hearsOnlyPurchases) return;
    answerTo("M_HandleLogin", [this](const std::string& json) { takeAccount(json); });
    answerTo("M_UnHandledPurchase", [this](const std::string& json) { purchases_.deliverUnhandled(json); });
    answerTo("M_HandleQueryInventory", [this](const std::string& json) { purchases_.takePrices(json); });
    // The names are literals that live as long as the program, so the lambda can keep the bare
    // pointer.
    for (const char* news :
         {"M_HandlePurchaseFailed", "M_HandleQueryInventoryFailed", "M_HandleConsumeFinish"})
        answerTo(news, [news](const std::string&) { log::info(news); });
}

void AndroidPlatform::initSDK(const std::function<void()>& onReady) {
    // Payment setup waits for the login, but onReady doesn't: it is called at once.
    if (edition_.sells || edition_.checksProducts)
        gEvent->addTaskListener<LoginComplete>(scope(), [this](const auto&) { InitGooglePaymentService(); });
    onReady();
}

// --- Sign-in

const AndroidPlatform::SignIn* AndroidPlatform::findSignIn(LoginType type) const {
    const auto found = std::find_if(edition_.signIns.begin(), edition_.signIns.end(),
                                    [type](const SignIn& signIn) { return signIn.type == type; });
    if (found != edition_.signIns.end()) return &*found;
    // An exact match has gone first. The fallback needs a list with at least one entry, since
    // back() of an empty vector is undefined.
    return edition_.lastIsForAll ? &edition_.signIns.back() : nullptr;
}

bool AndroidPlatform::signIn(LoginType type, const Scope& owner, const SignedIn& signedIn) {
    const SignIn* way = findSignIn(type);
    if (!way) return false;
    // The type of the way found is kept, not the one asked for: on googlePlay a request for VK is
    // stored as Facebook, the service that is really called.
    curLoginType_ = way->type;
    std::vector<Data> arguments{accountHandle(owner, signedIn)};
    if (edition_.signInTakesText) arguments.push_back("");
    // True means that the native call gave a value, not that the player is signed in; the account
    // comes later through the handle.
    return callAndroid(way->in.object, way->in.method, arguments).has_value();
}

void AndroidPlatform::fastLogin(std::function<void()> onDone) {
    if (edition_.fastLogin == FastLogin::Nothing) return;
    // Google's account is not that of a player who has come in another way since.
    const bool isGoogles = lastLoginType().value_or(LOGIN_WITH_GOOGLE) == LOGIN_WITH_GOOGLE;
    // A missing last login counts as Google's, so a new player gets the silent try. After a
    // Facebook login, onDone runs at once and Google isn't asked.
    if (edition_.fastLogin == FastLogin::AtOnce || !isGoogles) return onDone();
    const int handle = engine().machine().phone.handle(scope(), [onDone](const std::string&) { onDone(); });
    // When the call fails, no answer can be expected through the handle, so onDone is called here
    // to let the login go on.
    if (!callAndroid(google, "silentSignIn", {handle})) onDone();
}

/// What Google brings silently. It may be slow and come when the player has long gone in another way.
void AndroidPlatform::takeAccount(const std::string& json) {
    if (!edition_.takesAccounts) return log::info("the phone has brought an account");
    const auto account = readAccount(json);
    if (!account) return reportLoginError();
    // This is set at once, even if the registration below has to wait, so that logout already
    // finds Google's sign-out.
    curLoginType_ = LOGIN_WITH_GOOGLE;
    // The account is copied into the task, which may outlast this method. Its id serves as both
    // uid and password.
    whenLoginIsFree([account = *account] {
        setLastLoginType(LOGIN_WITH_GOOGLE);
        gLoginMgr->registerAccount({.uid = account.id,
                                    .name = account.displayName,
                                    .password = account.id,
                                    .token = account.userToken});
    });
}

void AndroidPlatform::handleLoginError(const std::string& json) {
    if (!edition_.hearsOnlyPurchases) Platform::handleLoginError(json);
}

/// Before any sign-in it is the last service that is left.
void AndroidPlatform::logout() {
    forgetWaitingLogin();
    // With no sign-in so far, googlePlay signs out of Facebook, its last entry, while russia finds
    // no way and calls nothing.
    const SignIn* way = curLoginType_           ? findSignIn(*curLoginType_)
                        : edition_.lastIsForAll ? &edition_.signIns.back()
                                                : nullptr;
    if (way && way->out.object) callAndroid(way->out.object, way->out.method);
}

// --- The store

void AndroidPlatform::InitGooglePaymentService() {
    if (!edition_.sells && !edition_.checksProducts) return;
    // What happens to a row depends on two flags: googlePlay sends the ids and logs the rows
    // without one, russia just sends, and cleanPackage just logs.
    for (const auto& [key, row] : *edition_.purchases.products) {
        const bool isInStore = !row.Android_id.empty();
        if (isInStore && edition_.sells) callAndroid(google, "addQueryListItem", {row.Android_id});
        if (!isInStore && edition_.checksProducts) log::info("此商品未配置SKU ", key);
    }
    if (edition_.sells) callAndroid(google, "initGooglePayment");
}

void AndroidPlatform::pay(const std::string& productId, const std::string& amountText, const std::string&) {
    // The test store is asked about before sells, because the test edition doesn't sell. Its
    // purchase is raised as a phone message and so takes the same handler as a real one.
    if (gEdition->hasTestStore)
        return engine().machine().phone.raise("M_HandlePurchase", testPurchase(productId));
    if (!edition_.sells) return showMsg("pay_noStore");
    callAndroid(google, "launchPurchaseFlow", {productId, amountText});
}

void AndroidPlatform::queryInventoryAsync() {
    if (edition_.sells) callAndroid(google, "queryInventoryAsync");
}

void AndroidPlatform::consumePurchase(const std::string&) {
    if (edition_.sells) callAndroid(google, "consumePurchase");
}

// --- Friends

void AndroidPlatform::share(int callback, Data options) {
    if (!edition_.shares) return;
    // The object and the callback are captured by value, since with a picture this runs after
    // share has returned.
    const auto send = [object = edition_.shares, callback](const Data& what) {
        callAndroid(object, "share", {callback, writeJson(what)});
    };
    constexpr int withPicture = 1, withoutPicture = 2;
    if (options["shareType"].whole() != withPicture) return send(options);

    gLoading->showLoading(true);
    const std::string file = engine().writableFolder() + "/ScreenShot.png";
    // The callback changes its own clone of the options. If the picture can't be saved, shareType
    // goes from 1 to 2 and the share is still sent, without a filePath.
    saveScreen(scope(), file, [options = options.clone(), file, send](bool saved) mutable {
        gLoading->showLoading(false);
        if (saved)
            options.set("filePath", file);
        else
            options.set("shareType", withoutPicture);
        send(options);
    });
}

void AndroidPlatform::sendMessageToFriend(int callback, const std::string& text) {
    if (edition_.sendsMessages) callAndroid(edition_.sendsMessages, "sendMessageToFriend", {callback, text});
}

void AndroidPlatform::invateFriend(int callback, Data options) {
    if (!edition_.invites) return;
    // Of the editions above that can invite, russia sends a title and the others a link.
    if (edition_.invitesWithLink)
        options.set("appLinkUrl", gEdition->appLinkUrl);
    else
        options.set("title", _T("invite_friend").text);
    callAndroid(edition_.invites, "invateFriend", {callback, writeJson(options)});
}
