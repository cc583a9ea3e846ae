/*
 * Plays a guild member's whole career against the local server: applying, being put out, leading,
 * helping, donating, calling a boss and changing accounts. The tests log in and, apart from the
 * one about applying, enter the guild through joinGuild. They then act through the proxy or the
 * guild manager and let game time pass so that answers can arrive. Results are read from the
 * command, the user's data and the questions, so a change has to reach several places to pass.
 */
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "game/city/CityMgr.h"
#include "game/city/harvest/Producer.h"
#include "game/formation/PreWarMessages.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/task/DeedMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class GuildLife : public testing::Test {
protected:
    void login(const std::string& account = "guest") { game.login(account); }
    HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }
    const HGuildProxy& proxy() { return *_GPHP<HGuildProxy>(); }

    TestGame game;
    // Declared after the game and so destroyed before it: what is connected through it is let go
    // while the game still stands.
    Scope scope;
};

}  // namespace

TEST_F(GuildLife, AnAcceptedApplicantIsAMemberEverywhereAndIsWelcomedOnce) {
    login();
    proxy().requestApplyGuild("2");
    game.pass(1s);
    EXPECT_FALSE(gGuildMgr->isMember());
    // One second after applying he is still outside; the acceptance comes by itself within the
    // next 65 seconds, without another request.
    game.pass(65s);
    EXPECT_EQ(ask(OwnGuildId{}), "2");
    EXPECT_EQ(gUser->getModuleData("guildInfo")["isMember"].whole(), 1);
    // Taking the welcome uses it up, so the second call has to answer false.
    EXPECT_TRUE(gGuildMgr->takeWelcome());
    EXPECT_FALSE(gGuildMgr->takeWelcome());
}

TEST_F(GuildLife, WhoIsPutOutReadsItOnceAndKeepsNothing) {
    login();
    joinGuild(game);
    int left = 0;
    guild().left.connect(scope, [&] { ++left; });
    const std::string uid = *ask(LordUid{});
    // The same news comes by two ways, as a push and as a side push. The count of one below shows
    // that the second does not run the leaving again.
    game.server.push("Ack_Be_Kicked_Guild", {});
    game.server.pushSide("GUILD_KICK_OUT", Data::map({{"u", uid}}));
    game.pass(1s);
    EXPECT_EQ(left, 1);
    EXPECT_EQ(ask(OwnGuildId{}), "");
    EXPECT_FALSE(gUser->getModuleData("guildInfo")["group"]);
    EXPECT_TRUE(guild().gifts().empty() && guild().getHelpList().empty());
}

TEST_F(GuildLife, WhatTheLeadersChangeIsKnownWithoutAskingAgain) {
    login("veteran");
    joinGuild(game);
    // The x is a good number and the y is not. The place keeps its old x of 128, so a
    // half-readable place is refused whole and 12 is not taken over.
    proxy().setGuildMessage({.msg = "Here", .type = "center", .k = 1, .x = "12", .y = "x"});
    game.pass(0.3s);
    EXPECT_EQ(guild().selfGuild().data->center_message.pos.x, 128) << "that is no place";
    proxy().setGuildMessage({.msg = "Here", .type = "center", .k = 1, .x = "12", .y = "34"});
    proxy().requestChangeName("Rooks", GuildNameKind::Full);
    proxy().setGuildImage("BAN3");
    proxy().setGuildLanguage("de");
    proxy().requestApplySetModule(1);
    // One wait serves all five requests; the test itself asks for no fresh guild data before it
    // compares.
    game.pass(0.5s);
    const GuildRankDataStruct& own = *guild().selfGuild().data;
    EXPECT_EQ(own.center_message.pos.y, 34);
    EXPECT_EQ(guild().getGuildName() + own.guildFlag + own.lang, "RooksBAN3de");
    EXPECT_EQ(guild().guildSettingModule(), 1);
    EXPECT_EQ(gUser->getItem("CU1"), 0) << "the card was used up";
}

