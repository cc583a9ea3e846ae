// Reports milestones of the player to the tracking services that the edition carries. Editions without any
// report nothing.

#include "base/Json.h"
#include "base/Log.h"
#include "base/Redact.h"
#include "base/Text.h"
#include "core/Channel.h"
#include "core/SystemSetting.h"
#include "core/messages/Questions.h"
#include "core/player/SessionStart.h"
#include "engine/Engine.h"
#include "engine/device/Phone.h"
#include "game/platform/NativeCalls.h"
#include "game/platform/Platform.h"
#include "game/platform/PlatformMessages.h"
#include "game/shop/PaymentTable.h"
#include "net/http/GameNetwork.h"

#include <algorithm>
#include <initializer_list>

namespace {

// Rows below are matched against these by `isChannel`.
constexpr const char* googlePlay = "ZintGooglePlay";
constexpr const char* russia = "Russia";
constexpr const char* ios = "IOS";

// --- The services. On another system than theirs the calls reach nobody.

struct Service {
    // The class of the app, and the method that takes an event there as three texts.
    const char* object;
    const char* method;
};
constexpr Service google{"pluginGoogleAnalytics", "googleAnalyticsEvent"};
constexpr Service facebook{"pluginFaceBook", "facebookEvent"};
constexpr Service adjust{"pluginAdjust", "adjustEvent"};

// Each service gets the same three texts: type, name and the parameters as JSON. Without
// parameters an empty map is written, so the number of arguments, and with it the derived
// signature, stays the same.
void send(std::initializer_list<Service> services, const char* type, const std::string& name,
          const Data& params = Data::map()) {
    for (const Service& service : services)
        callAndroid(service.object, service.method, {type, name, writeJson(params)});
}

// For methods that take another number of texts than an event does. The signature follows from
// what is passed, so numbers have to be turned into texts first: a bare level would look for a
// method that takes an int.
void tellFacebook(const char* method, std::vector<Data> texts) {
    callAndroid(facebook.object, method, std::move(texts));
}

// The overload below wraps a bare event name into the map that "onEvent" gets, under "eventName".
void tellIos(const char* method, const Data& arguments) { callIos("pluginFacebook", method, arguments); }
void tellIos(const std::string& event) { tellIos("onEvent", Data::map({{"eventName", event}})); }

// --- What is reported

std::string useOf(const ItemUsed& use) { return text::of("UseItem:", use.item_id, ",Num:", use.count); }

// The level itself counts: 14 stays silent, 15 is reported. The Russian channel doesn't use this
// limit and reports each level it hears of.
constexpr int reportedFromLevel = 15;

/// What the store asks for a product, in the player's currency.
struct StorePrice {
    double micros = 0;
    std::string currency;
};
// The first row whose `Android_id` equals the product wins. An empty or unknown product gives 0
// and no currency, and the purchase is still reported with these. The check for an empty product
// keeps it from matching a row that has no id.
StorePrice priceOf(const std::string& product) {
    const bool isRussia = isChannel(ChannelType::PLATFORM_Russia);
    for (const auto& [key, row] : isRussia ? russianPayments : getPaymentConfig())
        if (!product.empty() && row.Android_id == product) return {row.PriceAmountMicros, row.currency_type};
    return {};
}

// Two prices go out side by side: "price" and "currency" as the purchase itself gave them,
// "PriceAmountMicros" and "currency_type" as the payment table has them.
void reportPurchase(const PurchaseResult& bought, std::initializer_list<Service> services) {
    const auto price = priceOf(bought.product);
    send(services, "ET_Recharge", "IAP_" + bought.product,
         Data::map({{"price", bought.price},
                    {"itemName", bought.product},
                    {"currency", bought.currency},
                    {"PriceAmountMicros", price.micros},
                    {"currency_type", price.currency}}));
}

/// Only the first two logins of a device are told apart.
void reportLogin() {
    send({google, facebook}, "ET_Other", "Login_Success");
    send({adjust}, "ET_Other", "Login_uniq");
    send({adjust}, "ET_Other", "Login_all");
    // From a stored 0 the first login reports LoginIndex1 and the second LoginIndex2. The third
    // makes 3 and returns before the save. The saved 2 is enough to keep later logins out, because
    // the next one counts up to 3 again.
    const int login = gSystemSetting->get(setting::loginIndex) + 1;
    gSystemSetting->set(setting::loginIndex, login);
    if (login > 2) return;
    send({google, facebook}, "ET_Other", text::of("LoginIndex", login));
    gSystemSetting->saveSetting();
}

// --- Who reports what

template <class Operation>
struct Report {
    // Compared when an operation arrives. A channel without a row in a table reports nothing for
    // that operation.
    const char* channel;
    // A plain function pointer, so the lambdas in the tables can't capture anything.
    void (*send)(const Operation& operation);
};

const Report<StartUpApp> startUp[] = {
    {russia,
     [](const auto&) {
         send({google, facebook}, "ET_Other", "Start_Up");
     }},
};
const Report<ClickLoginButton> clickLogin[] = {
    {russia, [](const auto&) { reportLogin(); }},
};
const Report<SetAccount> account[] = {
    {googlePlay, [](const SetAccount& lord) { tellFacebook("logFacebookEvent", {text::of(lord.level)}); }},
    {russia,
     [](const SetAccount& lord) {
         tellFacebook("logFacebookEvent", {text::of(lord.level)});
         reportLogin();
     }},
};
const Report<SetLevel> level[] = {
    {googlePlay,
     [](const SetLevel& lord) {
         if (lord.lv >= reportedFromLevel) tellFacebook("logFacebookEvent", {text::of(lord.lv)});
     }},
    {ios,
     [](const SetLevel& lord) {
         if (lord.lv >= reportedFromLevel) tellIos(text::of(lord.lv));
     }},
    {russia,
     [](const SetLevel& lord) {
         // The level is in the name and in the parameters: level 7 gives "LVL7" with "level" as
         // the text "7".
         send({google, facebook, adjust}, "ET_Level", text::of("LVL", lord.lv),
              Data::map({{"level", text::of(lord.lv)}}));
     }},
};
constexpr const char* finishedTask = "3";  // as the service counts kinds of events
const Report<TaskRewarded> task[] = {
    {googlePlay,
     [](const TaskRewarded& done) {
         tellFacebook("logFacebookEvent", {done.id, finishedTask});
     }},
    {russia,
     [](const TaskRewarded& done) {
         tellFacebook("logFacebookEvent", {done.id, finishedTask});
     }},
};
// Item 200 used with count 3 is reported as "UseItem:200,Num:3" on all three channels; only the
// way to the service differs.
const Report<ItemUsed> item[] = {
    {googlePlay, [](const ItemUsed& use) { tellFacebook("onEvent", {useOf(use)}); }},
    {ios, [](const ItemUsed& use) { tellIos(useOf(use)); }},
    {russia, [](const ItemUsed& use) { tellFacebook("onEvent", {useOf(use)}); }},
};
// The Google Play channel reports to Facebook alone, the Russian one to all three services. On iOS
// the report carries what the purchase says and nothing from the payment table.
const Report<PurchaseResult> purchase[] = {
    {googlePlay, [](const PurchaseResult& bought) { reportPurchase(bought, {facebook}); }},
    {ios,
     [](const PurchaseResult& bought) {
         tellIos("onPurchaseResult",
                 Data::map(
                     {{"itemId", bought.product}, {"number", bought.price}, {"currency", bought.currency}}));
     }},
    {russia,
     [](const PurchaseResult& bought) {
         reportPurchase(bought, {google, facebook, adjust});
     }},
};
const Report<PurchaseSuccessCount> purchaseCount[] = {
    {russia,
     [](const PurchaseSuccessCount& bought) {
         send({google, facebook}, "ET_RechargeCount", "IAP_" + bought.product + "_Count",
              Data::map({{"itemName", ""}, {"price", bought.price}, {"currency", bought.currency}}));
     }},
};
const Report<DownloadResEvent> download[] = {
    {russia,
     [](const DownloadResEvent& step) {
         send({google, facebook}, "ET_LoadRes", text::of("EN_LoadRes", step.phase, step.kind));
     }},
};
const Report<SetGuideEvent> guide[] = {
    {googlePlay,
     [](const SetGuideEvent& step) {
         // A step without a name is logged and not sent.
         if (step.name.empty()) return log::info("error FaceBook:setGuideEvent ", step.name);
         tellFacebook("onEvent", {step.name});
     }},
    {ios, [](const SetGuideEvent& step) { tellIos(step.name); }},
};
// An empty list of texts gives the signature "()V", so the method on the Android side takes no
// arguments.
const Report<SetGuideFinshEvent> guideEnd[] = {
    {googlePlay, [](const auto&) { tellFacebook("onEventFinshGuide", {}); }},
    {ios, [](const auto&) { tellIos("GuideFinish"); }},
};

const Report<FinishAllGuideStep> allSteps[] = {
    {russia,
     [](const auto&) {
         send({google, facebook}, "ET_Other", "Finsh_All_Guide");
     }},
};
const Report<TrackEvent> other[] = {
    {googlePlay, [](const TrackEvent& event) { tellFacebook("onEvent", {event.name}); }},
    {russia, [](const TrackEvent& event) { tellFacebook("onEvent", {event.name}); }},
};

// Subscribes one table to its operation for as long as the session lasts. The table is captured by
// reference, which holds because the tables are constants of the file and outlive each session; a
// local array would dangle. The length is deduced from the array, so a new row needs no other
// change.
template <class Operation, std::size_t count>
void obey(const Scope& session, const Report<Operation> (&reports)[count]) {
    gQuestions->obey<Operation>(session, [&reports](const Operation& operation) {
        // The channel is asked for at each operation, not once at the subscription. The loop
        // doesn't stop at a match: two rows for one channel would both report.
        for (const auto& [channel, report] : reports)
            if (isChannel(channel)) report(operation);
    });
}

/// The phone's own code has crashed earlier: the report goes to the game server.
void takeCrashReports(const Scope& session) {
    constexpr std::size_t longest = 8000;
    constexpr int crash = 20;
    if (engine().machine().phone.system() != "android") return;
    engine().machine().phone.listen(
        session, "ANDROID_CRASH",
        [](const std::string& text) {
            // Redaction sees the whole text before it is cut, so the cut can't hide the end of a
            // pattern from it. `substr` leaves a text shorter than the limit as it is.
            gNetwork->sendErrorMsgToServer(redacted(text).substr(0, longest), crash);
        },
        1);
    // Asked for after the listener is in place, so that a report that comes back at once finds
    // somebody to take it.
    callAndroid("AppActivity", "checkCrashReport");
}

// A new operation needs a table above and a line here; a table without its line is never read. The
// session's scope is handed to each subscription and ends it.
const SessionStart tracking("tracking", {[](const Scope& session) {
                                obey<StartUpApp>(session, startUp);
                                obey<ClickLoginButton>(session, clickLogin);
                                obey<SetAccount>(session, account);
                                obey<SetLevel>(session, level);
                                obey<TaskRewarded>(session, task);
                                obey<ItemUsed>(session, item);
                                obey<PurchaseResult>(session, purchase);
                                obey<PurchaseSuccessCount>(session, purchaseCount);
                                obey<DownloadResEvent>(session, download);
                                obey<SetGuideEvent>(session, guide);
                                obey<SetGuideFinshEvent>(session, guideEnd);
                                obey<FinishAllGuideStep>(session, allSteps);
                                obey<TrackEvent>(session, other);
                                takeCrashReports(session);
                            }});

}  // namespace
