// The bridges to the phone's services, on phones that the tests hold in their hands.

#include "game/platform/Platform.h"

#include "base/Files.h"
#include "base/Json.h"
#include "base/Log.h"
#include "core/Edition.h"
#include "core/MyApp.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/TestGame.h"
#include "game/login/LoginMessages.h"
#include "game/login/LoginMgr.h"
#include "game/platform/PlatformMessages.h"
#include "game/platform/PushNotificationInterface.h"
#include "game/platform/SignIn.h"
#include "game/shop/PaymentTable.h"
#include "ui/prompts/QVLoading.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

using Calls = std::vector<std::string>;

const TestDevice googlePlay{.edition = "ZintGooglePlay", .system = "android"};
constexpr const char* logIn = "IndexAction.index";
// The server gets the id as uid, the displayName as name and the userToken as pf_access_token.
constexpr const char* ana = R"({"id": "g77", "displayName": "Ana", "userToken": "signed"})";

/// What the phone was asked since the last look, as "class.method(signature) arguments", with "S" for a text.
/// Handles differ from run to run and are left out.
Calls callsTo(TestGame& game, const std::string& object = "") {
    Calls calls;
    // The list is emptied as a whole. Calls to other objects are dropped too, and a second look
    // cannot find them.
    for (const PhoneCall& call : std::exchange(game.phone.calls, {})) {
        if (!call.object.starts_with(object)) continue;
        std::string line = call.object + "." + call.method + call.signature;
        // A signature such as (ILjava/lang/String;)V becomes (IS)V. The loop ends because "S" does
        // not contain the long name again.
        for (const std::string type = "Ljava/lang/String;"; line.find(type) != std::string::npos;)
            line.replace(line.find(type), type.size(), "S");
        // Numbers are skipped because the handles are numbers. An empty text still adds its blank,
        // which is why some expected lines end with one, such as "pluginGooglPlay.signIn(IS)V ".
        for (const Data& argument : call.arguments)
            if (!argument.isNumber())
                line += " " + (argument.isText() ? argument.text() : writeJson(argument));
        calls.push_back(line);
    }
    return calls;
}

/// By which the phone answers the latest call of this method.
int handleOf(TestGame& game, const std::string& method) {
    // Searches from the end, since a method may have been called in an earlier run of the game.
    // callsTo empties the same list, so the handle must be fetched before it.
    for (auto call = game.phone.calls.rbegin(); call != game.phone.calls.rend(); ++call)
        if (call->method == method) return int(call->arguments.at(0).whole());
    throw std::runtime_error("nobody has called " + method);
}

bool isIn(SceneId scene) {
    // During the boot there may be no manager or no scene yet, which counts as being in no scene
    // at all.
    return gSceneMgr && gSceneMgr->hasScene() && gSceneMgr->getScene().getSceneId() == scene;
}

bool isMasked() {
    // The mask is a visible child of the engine's scene at the level for loading. A hidden one
    // does not count.
    return std::ranges::any_of(engine().scene()->children(), [](const auto& node) {
        return node->isVisible() && node->order() == SceneMgr::LOADING_LEVEL;
    });
}

// Counts the login errors from its construction on. The listener holds this, so the object must
// stay where it was made. Its scope is declared after count and is therefore destroyed first.
struct LoginErrors {
    LoginErrors() {
        gEvent->addTaskListener<M_HandleLoginError>(scope, [this](const auto&) { ++count; });
    }
    int count = 0;
    Scope scope;
};

/// All that the log says meanwhile.
std::string logOf(const std::function<void()>& action) {
    // The folder is cleared first, so that the one file found in it is that of this action. It
    // lies in the engine's writable folder, so a game must be running.
    const std::string folder = engine().writableFolder() + "/debug";
    std::filesystem::remove_all(folder);
    log::openFile(engine().writableFolder());
    action();
    // The file has to be closed and flushed before it is read, or its last lines could be missing.
    log::closeFile();
    log::flush();
    return files::read(std::filesystem::directory_iterator(folder)->path()).value_or("");
}

}  // namespace

// --- Sign-in

