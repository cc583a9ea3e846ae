/*
 * Drives the guild's function menu through taps and typed text, then compares what the client
 * holds about its own guild with what was asked for. Most tests enter through a login helper that
 * ends with the menu open, while the test of the grades and that of the founder find their own way
 * there. Prices are tested right at their limit by setting the diamonds on the client. The last
 * test restarts the game to see that the changes outlive the session.
 */
#include "core/player/User.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

class GuildFuncs : public testing::Test, protected GuildPlayer {
protected:
    // Ends with the function menu open, so a test can tap an entry at once. The grade has to be
    // chosen here because it decides which entries there are.
    void login(G_M_Status status = G_M_Status::Leader) {
        game.login("veteran");
        joinGuild(game, status);
        tap("UNION");
        tap("btnMain");  // a rally runs, which the home shows first
        tap("guildFun");
    }
    // Dereferences the guild's data without a check, so it is for use only while the player has a
    // guild; after leaving or dissolving, the tests ask hasGuild instead.
    const GuildRankDataStruct& own() { return *_GPHC<HGuildCommand>()->selfGuild().data; }
};

}  // namespace

TEST_F(GuildFuncs, EachGradeSeesWhatItMayUse) {
    const std::string all[] = {"publicMsg",   "leaveBtn",     "recruitSet", "innerNotice",
                               "outerNotice", "mainLanguage", "changeName", "changeShortName",
                               "changeFlag",  "changeMaster", "dismissBtn"};
    struct Case {
        G_M_Status grade;
        const char* seen;  ///< 1 for each of them that is there
    };
    // The digits follow the order of the names above. The leader's 10111111111 lacks only
    // leaveBtn, while the deputy's 11111000000 ends after outerNotice.
    constexpr Case cases[] = {{G_M_Status::Leader, "10111111111"},
                              {G_M_Status::DeputyLeader, "11111000000"},
                              {G_M_Status::Controller, "11000000000"},
                              {G_M_Status::Elite, "11000000000"},
                              {G_M_Status::Member, "11000000000"}};
    game.login("veteran");
    joinGuild(game);
    tap("UNION");
    tap("btnMain");
    const std::string uid = gUser->getModuleData("lordInfo")["uid"].text();
    for (const Case& grade : cases) {
        // The grade is changed on the server alone, so the client has to request its own
        // information again before the menu is opened.
        game.server.with([&](localserver::World& world) {
            world.shared["guilds"]["1"]["members"][uid].set("status", grade.grade);
        });
        _GPHP<HGuildProxy>()->requestSelfInfo();
        game.pass(0.3s);
        tap("guildFun");
        std::string seen;
        // One string for all entries lets a single comparison show which of them is missing or too
        // many.
        for (const std::string& entry : all) seen += game.has(entry) ? '1' : '0';
        EXPECT_EQ(seen, grade.seen) << int(grade.grade);
        tap("guildManage.btnClose");  // leads back to the home
    }
}

TEST_F(GuildFuncs, AFlagIsPaidForOnce) {
    login();
    const double before = gUser->getItem("D");
    tap("changeFlag");
    EXPECT_EQ(game.text("btnModify"), "In use");
    tap("BAN4");
    EXPECT_EQ(game.text("price"), "100");
    // One diamond below the price of 100, so the flag must stay as it was.
    gUser->setItem("D", 99);
    tap("btnModify");
    EXPECT_EQ(own().guildFlag, "BAN1") << "99 diamonds are too few";
    // The full sum is put back so that the payment can be measured against it: exactly 100 less.
    gUser->setItem("D", before);
    tap("btnModify");
    EXPECT_EQ(own().guildFlag, "BAN4");
    EXPECT_EQ(gUser->getItem("D"), before - 100);
    EXPECT_EQ(game.text("btnModify"), "In use");
    // Another flag is put up first, so that BAN4 is no longer in use and the missing cost can come
    // only from its having been bought before.
    tap("BAN2");
    tap("btnModify");
    tap("BAN4");
    EXPECT_FALSE(game.has("cost")) << "it is the guild's now";
}

TEST_F(GuildFuncs, ANameIsCheckedBeforeItIsSaved) {
    login();
    tap("changeName");
    EXPECT_FALSE(game.has("numberLb")) << "the bag holds a card";
    tap("btnUse");
    type("input", "Last Watch");
    EXPECT_EQ(game.text("illegalTips"), "Another guild uses this already.");
    // Saving a name that is taken must leave the old one in place.
    tap("btnSave");
    EXPECT_EQ(own().guildName, "Ravens of the Pass");
    tap("input");
    // Removes the last of ten letters. Nine remain with one left to type, which puts the limit at
    // ten, and the shorter name is no longer taken.
    game.key("Backspace");
    EXPECT_EQ(game.text("lastChar"), "Letters left: 1");
    // The wait after the entry is needed before the verdict on the new name can be read.
    game.key("Return");
    game.pass(0.5s);
    EXPECT_TRUE(game.has("legalTips"));
    tap("btnSave");
    EXPECT_EQ(own().guildName, "Last Watc");
    EXPECT_FALSE(game.has("btnSave"));
    // The card has paid for the change and is gone from the bag.
    EXPECT_EQ(gUser->getItem("CU1"), 0);
}

