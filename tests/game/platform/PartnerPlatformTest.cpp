// The bridges to the SDKs of the two partners.

#include "core/messages/GlobalEvent.h"
#include "core/player/User.h"
#include "game/login/LoginMessages.h"
#include "game/platform/Platform.h"
#include "game/platform/TestStore.h"
#include "game/shop/PaymentTable.h"

#include <gtest/gtest.h>

namespace {

/// Its SDK takes every call.
struct Partner : TestStore {
    explicit Partner(const std::string& edition) : TestStore(edition) {
        // An entry in answers, even an empty one, means that the phone takes the call. Without an
        // entry the call counts as failed, which the test of the payment page uses by erasing it.
        for (const char* method : {"login", "purchaseItem"}) phone.answers[method] = {};
    }
    // The first argument of the latest login call is the handle under which the phone answers, so
    // a sign-in must have been asked for before. The time that passes afterwards lets the game
    // work through the answer.
    void answerSignIn(const std::string& text) {
        phone.callBack(int(calls("login").back().arguments[0].whole()), text);
        pass(0.3s);
    }
    std::vector<Data> logins() { return server.received("IndexAction.index"); }
};

// Changes the price of package 1 alone: the row is copied first, so its other fields stay as they
// are. An empty optional takes the price away.
void setPrice(std::optional<double> price) {
    PaymentRow row = partnerPayments["1"];
    row.pricecopy = price;
    partnerPayments.overlay("1", row);
}

}  // namespace

// The same package costs 1.99, which one partner wants as "1.99" and the other as "199", in
// hundredths.
TEST(PartnerPlatform, EachGetsTheOrderInItsOwnForm) {
    struct Example {
        const char *edition, *object, *money, *address;
    };
    const Example examples[] = {
        {"ZINTTirrel", "pluginTirrel", "1.99", "https://pay.lorwick.example/pay/tirrel_payment_callback.php"},
        {"ZINTPasko", "pluginPasko", "199", "https://pay.lorwick.example/pay/pasko_payment_callback.php"},
    };
    for (const auto& [edition, object, money, address] : examples) {
        SCOPED_TRACE(edition);
        Partner game(edition);
        game.login("ana");
        // Without the third argument, the number of the package, the product is not found. The
        // player is told so, and the SDK must not be called.
        gPlatform->pay("android_reroruduzur_payment_1", "0");
        EXPECT_EQ(game.prompt(), "没有该商品 ");
        EXPECT_TRUE(game.calls("purchaseItem").empty());

        setPrice(1.99);
        gPlatform->pay("", "0", "1");
        EXPECT_EQ(game.calls("purchaseItem").at(0).object, object);
        const Data order = game.given("purchaseItem");
        EXPECT_EQ(order["money"], Data(money));
        EXPECT_EQ(order["notify_url"].text(), address);
        EXPECT_TRUE(order["orderID"].text().starts_with("ana_"));
        // The extra data repeats the number of the order, so it is compared with what the order
        // itself says and not with a fixed text.
        EXPECT_EQ(
            order["extData"],
            Data::map(
                {{"uid", "ana"}, {"orderId", order["orderID"]}, {"channel", edition}, {"paymentId", "1"}}));

        // Without a price in the row both partners get the same "100", whatever form they use
        // otherwise.
        setPrice({});
        gPlatform->pay("", "0", "1");
        EXPECT_EQ(game.given("purchaseItem")["money"].text(), "100");
    }
}