TEST(Platform, EachEditionSignsInItsOwnWay) {
    struct Example {
        const char* edition;
        LoginType type;
        Calls outBefore, in, out;
    };
    const Calls facebook{"pluginFaceBook.loginFacebook(I)V"}, leaveFacebook{"pluginFaceBook.logout()V"};
    const Calls leaveGoogle{"pluginGooglPlay.signOut()V"};
    // The three lists are the calls of a logout before any sign-in, of the sign-in, and of the
    // logout after it. ZintGooglePlay leaves Facebook at first, and later the service that was
    // chosen. Where a list is empty, the bridge must not call the phone.
    const Example examples[] = {
        {"ZintGooglePlay", LOGIN_WITH_GOOGLE, leaveFacebook, {"pluginGooglPlay.signIn(I)V"}, leaveGoogle},
        {"ZintGooglePlay", LOGIN_WITH_VK, leaveFacebook, facebook, leaveFacebook},
        {"Russia", LOGIN_WITH_GOOGLE, {}, {"pluginGooglPlay.signIn(IS)V "}, leaveGoogle},
        {"Russia", LOGIN_WITH_VK, {}, {"pluginVK.login(IS)V "}, {}},
        {"Russia", LOGIN_WITH_GAMECENTER, {}, {}, {}},
        {"CleanPackage", LOGIN_WITH_GOOGLE, {}, {}, {}},
    };
    for (const Example& example : examples) {
        SCOPED_TRACE(example.edition);
        TestGame game({.edition = example.edition, .system = "android"});
        callsTo(game);
        gPlatform->logout();
        EXPECT_EQ(callsTo(game), example.outBefore);
        // Nobody waits for an account here, so a scope that ends at once and an empty callback
        // will do. Only the calls count.
        gPlatform->login(Scope(), example.type, {});
        EXPECT_EQ(callsTo(game), example.in);
        gPlatform->logout();
        EXPECT_EQ(callsTo(game), example.out);
    }
}

TEST(Platform, ASignInThatCannotBeginLeavesNoMask) {
    // The first has no such service at all, the phone of the second fails.
    for (const char* edition : {"CleanPackage", "Russia"}) {
        SCOPED_TRACE(edition);
        TestGame game({.edition = edition, .system = "android"});
        const LoginErrors errors;
        // The mask is up before the sign-in begins. As no answer will ever come, the failed call
        // itself has to take it away, or the player would be locked behind it.
        gLoading->showLoading(true);  // as the button does
        gPlatform->login(errors.scope, LOGIN_WITH_FACEBOOK, {});
        EXPECT_EQ(errors.count, 1);
        EXPECT_FALSE(isMasked());
    }
}

TEST(Platform, WhatIsNoAccountFailsAndStaysOutOfTheLog) {
    TestGame game(googlePlay);
    // Lets the sign-in begin, so that the errors counted below come from the texts and not from a
    // failed call.
    game.phone.answers["signIn"] = {};
    const Scope scope;
    gPlatform->login(scope, LOGIN_WITH_GOOGLE, [](const SdkAccount&) { ADD_FAILURE() << "signed in"; });
    const int handle = handleOf(game, "signIn");
    // In turn: nothing, no JSON, a bare text, an object that is not closed, one without an id, one
    // with an empty id and one whose id is a list. All but the first carry the word that must not
    // be logged.
    for (const char* text : {"", "secret", R"("secret")", R"({"id": "secret")", R"({"userToken": "secret"})",
                             R"({"id": "", "displayName": "secret"})", R"({"id": ["secret"]})"}) {
        SCOPED_TRACE(text);
        const LoginErrors errors;
        const std::string said = logOf([&] {
            // Each text comes both as the answer to the sign-in and as a report of the phone, and
            // each way must raise its own error, hence the count of two.
            game.phone.callBack(handle, text);
            game.phone.raise("M_HandleLogin", text);
            game.pass(0.1s);
        });
        EXPECT_EQ(errors.count, 2);
        EXPECT_THAT(said, HasSubstr("account"));
        EXPECT_THAT(said, Not(HasSubstr("secret")));
    }
    EXPECT_THAT(game.server.received(logIn), IsEmpty());
}