TEST_F(GuildFuncs, ATagIsPaidInDiamondsWithoutACard) {
    login();
    // One diamond short of the 300 asked, so the input must not appear; with exactly 300 it does.
    gUser->setItem("D", 299);
    tap("changeShortName");
    EXPECT_EQ(game.text("numberLb"), "300");
    tap("btnUse");
    EXPECT_FALSE(game.has("input"));
    gUser->setItem("D", 300);
    tap("changeShortName");
    tap("btnUse");
    EXPECT_TRUE(game.has("input")) << "just enough";
}

TEST_F(GuildFuncs, LanguageAndMessagesAreTheGuilds) {
    login();
    tap("mainLanguage");
    tap("btnConfirm");
    EXPECT_FALSE(game.has("btnConfirm")) << "it speaks English already";
    tap("mainLanguage");
    tap("language_pl");
    tap("btnConfirm");
    EXPECT_EQ(own().lang, "pl");

    tap("publicMsg");
    EXPECT_FALSE(game.has("joinBtn"));
    tap("btnEdit");
    // The text is added to the existing message, so the expected result is the old sentence
    // followed by the typed one.
    tap("editView.text");
    game.type(" Really.");
    tap("btnSave");
    EXPECT_EQ(game.text("publicMessage.text"),
              "All are welcome who help and let themselves be helped. Really.");
}

TEST_F(GuildFuncs, ThePresidentConfirmsWhatCannotBeUndone) {
    login();
    // The dialog is opened by its message with u2 already chosen, which spares the way through the
    // member list.
    _GSN(SHOW_GUILD_LEADER_TRANSFER_VIEW{{.uid = "u2"}});
    game.pass(0.3s);
    tap("saveBtn");
    EXPECT_EQ(own().status, G_M_Status::Leader) << "he hasn't ticked the box";
    tap("cbx_prompt");
    tap("saveBtn");
    EXPECT_EQ(own().status, G_M_Status::Member);
    EXPECT_FALSE(game.has("publicMsg")) << "the menu has closed";

    tap("guildFun");
    tap("leaveBtn");
    EXPECT_FALSE(_GPHC<HGuildCommand>()->hasGuild());
    // The dismissal is offered to the leader alone, so the player needs a guild in which he leads
    // again.
    joinGuild(game);
    tap("UNION");
    tap("btnMain");
    tap("guildFun");
    tap("dismissBtn");
    tap("cbx_prompt");
    tap("saveBtn");
    EXPECT_FALSE(_GPHC<HGuildCommand>()->hasGuild());
}

TEST_F(GuildFuncs, NothingOfAGuildStaysOpenWithoutIt) {
    login();
    tap("descBtn");
    EXPECT_TRUE(game.has("guildFunctionTips"));
    // Both the menu and the explanation above it are open at this moment, and both must go.
    _GPHC<HGuildCommand>()->beKicked();
    game.pass(0.5s);
    EXPECT_FALSE(game.has("publicMsg") || game.has("guildFunctionTips"));
}

TEST_F(GuildFuncs, WhatAFounderHasDoneStandsAtTheNextLogin) {
    game.login("veteran");
    openGuildList();
    tap("btnCreate");
    type("guildName", "Badgers");
    type("guildShortName", "BDG");
    tap("createGuild.btnCreate");
    game.pass(15s);  // two lords apply

    tap("guildFun");
    tap("changeFlag");
    tap("BAN2");
    tap("btnModify");
    tap("guildFlag.btnClose");
    tap("recruitSet");
    // One applicant is accepted and the other refused, which leaves the founder and u12: the
    // number 2 expected after the restart.
    tap("apply_u12.select");
    tap("btnAgree");
    tap("apply_u11.select");
    tap("btnRefuse");
    _GSN(REMOVE_GUILD_APPLY_VIEW{});
    tap("changeMaster");
    tap("grade_R1");
    tap("member_u12.btnAct");
    tap("cbx_prompt");
    tap("saveBtn");

    // Nothing the client held survives this, so the values below come from what the server has
    // kept.
    game.restart();
    game.login("veteran");
    EXPECT_EQ(own().guildName + own().guildShortName + own().guildFlag, "BadgersBDGBAN2");
    EXPECT_EQ(own().leaderName, "Petra");
    EXPECT_EQ(own().number, 2);
    EXPECT_EQ(own().status, G_M_Status::Member);
}