TEST_F(GuildLife, TasksHearOfEveryHelpGivenAndOfNoOther) {
    login();
    joinGuild(game);
    std::vector<int> helps;
    gEvent->addTaskListener<HELP_ALLY>(scope, [&](const HELP_ALLY& given) { helps.push_back(given.num); });
    EXPECT_EQ(guild().getHelpNums(), 3);
    // Three calls for help are open. This one reports 1, the help for all reports the remaining 2,
    // and the repeated one reports nothing, which gives 1, 2. At 100 gold for each help that makes
    // 300.
    gGuildMgr->help.helpOne("u3", G_H_Help::Technology, "20");
    game.pass(0.5s);
    proxy().requestHelpAll();
    game.pass(0.5s);
    proxy().requestHelpAll();  // nobody needs it any more
    game.pass(0.5s);
    EXPECT_THAT(helps, ElementsAre(1, 2));
    EXPECT_EQ(guild().selfGuild().data->guildGold, 300);
}

TEST_F(GuildLife, ADonatedTechnologyRaisesTheProductionWhenItsUpgradeEnds) {
    login("veteran");
    joinGuild(game);
    // Builds a new Producer at each call, so that the speed is worked out again and not remembered
    // from before the donation.
    const auto wood = [] { return Producer(*gCityMgr->buildings.getBuildingByBuildId("B3")).extra_speed(); };
    const double before = wood();
    game.server.with([](localserver::World& world) {
        for (auto& [token, account] : world.accounts) account.state["bagView"]["item_list"].set("RESW1", 50);
    });
    gGuildMgr->technology.getTechView();
    game.pass(0.3s);
    for (int i = 0; i < 5; ++i) {
        gGuildMgr->technology.donate("UT1", 1);
        game.pass(0.3s);
    }
    gGuildMgr->technology.techUpgrade("UT1");
    game.pass(1s);
    // Starting the upgrade must not change the speed yet; it rises once the 125 seconds below have
    // passed.
    EXPECT_EQ(wood(), before);
    game.pass(125s);
    EXPECT_GT(wood(), before);
}

TEST_F(GuildLife, ASummonedBossIsKnownToAllAndCanBeChallenged) {
    login();
    joinGuild(game);
    EXPECT_EQ(gGuildMgr->boss.getGBossLv(), 1);
    // No boss has been called yet, so the challenge ends in a prompt and not in a formation.
    gGuildMgr->boss.chanllengeGuildBoss();
    game.pass(0.5s);
    EXPECT_EQ(game.text("prompt"), _T("msg_code_237").text);
    gGuildMgr->boss.summonGroupBoss(2);
    game.pass(0.5s);
    EXPECT_EQ(ask(IsGuildBossOn{}), true);
    EXPECT_EQ(gGuildMgr->boss.getGBossLv(), 3);
    const double left = gGuildMgr->boss.getBossTime();
    game.pass(10s);
    EXPECT_NEAR(gGuildMgr->boss.getBossTime(), left - 10, 1);
    gGuildMgr->boss.chanllengeGuildBoss();
    game.pass(1s);
    EXPECT_TRUE(gSceneMgr->getScene().getViewEx<FormationPreWar>());
}

TEST_F(GuildLife, TheLoginGoesOnWithoutTheHelpList) {
    login();
    joinGuild(game);
    for (const localserver::Trouble& trouble :
         {localserver::Trouble{.refusal = "msg_code_2"}, localserver::Trouble{.status = 500}}) {
        // The trouble has to be in place between the restart and the login, because the login is
        // what asks for the help list. Calming the server afterwards gives the next kind of
        // trouble a fresh start.
        game.restart();
        game.server.upset("GET_GUILD_HELP_LIST", trouble, 3);
        login();
        EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
        EXPECT_TRUE(gGuildMgr->isGuildPresident()) << "the login tells his grade";
        game.server.calm();
    }
}

TEST_F(GuildLife, AnotherAccountSeesNothingOfIt) {
    login();
    joinGuild(game);
    // Ranking and gifts are filled first; otherwise their emptiness under the other account would
    // prove nothing.
    proxy().requestGuildRank(1, 2);
    proxy().requestGuildGiftView();
    game.pass(0.5s);
    EXPECT_FALSE(guild().gifts().empty());
    game.restart();
    login("somebody");
    EXPECT_FALSE(gGuildMgr->isMember());
    EXPECT_TRUE(guild().gifts().empty() && guild().rankData().list.empty());
    EXPECT_EQ(guild().god().group_gold_cur, 0);
}