TEST(Platform, AnErrorOfAServiceIsShownWhenItHasNameAndText) {
    TestGame game(googlePlay);
    const LoginErrors errors;
    // The first text cannot be read and the second does not name its service. Neither is shown,
    // but both count as errors, so with the third the sum is three.
    for (const char* text : {"no JSON", R"({"msg": "cancelled"})"})
        game.phone.raise("M_HandleLoginError", text);
    game.pass(0.1s);
    EXPECT_FALSE(game.has("prompt"));
    game.phone.raise("M_HandleLoginError", R"({"LoginType": "Google", "msg": "<b>cancelled"})");
    game.pass(0.1s);
    EXPECT_EQ(game.text("prompt"), "Google <b>cancelled");
    EXPECT_EQ(errors.count, 3);
}

TEST(Platform, EditionsWithoutSignInTakeNoAccount) {
    // The second value is the number of errors heard after the two reports: CleanPackage passes
    // one on, Test none. Neither sends a login.
    for (const auto& [edition, heard] : {std::pair{"CleanPackage", 1}, {"Test", 0}}) {
        SCOPED_TRACE(edition);
        TestGame game({.edition = edition, .system = "android"});
        const LoginErrors errors;
        game.phone.raise("M_HandleLogin", ana);
        game.phone.raise("M_HandleLoginError", "{}");
        game.pass(1s);
        EXPECT_THAT(game.server.received(logIn), IsEmpty());
        EXPECT_EQ(errors.count, heard);
    }
}

TEST(Platform, ASilentSignInNeverKeepsThePlayerOut) {
    TestGame game(googlePlay);
    // The silent sign-in is tried once at the start. As the phone has no answer prepared the call
    // fails, and the login scene comes without any waiting.
    EXPECT_EQ(std::ranges::count(game.phone.calls, "silentSignIn", &PhoneCall::method), 1);
    EXPECT_TRUE(isIn(SceneId::LoginScene)) << "the call could not be made";

    // Now the call is taken but stays unanswered. The game waits for it, still at 14 seconds and
    // no longer at 16.
    game.phone.answers["silentSignIn"] = {};
    game.restart();
    game.pass(14s);
    EXPECT_FALSE(isIn(SceneId::LoginScene));
    game.pass(2s);
    EXPECT_TRUE(isIn(SceneId::LoginScene)) << "the service has not answered";

    game.login();
    // The player is already in the city when the service answers. An answer that comes after the
    // waiting has ended must not move him.
    game.phone.callBack(handleOf(game, "silentSignIn"), "");
    game.pass(1s);
    EXPECT_TRUE(isIn(SceneId::CityScene)) << "its late answer leads nowhere";
}

TEST(Platform, AnAccountThatComesEarlyWaitsForTheLogin) {
    // Begins at the boot, so that the account can arrive while the silent sign-in is still open.
    TestGame game(TestGame::Begin::AtBoot, googlePlay);
    game.phone.answers["silentSignIn"] = {};
    game.pass(4s);
    // The account comes as a report, not as the answer to the silent sign-in. It has to be kept,
    // because logging in at this point would be too early.
    game.phone.raise("M_HandleLogin", ana);
    game.pass(1s);
    EXPECT_THAT(game.server.received(logIn), IsEmpty());

    // The empty answer brings no account of its own but ends the waiting, and the account that was
    // kept goes to the server.
    game.phone.callBack(handleOf(game, "silentSignIn"), "");
    // Longer than the game waits for a service, so a timer left running would by now have led the
    // player to the login scene.
    game.pass(20s);
    const auto sent = game.server.received(logIn);
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0]["uid"].text(), "g77");
    EXPECT_EQ(sent[0]["name"].text(), "Ana");
    EXPECT_EQ(sent[0]["pf_access_token"].text(), "signed");
    EXPECT_TRUE(isIn(SceneId::CityScene)) << "the patience with the service has ended with its answer";
    EXPECT_EQ(lastLoginType(), LOGIN_WITH_GOOGLE) << "he is no guest, who would be asked to bind his account";

    // The silent sign-in belongs to Google. Once the last login was through Facebook it must not
    // be tried, and the login scene comes up.
    setLastLoginType(LOGIN_WITH_FACEBOOK);
    game.phone.calls.clear();
    game.restart();
    game.pass(10s);
    EXPECT_EQ(std::ranges::count(game.phone.calls, "silentSignIn", &PhoneCall::method), 0);
    EXPECT_TRUE(isIn(SceneId::LoginScene)) << "Google's account is not his any more";
}

