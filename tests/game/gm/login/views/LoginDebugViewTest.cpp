/*
 * Drives the login debug panel through a simulated game on an android device. The fixture closes
 * the news and sets the code "123"; openPanel() then taps the version seven times and enters that
 * code. Each test fills the other gEdition values it needs before the tap that depends on them.
 * Results are read from the fields on screen, from the requests that reached the simulated server
 * and from the log.
 */
#include "base/Digest.h"
#include "core/Edition.h"
#include "game/login/LoginMgr.h"
#include "game/login/TestDeveloper.h"
#include "localserver/login/Password.h"
#include "net/http/GameNetwork.h"

#include <gmock/gmock.h>

namespace {

constexpr const char* binding = "ClientAction2.MbAccountsBinding";

struct LoginDebugViewTest : testing::Test {
    LoginDebugViewTest() {
        game.tap("btnClose");  // of the server's news
        gEdition->debugPanelCode = "123";
    }
    void openPanel() {
        game.tapVersion(7);
        game.fill("debugCode", "123");
    }

    TestDeveloper game{{.edition = "ZintGooglePlay", .system = "android"}};
};

}  // namespace

TEST_F(LoginDebugViewTest, OpensOnceForTheCodeBehindSevenTaps) {
    // Taps add up across calls: 6 leave the code field hidden, and 6 + 1 = 7 bring it up.
    game.tapVersion(6);
    EXPECT_FALSE(game.has("debugCode"));
    game.tapVersion(1);
    EXPECT_EQ(game.typed("debugCode"), "v");
    game.fill("debugCode", "124");
    EXPECT_FALSE(game.has("loginDebug"));
    game.fill("debugCode", "123");
    EXPECT_TRUE(game.has("loginDebug.bindTest"));
    EXPECT_THROW(game.tap("btnTryGame"), std::runtime_error) << "covered";
    game.tap("btnExit");
    // After btnExit the right code no longer helps: within one run the panel opens a single time.
    game.fill("debugCode", "123");
    EXPECT_FALSE(game.has("loginDebug") || game.has("bindTest"));
}

TEST_F(LoginDebugViewTest, NothingOpensItWhileTheCodeIsUnset) {
    gEdition->debugPanelCode = "";
    game.tapVersion(7);
    // "123" is tried as well because the constructor had put it there; the earlier code must not
    // linger.
    for (const char* code : {"", "123"}) game.fill("debugCode", code);
    EXPECT_FALSE(game.has("loginDebug"));
}

TEST_F(LoginDebugViewTest, AMadeUpAccountIsRegisteredOrLoggedInAndRemembered) {
    gEdition->debugPassword = "654321";
    openPanel();
    EXPECT_EQ(game.typed("TextField_Password"), "") << "without an account";
    game.tap("btnRandAccount");
    const std::string account = game.typed("TextField_Account");
    EXPECT_THAT(account, testing::MatchesRegex("[a-z]{8}"));
    // Drawing an account merely fills the field. The stored default stays empty until the account
    // has been used.
    EXPECT_EQ(gLoginMgr->getDefaultData().account, "");

    // The refusal is set for two requests, as many as the two taps below send, so that neither
    // ends in a login.
    game.server.upset("IndexAction.index", {.refusal = "word_LoginFailed"}, 2);
    game.tap("btnLogin");
    game.tap("btnRegister");
    const auto sent = game.logins();
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[0]["uid"].text() + sent[0]["pw"].text(), account + "654321");
    // Login and registration arrive as the same kind of request; reg = 1 marks the registration,
    // and the plain login must not carry it.
    EXPECT_FALSE(sent[0].has("reg"));
    EXPECT_EQ(sent[1]["name"].text(), account);
    EXPECT_EQ(sent[1]["reg"].whole(), 1);

    game.restart();
    // The news need not appear after a restart, so it is closed just when it is there.
    if (game.has("btnClose")) game.tap("btnClose");
    // The fixture's constructor does not run again on a restart, so the code is assigned anew.
    gEdition->debugPanelCode = "123";
    openPanel();
    EXPECT_EQ(game.typed("TextField_Account"), account);
    EXPECT_EQ(game.typed("TextField_Password"), "654321");
}

