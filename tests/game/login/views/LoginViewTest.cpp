// The login screen of the editions that have none of their own.

#include "base/Digest.h"
#include "core/Edition.h"
#include "core/language/LangManager.h"
#include "game/login/LoginMgr.h"
#include "game/login/TestSignIn.h"
#include "game/platform/SignIn.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <map>

namespace {

/// From left to right, once the lens has opened their panel.
std::string buttons(TestGame& game) {
    // Opens the panel only if it is shut, so the function can be called at any point, even just to
    // open it.
    if (!game.has("testPanel")) game.tap("btnSearch");
    // The map sorts by x, which gives the order from left to right. Two buttons at the same x
    // would count as one.
    std::map<float, std::string> shown;
    for (const std::string name : {"TryGame", "Google", "VK", "Facebook", "QQ"})
        if (game.has("btn" + name)) shown[game.box("btn" + name).x] = name;
    std::string row;
    for (const auto& [x, name] : shown) row += (row.empty() ? "" : " ") + name;
    return row;
}

void tapButton(TestGame& game, const std::string& name) {
    // Called only to open the panel; the row it returns isn't needed. Unlike there, the name is
    // given in full here, with its "btn".
    buttons(game);
    game.tap(name);
    game.pass(0.5s);
}

// Counts attempts, so refused logins are in it too.
std::size_t logins(TestGame& game) { return game.server.received("IndexAction.index").size(); }

}  // namespace

TEST(LoginView, EachChannelOffersItsButtonsAtTheFirstStart) {
    const struct {
        TestDevice device;
        const char* buttons;
        float edge;  // of the last one
        bool hasBar;
    } examples[] = {
        {{"local", "windows"}, "TryGame", 418, false},
        {{"CleanPackage", "android"}, "TryGame", 418, true},
        {{"QQ", "android"}, "QQ TryGame", 160, true},
        {{"Russia", "android"}, "Google VK TryGame", 90, false},
        {{"Quorlan", "android"}, "Google Facebook TryGame", 90, true},
    };
    for (const auto& example : examples) {
        SCOPED_TRACE(example.device.edition);
        TestGame game(example.device);
        EXPECT_EQ(game.text("version"), "v1.13(1.13.0)");
        EXPECT_FALSE(game.has("btnTryGame"));
        EXPECT_EQ(buttons(game), example.buttons);
        // The distance from the button's right side to the right border of a screen 1136 wide.
        EXPECT_EQ(1136 - game.box("btnTryGame").right(), example.edge);
        // At a first start there is no earlier login to repeat, so nothing may be sent before a
        // tap.
        EXPECT_EQ(logins(game), 0u);
        ASSERT_EQ(game.has("bugReport"), example.hasBar);
        if (!example.hasBar) continue;
        game.tap("bugReport");
        EXPECT_THAT(game.phone.opened, testing::ElementsAre(gEdition->bugReportPage));
    }
}

TEST(LoginView, AGuestIsWarnedOnceAndThenGetsInWithoutATap) {
    TestGame game({.edition = "Russia", .system = "android"});
    tapButton(game, "btnTryGame");
    // Closing the warning must not log in. The next tap therefore shows it again, and only its
    // button "Enter" sends the guest's login.
    tapButton(game, "btnClose");
    EXPECT_EQ(logins(game), 0u);

    tapButton(game, "btnTryGame");
    EXPECT_EQ(game.text("btn1"), "Enter");
    game.tap("btn1");
    // The guest's uid is the middle of the digest: 16 of its 32 characters, from the ninth on, so
    // the same phone gets the same uid again.
    EXPECT_EQ(lastLogin(game)["uid"].text(), md5(game.phone.id).substr(8, 16));
    EXPECT_THAT(lastLogin(game)["name"].text(), testing::MatchesRegex("lord[0-9]+"));
    EXPECT_TRUE(gLoginMgr->isGuest());

    game.restart();
    // The first login and the one that the restart makes by itself, without the warning.
    EXPECT_EQ(logins(game), 2u);
}