TEST(Platform, AnAccountThatComesLateNeverEntersOnTopOfAnother) {
    TestGame game(googlePlay);
    game.login();
    // While a player is in the game the account is only kept: the server has seen one login and
    // must not see a second.
    game.phone.raise("M_HandleLogin", ana);
    game.pass(2s);
    EXPECT_EQ(game.server.received(logIn).size(), 1u);

    // On the way back to the login the kept account is used, without another sign-in.
    gApp->returnToLogin();
    game.pass(1s);
    EXPECT_EQ(gLoginMgr->getUID(), "g77");

    game.phone.raise("M_HandleLogin", ana);
    game.pass(5s);
    // The logout has to drop the account that was kept again just before, or returning to the
    // login would bring the player straight back in.
    gPlatform->logout();
    gApp->returnToLogin();
    game.pass(1s);
    EXPECT_EQ(gLoginMgr->getUID(), "") << "who has signed out stays out";

    // The guest's login takes two seconds and is then refused. The account arrives meanwhile and
    // must wait: after one second the guest is still the one logging in, after three the account
    // has taken his place.
    game.server.upset(logIn, {.late = 2, .refusal = "word_LoginFailed"});
    gLoginMgr->login("guest", "x");
    game.phone.raise("M_HandleLogin", ana);
    game.pass(1s);
    EXPECT_EQ(gLoginMgr->getUID(), "guest");
    game.pass(2s);
    EXPECT_EQ(gLoginMgr->getUID(), "g77") << "the way is free again";
}

TEST(Platform, ASignInForBindingEndsWithThePlayerWhoAskedForIt) {
    TestGame game(googlePlay);
    game.phone.answers["signIn"] = {};
    std::string bound;
    // The ids are appended, so that a second answer that got through would make "g77g77".
    tell(SignInWithService{LOGIN_WITH_GOOGLE, [&](const ServiceAccount& account) { bound += account.id; }});
    const int handle = handleOf(game, "signIn");
    game.phone.callBack(handle, ana);
    game.pass(0.1s);
    EXPECT_EQ(bound, "g77");

    // The return to the login ends the request. The same handle is answered once more, and this
    // time nobody may hear it.
    gApp->returnToLogin();
    game.pass(0.1s);
    game.phone.callBack(handle, ana);
    game.pass(0.1s);
    EXPECT_EQ(bound, "g77");
}

TEST(Platform, ThePhoneCanAskWhoPlays) {
    TestGame game(googlePlay);
    const auto whoPlays = [&game] {
        // The starting text tells an empty answer, which means that nobody plays, from no answer
        // at all.
        std::string uid = "no answer";
        game.phone.ask("getGameUid", [&uid](const std::string& text) { uid = text; });
        game.pass(0.1s);
        return uid;
    };
    EXPECT_EQ(whoPlays(), "");
    game.login("ana");
    EXPECT_EQ(whoPlays(), "ana");
}

// --- Store and friends

