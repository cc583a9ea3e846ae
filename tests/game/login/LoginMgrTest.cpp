/*
 * Checks which fields LoginMgr sends for each way of signing in, and where it keeps the password.
 * The first test runs a table of methods over the same form and reads the request that reached the
 * server. The second compares the plain store with the phone's secrets while the remembered data
 * is read, written and read again after a restart.
 */
#include "game/login/LoginMgr.h"

#include "core/Edition.h"
#include "core/LocalData.h"
#include "game/login/TestSignIn.h"

#include <gtest/gtest.h>

TEST(LoginMgr, EachWayTellsTheServerItsOwnThings) {
    TestGame game;
    gEdition->platformToken = "usual";
    // Refused logins keep the game from moving on, so one game can try every way. Five are enough
    // for IndexAction.index: three from the table and two after it.
    for (const char* action : {"IndexAction.index", "login"}) game.server.upset(action, {.refusal = "no"}, 5);
    EXPECT_EQ(gLoginMgr->getUID(), "");

    const struct {
        void (LoginMgr::*way)(const LoginMgr::Form&);
        const char *token, *action;
        const char *reg, *qvreg, *pf_access_token, *fid;  // as they arrive
    } examples[] = {
        {&LoginMgr::registerAccount, "", "IndexAction.index", "1", "1", "usual", ""},
        {&LoginMgr::registerAccount, "signed", "IndexAction.index", "1", "1", "signed", ""},
        {&LoginMgr::registerChangeSDKAccount, "", "IndexAction.index", "", "", "", "ana"},
        {&LoginMgr::registerVKAccount, "", "login", "", "", "", "ana"},
    };
    for (const auto& example : examples) {
        SCOPED_TRACE(&example - examples);
        (*gLoginMgr.*example.way)({.uid = "ana", .name = "Ana", .password = "pw", .token = example.token});
        game.pass(0.2s);
        const Data sent = lastLogin(game, example.action);
        EXPECT_EQ(sent["uid"].text() + sent["name"].text() + sent["pw"].text(), "anaAnapw");
        EXPECT_EQ(sent["reg"].text(), example.reg);
        EXPECT_EQ(sent["qvreg"].text(), example.qvreg);
        EXPECT_EQ(sent["pf_access_token"].text(), example.pf_access_token);
        EXPECT_EQ(sent["fid"].text(), example.fid);
    }

    EXPECT_FALSE(gLoginMgr->isGuest());
    gLoginMgr->registerAccount({.uid = "guest", .name = "lord1", .isGuest = true});
    game.pass(0.2s);
    // The form before it held the name lord1 and registered an account; neither may slip into this
    // request.
    gLoginMgr->login("abc", "pw");
    game.pass(0.2s);
    EXPECT_EQ(lastLogin(game)["name"].text(), "");
    EXPECT_FALSE(lastLogin(game).has("reg"));
    EXPECT_EQ(lastLogin(game)["pf_access_token"].text(), "usual");
    EXPECT_EQ(gLoginMgr->getUID(), "abc");
    EXPECT_TRUE(gLoginMgr->isGuest()) << "an account login leaves the mark as it was";
}

TEST(LoginMgr, ThePasswordIsRememberedAmongThePhonesSecretsOnly) {
    TestGame game;
    const auto remembered = [] {
        const auto data = gLoginMgr->getDefaultData();
        return data.account + "/" + data.password + "/" + data.server;
    };
    const auto plain = [&] { return game.store.text("lgoinPassword").value_or(""); };
    gEdition->debugPassword = "usual";
    EXPECT_EQ(remembered(), "/usual/");

    gLocal->writeData("lgoinPassword", "old");  // as earlier versions did
    // Reading also cleans up: the old password is still returned, but is then gone from the plain
    // store.
    EXPECT_EQ(remembered(), "/old/");
    EXPECT_EQ(plain(), "");

    // Put back so that setDefaultData() must remove it too, without a read before it.
    gLocal->writeData("lgoinPassword", "old");
    gLoginMgr->setDefaultData({"ana", "new", "12"});
    EXPECT_EQ(plain(), "");
    EXPECT_EQ(game.phone.secrets["lgoinPassword"], "new");
    game.restart();
    EXPECT_EQ(remembered(), "ana/new/12");
}