TEST(LoginView, TheServiceOfTheLastStartSignsInByItself) {
    TestGame game({.edition = "Russia", .system = "android"});
    offerServices(game);
    tapButton(game, "btnVK");
    EXPECT_EQ(answerSignIn(game, R"({"id": "v1", "displayName": "Ana", "userToken": "signed"})"), "pluginVK");
    EXPECT_EQ(lastLogin(game, "login")["access_token"].text(), "signed");

    game.restart();
    EXPECT_FALSE(game.has("hint"));
    // Nothing was tapped since the restart, so the service that is waiting for an answer was asked
    // by the game. An answer that can't be read shows the hint and leaves the buttons to the
    // player.
    EXPECT_EQ(answerSignIn(game, "not an account"), "pluginVK");
    EXPECT_TRUE(game.has("hint"));
    EXPECT_EQ(buttons(game), "Google VK TryGame");
}

TEST(LoginView, SomeAlwaysWaitForATap) {
    for (const TestDevice& device : {TestDevice{"local", "windows"}, TestDevice{"Quorlan", "android"}}) {
        SCOPED_TRACE(device.edition);
        TestGame game(device);
        // Makes the restart look like that of a returning guest, who would be logged in without a
        // tap in the edition "Russia".
        setLastLoginType(LOGIN_WITH_NONE);
        game.restart();
        EXPECT_THAT(buttons(game), testing::EndsWith("TryGame"));
        EXPECT_EQ(logins(game), 0u);
    }
}

TEST(LoginView, AServiceThatCannotBeAskedLeavesTheButtonsFree) {
    // The phone of the first has no such service, and the second edition has no way to it.
    for (const auto& [edition, button] : {std::pair{"Russia", "btnVK"}, {"Quorlan", "btnFacebook"}}) {
        SCOPED_TRACE(edition);
        TestGame game({.edition = edition, .system = "android"});
        tapButton(game, button);
        // If the failed service still blocked the view, this tap couldn't open the guest's
        // warning, whose button is checked next.
        tapButton(game, "btnTryGame");
        EXPECT_TRUE(game.has("btn1"));
    }
}

TEST(LoginView, ALoginThatIsLostIsToldOfAndBringsTheButtonsBack) {
    TestGame game({.edition = "CleanPackage", .system = "android"});
    setLastLoginType(LOGIN_WITH_NONE);
    // The restart logs in by itself, and this one login uses up all three failures before it gives
    // up and shows the message.
    game.server.upset("IndexAction.index", {.status = 502}, 3);
    game.restart();
    game.pass(0.5s);
    EXPECT_EQ(game.text("prompt"), _T("err_code_12").text);
    // Gives the first message time to go, so that the next check sees a new one.
    game.pass(3s);

    game.server.goAway();
    tapButton(game, "btnTryGame");
    EXPECT_EQ(game.text("prompt"), _T("err_code_12").text);
    game.server.comeBack();
    tapButton(game, "btnTryGame");
    // Of all the attempts only the last, with the server back, enters the game.
    EXPECT_EQ(game.server.received("IndexAction.run").size(), 1u);
}

TEST(LoginView, QQAsksForTheCodeUntilALoginHasSucceeded) {
    TestGame game({.edition = "QQ", .system = "android"});
    // The refusal is set up for the first login whatever its code, so "wrong" fails and "right"
    // gets through.
    game.server.upset("IndexAction.index", {.refusal = "word_LoginFailed"});
    for (const char* code : {"wrong", "right"}) {
        tapButton(game, "btnQQ");
        game.tap("input");
        game.type(code);
        game.key("Return");
        game.tap("btn1");
        game.pass(0.5s);
        EXPECT_EQ(lastLogin(game)["uid_code"].text(), code);
        EXPECT_EQ(lastLogin(game)["uid"].text(), game.phone.id);
        EXPECT_FALSE(game.has("prompt")) << "a refusal has no text";
    }

    game.restart();
    tapButton(game, "btnQQ");
    // Two logins with a code and this one, which goes out at once with an empty code because the
    // one before it succeeded.
    EXPECT_EQ(logins(game), 3u);
    EXPECT_EQ(lastLogin(game)["uid_code"].text(), "");

    setLastLoginType(LOGIN_WITH_NONE);
    game.restart();
    // With the stored type set back, the restart logs in as a guest, whose request carries a
    // password field.
    EXPECT_TRUE(lastLogin(game).has("pw")) << "a guest doesn't come from QQ";
}
