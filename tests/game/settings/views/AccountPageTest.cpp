/*
 * Follows the account and server pages of the settings against the test server. One test binds an
 * account and reads the result from both the request and the page; the other picks another world
 * and logs in again. Since open() replaces the settings view, a page is built anew from the
 * current state.
 */
#include "core/Edition.h"
#include "core/SystemSetting.h"
#include "game/TestGame.h"
#include "game/settings/BindAcountMgr.h"
#include "game/settings/SettingsMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

class AccountPageTest : public testing::Test {
protected:
    AccountPageTest() {
        game.login();
        gEdition->GAME_CHANNEL = "ZintGooglePlay";
    }

    void open(const std::string& page) {
        // Removes the view of an earlier call first, so that the page names looked up later belong
        // to the new one.
        gSceneMgr->getScene().removeView<Settings>();
        gSceneMgr->getScene().openView(Settings{page});
        game.pass(1s);
    }

    TestGame game;
};

}  // namespace

TEST_F(AccountPageTest, AGuestBindsHisAccount) {
    open("account");
    EXPECT_EQ(game.text("safety"), "not bound yet");
    gBindAcount->bindAccount("g1", AccountBindType::GP, "signed");
    game.pass(0.5s);
    EXPECT_EQ(game.text("safety"), "safe");
    EXPECT_EQ(game.text("bind_GP"), "Google (bound)");
    EXPECT_EQ(game.server.received("UserAction.MbAccountsBinding")[0]["pf_access_token"].text(), "signed");

    gBindAcount->unBindAccount("g1", AccountBindType::GP, "");
    game.pass(0.5s);
    EXPECT_EQ(game.text("bind_GP"), "Google (bound)") << "the server wants a proof";

    // Changed while the page is open, hence the second open(): the row of the bound account is
    // then gone, though the account still counts as bound.
    gSystemSetting->set(setting::lastLoginType, 1);
    open("account");
    EXPECT_FALSE(game.has("bind_GP"));
    EXPECT_EQ(game.text("safety"), "safe");
}

TEST_F(AccountPageTest, AnotherWorldCountsForOneLogin) {
    open("server");
    // Has to be set before the tab is tapped, as the lists are requested from there on.
    game.server.upset("UserAction.serverInfo", {.refusal = "word_locked"});
    game.tap("tab_server");
    game.pass(3s);
    game.tap("allServers.server_2");  // a refusal leaves the lists as they were
    game.pass(1s);
    game.login();
    EXPECT_EQ(gUser->getModuleData("actorInfo")["zone"].text(), "2");
    // The chosen world 2 held for the login above; after a restart the login goes to world 1
    // again.
    game.restart();
    game.login();
    EXPECT_EQ(gUser->getModuleData("actorInfo")["zone"].text(), "1");
}