TEST_F(LoginDebugViewTest, TheNextLoginGoesToTheChosenServer) {
    // The pairs hold pointers into gEdition, so the loop can change each setting through its
    // button's entry. They stay valid as long as gEdition is not replaced, so no restart may
    // happen inside the loop.
    const std::pair<const char*, std::string*> servers[] = {{"btnFBService", &gEdition->productionServer},
                                                            {"btnTestService", &gEdition->testServer},
                                                            {"btn12", &gEdition->developmentServer}};
    openPanel();
    for (const auto& [button, setting] : servers) {
        // Read anew in each round: from the second button on, this is the address chosen in the
        // round before, and an unset server must leave it alone.
        const std::string before = gEdition->HTTP_SERVER_URL;
        *setting = "";
        game.tap(button);
        EXPECT_EQ(gEdition->HTTP_SERVER_URL, before) << "unset";

        *setting = game.server.address() + button + "/";
        // Each setting ends in the name of its own button, such as "btn12/", so a button that took
        // another one's setting would be noticed.
        game.tap(button);
        game.tap("btnLogin");
        game.pass(1s);
        EXPECT_EQ(gEdition->HTTP_SERVER_URL, *setting);
        EXPECT_THAT(game.logged(), testing::HasSubstr(*setting + "index.php"));
    }
}

TEST_F(LoginDebugViewTest, TheBindingGoesOutWithTheSecretsOfTheTeam) {
    game.server.with([](localserver::World& world) {
        // Both accounts share the password "secret" but have different tokens, so a token tells
        // later which account a login has reached.
        for (const std::string uid : {"ana", "4711"}) {
            const std::string token = md5("token of " + uid);
            world.accounts[token] = {token, Data::map({{"uid", uid},
                                                       {"pw", localserver::passwordDigest(uid, "secret")},
                                                       {"lord", Data::map()}})};
        }
    });
    openPanel();
    game.fill("account", "ana");
    game.fill("password", "wrong");
    game.fill("uid", "4711");
    game.fill("bindPassword", "for show");
    // Neither of the two taps may send a binding: btnBind while both team values are cleared,
    // btnUnbind even after they are filled.
    gEdition->bindToken = gEdition->bindPassword = "";
    game.tap("btnBind");
    gEdition->bindToken = "teamkey";
    gEdition->bindPassword = "teampwd";
    game.tap("btnUnbind");
    EXPECT_TRUE(game.server.received(binding).empty());

    game.tap("btnBind");
    EXPECT_EQ(game.text("prompt"), engine().textOf("word_LoginFailed"));
    // Gives the prompt of the refused attempt time to go; otherwise the check for no prompt below
    // would find the old one.
    game.pass(3s);
    game.fill("password", "secret");
    game.tap("btnBind");
    EXPECT_FALSE(game.has("prompt"));
    // Index 1 is the second request; index 0 is the attempt with the wrong password. The team's
    // values go out, not the "for show" typed into bindPassword.
    const Data sent = game.server.received(binding).at(1);
    EXPECT_EQ(sent["access_token"].text(), "teamkey");
    EXPECT_EQ(sent["bind_pw"].text(), "teampwd");
    EXPECT_EQ(gNetwork->getToken(), "teamkey");
    EXPECT_THAT(game.logged(), testing::Not(testing::ContainsRegex("teamkey|teampwd|secret")));

    game.tap("bindTest.btnClose");
    EXPECT_FALSE(game.has("bindTest"));
    game.fill("TextField_Account", "ana");
    game.fill("TextField_Password", "secret");
    game.server.upset("IndexAction.run", {.silent = true});
    game.tap("btnLogin");
    // The name and password of ana now lead to the token of 4711, which shows that the binding
    // took effect on the server.
    EXPECT_EQ(gNetwork->getToken(), md5("token of 4711"));
}