TEST(PartnerPlatform, TheGateStaysOpenBehindThePaymentPageUntilItTellsOfThePayment) {
    Partner game("ZINTPasko");
    game.login();
    // Sends the app to the background, looks whether the server still has a client at its gate,
    // and comes back. A gate that was closed needs a new Req_Login on return and one that stayed
    // open needs none, so both signs must agree.
    const auto staysOpen = [&] {
        const std::size_t logins = game.server.received("Req_Login").size();
        game.report(Phone::toBackground);
        const bool isOpen = game.server.clientsAtGate() == 1;
        game.report(Phone::toForeground);
        game.pass(1s);
        EXPECT_EQ(game.server.received("Req_Login").size(), logins + (isOpen ? 0 : 1));
        return isOpen;
    };
    // With begins the SDK takes the purchase and its payment page lies over the game. Without it
    // the call fails, and there is no payment to wait for.
    const auto pay = [&](bool begins) {
        game.phone.answers.erase("purchaseItem");
        if (begins) game.phone.answers["purchaseItem"] = {};
        gPlatform->pay("", "0", "1");
    };
    pay(false);
    EXPECT_FALSE(staysOpen());
    pay(true);
    EXPECT_TRUE(staysOpen());
    // A report of failure does not close the matter, nor does the next attempt that cannot begin:
    // the gate must still be held open.
    game.report("M_HandlePurchaseFailed");
    pay(false);  // the first may still be paid
    EXPECT_TRUE(staysOpen());

    game.report(Phone::toBackground);
    // The success comes while the game is in the background, where only an open gate can receive
    // it. The msg is a JSON text within the data, and its 950 is the new balance, not a gain.
    game.server.push("Ack_Purchase_Success", Data::map({{"msg", R"({"info": {"money": {"D": 950}}})"}}));
    game.report(Phone::toForeground);
    EXPECT_EQ(gUser->getItem("D"), 950);
    // Once the payment is known the exception ends, and the gate closes in the background as
    // usual.
    EXPECT_FALSE(staysOpen());
}

TEST(PartnerPlatform, TirrelBringsTheAccountItself) {
    Partner game("ZINTTirrel");
    const Scope scope;
    int errors = 0;
    std::string heard;
    gEvent->addTaskListener<M_HandleLoginError>(scope, [&](const auto&) { ++errors; });
    gPlatform->login(scope, LOGIN_WITH_GOOGLE, [&](const SdkAccount& account) { heard = account.id; });
    // A token without a uid is no account and counts as an error, although this report is not the
    // answer to the sign-in.
    game.report("M_HandleLogin", R"({"token": "t"})");
    EXPECT_EQ(errors, 1);

    const std::string account = R"({"uid": 4711, "token": "signed"})";
    game.answerSignIn(account);
    // The account comes twice, as the answer to the sign-in and as a report. The answer goes to
    // whoever has asked, while the server must see a single login. The uid is a number here and
    // has to arrive as the text "4711".
    game.report("M_HandleLogin", account);
    EXPECT_EQ(heard, "4711");
    EXPECT_EQ(errors, 1);
    ASSERT_EQ(game.logins().size(), 1u);
    for (const char* field : {"uid", "name", "pw"}) EXPECT_EQ(game.logins()[0][field].text(), "4711");
    EXPECT_EQ(game.logins()[0]["pf_access_token"].text(), "signed");
}

TEST(PartnerPlatform, AnotherAccountInMidGameGetsASessionOfItsOwn) {
    for (const char* edition : {"ZINTTirrel", "ZINTPasko"}) {
        SCOPED_TRACE(edition);
        Partner game(edition);
        game.login("ana");
        // A mark in ana's data. If it could still be read after bob's login, the old session would
        // have leaked into the new one.
        gUser->updateModuleData("note", Data::map({{"of", "ana"}}));
        game.report("M_HandleLogin", R"({"uid": "bob", "token": "signed"})");
        game.pass(3s);
        EXPECT_EQ(Platform::getGameUid(), "bob");
        EXPECT_FALSE(gUser->getModuleData("note")["of"]);
        EXPECT_TRUE(game.has("cityView"));
    }
}

TEST(PartnerPlatform, PaskosTokenIsCheckedByTheGameServer) {
    Partner game("ZINTPasko");
    Scope view;
    std::string heard;
    const auto signIn = [&](LoginType type) {
        gPlatform->login(view, type, [&](const SdkAccount& account) { heard += account.id; });
    };
    // The type of the other partner must not reach this SDK.
    signIn(LOGIN_WITH_Tirrel);
    EXPECT_TRUE(game.calls("login").empty());
    signIn(LOGIN_WITH_Pasko);
    // An empty answer holds no token, so the player sees an error and heard stays empty.
    game.answerSignIn("");
    EXPECT_EQ(game.prompt(), "Pasko error 1");
    // The SDK gives only a token. The id that whoever has asked hears, "pasko_t1", comes from the
    // check by the server.
    game.answerSignIn("t1");
    EXPECT_EQ(heard, "pasko_t1");

    game.server.upset("SDK_Login_Pasko", {.late = 1});
    game.answerSignIn("t2");
    view.end();  // whoever has asked is gone before the answer
    game.pass(2s);
    EXPECT_EQ(heard, "pasko_t1");
    // The SDK still learns the id, though nobody is left to hear it. As heard is appended to, a
    // second answer would show there.
    EXPECT_EQ(game.calls("setUidPasko").back().arguments[0].text(), "pasko_t2");
}