TEST(Platform, TheStoreLearnsItsProductsAfterEveryLogin) {
    // The flags sells and namesTheOthers are independent: Russia sells without logging rows that
    // have no product, while CleanPackage logs them without selling.
    struct Example {
        const char* edition;
        const ConfigTable<PaymentRow>& products;
        bool sells, namesTheOthers;
    };
    const Example examples[] = {{"ZintGooglePlay", payments, true, true},
                                {"Russia", russianPayments, true, false},
                                {"CleanPackage", payments, false, true},
                                {"Test", payments, false, false}};
    for (const Example& example : examples) {
        SCOPED_TRACE(example.edition);
        TestGame game({.edition = example.edition, .system = "android"});
        Calls expected;
        // Only this edition asks for the inventory first. Then the products are added in the order
        // of the table, and the payment is started last.
        if (example.edition == googlePlay.edition)
            expected.push_back("pluginGooglPlay.queryInventoryAsync()V");
        for (const auto& [key, row] : example.products)
            expected.push_back("pluginGooglPlay.addQueryListItem(S)V " + row.Android_id);
        expected.push_back("pluginGooglPlay.initGooglePayment()V");
        // A row without an Android_id, put in after the expected calls were listed. It must not be
        // offered to the store, and the log names it where namesTheOthers is set.
        example.products.overlay("999", {});

        // Two players in turn show that the products are sent at each login and not just once in a
        // run.
        for (const char* player : {"ana", "ben"}) {
            callsTo(game);
            const std::string said = logOf([&] { game.login(player); });
            // The prefix leaves out the calls to Facebook, which a login may cause as well.
            EXPECT_EQ(callsTo(game, "pluginGooglPlay"), example.sells ? expected : Calls());
            EXPECT_EQ(said.find("此商品未配置SKU 999") != std::string::npos, example.namesTheOthers);
            gApp->returnToLogin();
            game.pass(0.5s);
        }
    }
}

TEST(Platform, EachEditionSellsSharesAndInvitesItsOwnWay) {
    const std::string buy = "pluginGooglPlay.launchPurchaseFlow(SS)V gems 20";
    const std::string query = "pluginGooglPlay.queryInventoryAsync()V";
    const std::string consume = "pluginGooglPlay.consumePurchase()V";
    const std::string share = R"(.share(IS)V {"shareType":2})";
    // For a share or an invitation the phone gets a handle, which callsTo leaves out, and then the
    // data as a JSON text.
    const std::string write = "pluginFaceBook.sendMessageToFriend(IS)V hello";
    const std::string invite = R"(pluginFaceBook.invateFriend(IS)V {"appLinkUrl":"link"})";
    const Calls usual{buy, query, consume, "pluginFaceBook" + share, write, invite};
    const std::pair<const char*, Calls> examples[] = {
        {"ZintGooglePlay", usual},
        {"Russia",
         {buy, query, consume, "pluginVK" + share, write,
          R"(pluginVK.invateFriend(IS)V {"title":"Play Lorwick with me!"})"}},
        {"CleanPackage", {invite}},
        {"Test", {}},
        {"QQ", usual},
    };
    for (const auto& [edition, calls] : examples) {
        SCOPED_TRACE(edition);
        TestGame game({.edition = edition, .system = "android"});
        // Set after the game has begun and before the invitation, whose data carry it as
        // appLinkUrl. Russia invites with a title of its own instead.
        gEdition->appLinkUrl = "link";
        callsTo(game);
        // The calls are made in the order of the expected lists, because the lists are compared
        // with their order.
        gPlatform->pay("gems", "20", "1");
        gPlatform->queryInventoryAsync();
        gPlatform->consumePurchase();
        gPlatform->share(0, Data::map({{"shareType", 2}}));
        gPlatform->sendMessageToFriend(0, "hello");
        gPlatform->invateFriend(0, Data::map());
        EXPECT_EQ(callsTo(game), calls);
    }
}

TEST(Platform, SharesTheScreenOrElseTheWordsAlone) {
    TestGame game(googlePlay);
    // The mask is up while the screen is taken and gone a moment later. What the phone received is
    // the second argument of the latest call, after the handle.
    const auto share = [&game] {
        gPlatform->share(0, Data::map({{"shareType", 1}, {"word", "look"}}));
        EXPECT_TRUE(isMasked());
        game.pass(0.1s);
        EXPECT_FALSE(isMasked());
        return readJson(game.phone.calls.back().arguments.at(1).text()).data;
    };
    const std::string file = engine().writableFolder() + "/ScreenShot.png";
    EXPECT_EQ(share(), Data::map({{"shareType", 1}, {"word", "look"}, {"filePath", file}}));
    EXPECT_THAT(files::read(file).value_or(""), testing::StartsWith("\x89PNG"));

    files::remove(file);
    // Writing a file below this path makes a folder of that name, so the screenshot cannot be
    // saved. The share then falls back from type 1 to type 2 and carries no filePath.
    files::write(file + "/in the way", "");
    EXPECT_EQ(share(), Data::map({{"shareType", 2}, {"word", "look"}}));
}

// --- The device

TEST(Platform, OnlyAndroidHasAMainClass) {
    // Elsewhere the call has to be dropped without a trace, so the lists for ios and windows are
    // empty.
    for (const auto& [system, calls] :
         {std::pair{"android", Calls{"AppActivity.vibrate(S)V long"}}, {"ios", {}}, {"windows", {}}}) {
        TestGame game({.system = system});
        callsTo(game);
        Platform::callStaticMethod("vibrate", {"long"});
        EXPECT_EQ(callsTo(game), calls) << system;
    }
}

TEST(PushNotifications, TokenUidAndTopicsGoThroughThePluginOfTheEdition) {
    struct Example {
        TestDevice device;
        Calls calls;
        Data told;  ///< to the game server
    };
    const Example examples[] = {
        {googlePlay,
         {"pluginFMC.getToken()S", "pluginFMC.saveUidToLocal(S)V ana", "pluginFMC.subscribeToTopic(S)V war",
          "pluginFMC.unSubscribeToTopic(S)V war"},
         Data::map({{"device", "2"}, {"android_device_token", "secret"}})},
        {{.edition = "ZintGooglePlay", .system = "ios"},  // the device counts, not the build
         {"pluginFirebaseOC.getPushSDKToken", R"(pluginFirebaseOC.saveUidToLocal {"uid":"ana"})",
          R"(pluginFirebaseOC.subscribeToTopic {"topicName":"war"})",
          R"(pluginFirebaseOC.unSubscribeToTopic {"topicName":"war"})"},
         Data::map({{"device", "3"}, {"ios_device_token", "secret"}})},
        {{.edition = "Russia", .system = "android"}, {}, Data::map({{"device", "2"}})},
    };
    for (const Example& example : examples) {
        SCOPED_TRACE(example.device.edition + " on " + example.device.system);
        TestGame game(example.device);
        // Both plugins are given a token in every example, so that Russia's empty list shows that
        // it does not ask, and not that nothing was there.
        game.phone.answers = {{"getToken", "secret"}, {"getPushSDKToken", "secret"}};
        gPlatform->getRomSetting().channelType = ChannelType::PLATFORM_ZintGooglePlay;  // too late
        // The token goes to the server with the login but must not appear in the log.
        EXPECT_THAT(logOf([&] { game.login("ana"); }), Not(HasSubstr("secret")));
        gPushNotificationInterface->subscribeToTopic("war");
        gPushNotificationInterface->unSubscribeToTopic("war");

        // The prefix also catches pluginFaceBook, which has nothing to do with the notifications
        // and is removed in the next step.
        Calls calls = callsTo(game, "pluginF");
        std::erase_if(calls, [](const std::string& call) { return call.starts_with("pluginFace"); });
        EXPECT_EQ(calls, example.calls);
        const Data sent = game.server.received(logIn).at(0);
        // The fields are compared as texts, so a number 2 equals "2", and a field that is missing
        // on both sides is equal too.
        for (const char* field : {"device", "android_device_token", "ios_device_token"})
            EXPECT_EQ(sent[field].text(), example.told[field].text()) << field;
    }
}

TEST(PushNotifications, ALoginGoesWithoutAnEmptyToken) {
    TestGame game({.edition = "IOS", .system = "ios"});
    // The plugin answers, but with nothing. The field has to be left out of the login altogether
    // and not be sent empty, while the device is still told.
    game.phone.answers["getPushSDKToken"] = "";
    game.login();
    const Data sent = game.server.received(logIn).at(0);
    EXPECT_FALSE(sent.has("ios_device_token"));
    EXPECT_EQ(sent["device"].whole(), 2);
}