TEST(PartnerPlatform, PaskoLogsInOnceInFiveSecondsUnlessThatFails) {
    Partner game("ZINTPasko");
    const std::string account = R"({"uid": "p1", "token": "signed"})";
    // The two upsets are used up in turn: the first login is refused, the second waits nine
    // seconds for its answer.
    game.server.upset("IndexAction.index", {.refusal = "word_LoginFailed"});
    game.server.upset("IndexAction.index", {.late = 9});
    // The refusal frees the way at once, so the second report sends a login. The third comes
    // within five seconds of that one and sends nothing: 1, 2, 2.
    for (const std::size_t logins : {1, 2, 2}) {
        game.report("M_HandleLogin", account);
        EXPECT_EQ(game.logins().size(), logins);
    }
    // After five seconds a new login may go, even though the second is still without its answer.
    game.pass(5s);
    game.report("M_HandleLogin", account);
    ASSERT_EQ(game.logins().size(), 3u);
    EXPECT_EQ(game.logins()[2]["name"].text(), "p1");
    EXPECT_EQ(game.logins()[2]["pf_access_token"].text(), "signed");
}

TEST(PartnerPlatform, HearsHowThePlayerGetsOn) {
    Partner game("ZINTTirrel");
    gPlatform->commitInfoToSDK("SelectServer", Data::map({{"serverID", 4}}));
    Data report = game.given("commitInfoToSDK");
    // The time of the report differs from run to run and is taken out before the comparison.
    report.set("roleCTime", {});
    EXPECT_EQ(report,
              readJson(R"({"roleId": "", "roleName": "", "roleLevel": "0", "serverID": 4, "serverName": "4",
                                   "vip": "0", "money": 0, "power": "0", "dataType": 1})")
                  .data);

    game.login("ana");
    gPlatform->commitInfoToSDK("LevelUp", Data::map({{"roleLevel", 11}}));
    // An event that the bridge does not know must send nothing, so the latest report is still that
    // of LevelUp with its dataType 4. The level 11 comes from the event, the rest from the player.
    gPlatform->commitInfoToSDK("Other");
    report = game.given("commitInfoToSDK");
    EXPECT_EQ(report["roleCTime"], gUser->getModuleData("actorInfo")["reg_time"]);
    report.set("roleCTime", {});
    EXPECT_EQ(report, readJson(R"({"roleId": "ana", "roleName": "ana", "roleLevel": "11", "serverID": 1,
                                   "serverName": "1", "vip": "2", "money": 1500, "power": "12543", "dataType": 4})")
                          .data);
}

TEST(PartnerPlatform, TheWayOutLeadsThroughTheSdk) {
    Partner game("ZINTTirrel");
    game.login();
    game.pass(1s);
    game.key("Escape");
    EXPECT_EQ(game.given("commitInfoToSDK")["dataType"].whole(), 5);
    EXPECT_EQ(game.calls("exitGame").size(), 1u);

    // However often the SDK reports, one question at most is open, so a single tap on btnCancel
    // must clear it. Cancelling keeps the player in the game.
    for (const char* code : {"0", "2", "2"}) game.report("onExitGameBySDK", code);
    game.tap("btnCancel");
    EXPECT_FALSE(game.has("btnCancel"));
    EXPECT_FALSE(game.phone.left);
    game.report("onExitGameBySDK", "2");
    game.tap("btnOk");
    // The flag is taken back, so that the last check sees only what code 1 does: it leaves without
    // a question.
    EXPECT_TRUE(std::exchange(game.phone.left, false));
    game.report("onExitGameBySDK", "1");
    EXPECT_TRUE(game.phone.left);
}
