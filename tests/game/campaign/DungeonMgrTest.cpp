/*
 * Checks the client's bookkeeping of the campaign: battles, sweeps, resets, chapter and boss
 * boxes, tickets, badges and the boxes found on the way. The client books results itself, so
 * several tests take holdings(), log in again, which brings the server's numbers, and compare the
 * two texts. CampaignGame has shortcuts to fight, sweep and set stamina without the views.
 * Refusals and odd answers are staged with upset() on the local server, pushes with pushSide().
 */
#include "game/campaign/DungeonMgr.h"

#include "base/Json.h"
#include "base/Text.h"
#include "battle/BattleBase.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/Questions.h"
#include "core/player/LoginData.h"
#include "game/activity/ActivityMgr.h"
#include "game/campaign/MisteryBoxMessages.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/campaign/views/StageChecks.h"
#include "game/hero/HeroMgr.h"
#include "game/lord/LordGame.h"
#include "game/lord/LordTables.h"
#include "game/redtips/RedTips.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/ChallengeMessages.h"
#include "game/task/daily/DailyTaskMgr.h"
#include "game/task/daily/DailyTaskTables.h"
#include "ui/scenes/SceneMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

/// All that battles, sweeps and boxes change, as the client has it.
std::string holdings() {
    // The map sorts by name, so two snapshots can be compared as text, whatever order the records
    // come in.
    std::map<std::string, double> counts{{"G", gUser->getItem("G")},
                                         {"D", gUser->getItem("D")},
                                         {"stamina", gLordMgr->stamina.getLordPower()},
                                         {"lv", gLordMgr->getLordLv()},
                                         {"exp", gLordMgr->experience.getLordExp()},
                                         {"sword", gLordMgr->getLordSword()}};
    for (const auto& [item, count] : gItemMgr->bag().entries()) counts[item] = count.number();
    const DungeonRecord& record = gDungeonMgr->record();
    for (const auto& [stage, stars] : record.dungeon) counts[stage] = stars;
    // Days with neither battles nor resets are left out, as they mean the same as no entry. One
    // reset and one battle on BRE1_1 give the line "BRE1_1 reset 1=1".
    for (const auto& [stage, day] : record.dayoff)
        if (day.num || day.reset) counts[text::of(stage, " reset ", day.reset)] = day.num;
    for (const auto& [chapter, claimed] : record.box) counts[chapter] = double(claimed.size());
    for (const auto& stage : record.boss_reward) counts[stage + " box"] = 1;
    for (const auto& [id, task] : task_daily) counts["day's " + id] = gDailyTaskMgr->progressOf(id).count;

    std::string all;
    for (const auto& [name, count] : counts) all += text::of(name, "=", count, "\n");
    for (const char* id : {"H1", "H2", "H3"}) {
        // Dereferenced unchecked, so a player without one of these three heroes can't be used with
        // holdings().
        const HeroRecord& hero = *gHeroMgr->store.find(id);
        all += text::of(id, " ", hero.lv, " ", hero.exp, " ", hero.sword, "\n");
    }
    return all;
}

class CampaignGame : public LordGame {
public:
    using LordGame::LordGame;

    /// Fights without the stage and stays in the battle's scene.
    void fight(const std::string& stage) {
        gBattleMgr->startBattleToServer({.battle_type = BATTLE_TYPE::PVE_DUNGEON, .b_id = stage, .form = 1});
        // The battle starts with the server's answer, so this waits for it, but gives up after 100
        // rounds instead of hanging.
        for (int i = 0; i < 100 && !gBattleMgr->runningBattle(); ++i) wait();
        // A fatal assertion in a helper ends just the helper; the calling test runs on with the
        // failure noted.
        ASSERT_TRUE(gBattleMgr->runningBattle());
        gBattleMgr->runningBattle()->autoBattle();
        gBattleMgr->runningBattle()->runToEnd();
        // Gives the result time to reach the server and its answer to be booked before the caller
        // compares anything.
        pass(6s);
    }
    void sweep(const std::string& stage, int times) {
        gDungeonMgr->rushDungeon(stage, times, {});
        wait();
    }
    // Sets both sides, as the client checks stamina before it asks and the server when it answers.
    // With one side alone the two would disagree.
    void setStamina(int stamina) {
        onServer([=](Data state) { state["lord"].set("power", stamina); });
        gLordMgr->stamina.setLordPower(stamina);
    }
};

}  // namespace

TEST(DungeonMgr, WhatBattlesSweepsAndBoxesBringIsTheSameAfterANewLogin) {
    CampaignGame game("veteran");
    std::string events;
    const auto note = [&](const char* name) {
        // The name is captured by copy, because note() has long returned when an event arrives.
        // The generic parameter lets one lambda serve both kinds of event.
        return [&events, name](const auto& event) {
            events += text::of(name, event.data["stage_id"].text(), "x", event.data["num"].whole(), " ");
        };
    };
    gEvent->addTaskListener<CHALLENGE_FB>(game.scope, note("one "));
    gEvent->addTaskListener<CHALLENGE_TENFB>(game.scope, note("many "));
    game.setStamina(120);
    game.sweep("BR4_1", 10);
    EXPECT_GT(gDungeonMgr->getHeroLvUpInfo().at("H2"), 1);
    game.sweep("BRE1_1", 3);
    // Three sweeps use up the day's attempts at BRE1_1, so the fourth needs this reset.
    gDungeonMgr->resetDungeon("BRE1_1");
    game.wait();
    game.sweep("BRE1_1", 1);
    gDungeonMgr->getDungeonReward("CP4", 9);
    gDungeonMgr->getBossReward("BR5_4");
    game.pass(3s);
    // The 14 are the sweeps above, 10 + 3 + 1, at one ticket each.
    EXPECT_EQ(inBag("BS1"), 30 - 14 + 5);
    game.fight("BR3_3");
    // A single sweep is reported like a battle but with the number 1, while a real battle carries
    // 0.
    EXPECT_EQ(events, "many BR4_1x10 many BRE1_1x3 one BRE1_1x1 one BR3_3x0 ");
    EXPECT_EQ(gDungeonMgr->progress().getBattleCountByTypeAndSId("BR3_3").cur, 1);

    const std::string before = holdings();
    game.loginAgain();
    EXPECT_EQ(holdings(), before);
    // Another player in the same program must not find the veteran's record.
    game.restart();
    game.login("guest");
    EXPECT_TRUE(gDungeonMgr->record().dungeon.empty());
}

TEST(DungeonMgr, ALevelFromABattleOrASweepOffersItsGrowthReward) {
    for (const bool isSwept : {true, false}) {
        CampaignGame game("veteran");
        game.onServer([](Data state) {
            state["lord"].set("lv", 14);
            // One point short of level 15, so the smallest gain from the stage lifts him, by sweep
            // or by battle.
            state["lord"].set("exp", lordExp::getNeedExp(15).value() - 1);
        });
        game.loginAgain();
        EXPECT_EQ(gActivityMgr->getGroupRewardState(15), WelfareState::NotDue);
        const std::size_t asked = game.server.received("FeedAction.newServerActView").size();
        isSwept ? game.sweep("BR1_1", 1) : game.fight("BR1_1");
        EXPECT_EQ(gLordMgr->getLordLv(), 15);
        EXPECT_EQ(gActivityMgr->getGroupRewardState(15), WelfareState::Claimable);
        // Exactly one more request: the level makes the client fetch the rewards again, but not
        // twice.
        EXPECT_EQ(game.server.received("FeedAction.newServerActView").size(), asked + 1);
    }
}

TEST(DungeonMgr, ABattleCountsOnceAmongTheDaysTasks) {
    CampaignGame game("veteran");
    game.fight("BR3_3");
    // The day's tasks are part of holdings(), so a battle counted by both the client and the
    // server's answer would show as a difference after the login.
    const std::string before = holdings();
    game.loginAgain();
    EXPECT_EQ(holdings(), before);
}

TEST(DungeonMgr, OnlyAWinCountsAndTheBetterStarsStay) {
    CampaignGame game("veteran");
    // Hands a made-up result straight to the callback, without a battle or the server. A win of 1
    // is a victory and 2 a defeat. The three calls build on each other: the defeat changes
    // nothing, the victory with 1 star counts but leaves the 2 stars, and the one with 3 stars
    // raises both.
    const auto judge = [](int win, int star) {
        gDungeonMgr->attackDungeonCallback(
            {Data::map({{"win", win}, {"star", star}, {"surpriseBox", false}}), "BR5_1"});
        const DungeonProgress progress = gDungeonMgr->progress();
        return std::pair(progress.getStageStar("BR5_1"), progress.getBattleCountByTypeAndSId("BR5_1").cur);
    };
    EXPECT_EQ(judge(2, 3), std::pair(2, 0));
    EXPECT_EQ(judge(1, 1), std::pair(2, 1));
    EXPECT_EQ(judge(1, 3), std::pair(3, 2));
}

TEST(DungeonMgr, ARefusalChangesNothingAndIsToldToTheCaller) {
    CampaignGame game("veteran");
    const std::string before = holdings();
    int refusals = 0;
    const auto count = [&](const auto& granted) { refusals += !granted; };
    // Five refusals for the five calls below. A further request in between would use one up and
    // let the last call through.
    game.server.upset(localserver::anyRequest, {.refusal = "word_notAllowed"}, 5);
    gDungeonMgr->rushDungeon("BR1_1", 10, {game.scope, count});
    gDungeonMgr->resetDungeon("BR1_1", {game.scope, count});
    gDungeonMgr->getDungeonReward("CP4", 9, {game.scope, count});
    gDungeonMgr->getBossReward("BR5_4", {game.scope, count});
    gDungeonMgr->buyRaidsItems(3, {game.scope, count});
    game.wait();
    EXPECT_EQ(refusals, 5);
    game.server.upset(localserver::anyRequest, {.refusal = "success"});
    gDungeonMgr->buyRaidsItems(3, {game.scope, count});
    game.wait();
    EXPECT_EQ(refusals, 6) << "a purchase that brings no tickets is no cue to try again";
    EXPECT_EQ(holdings(), before);
}

TEST(DungeonMgr, BadgesComeWithALateRecordAndGoWithTheLastClaim) {
    CampaignGame game("veteran");
    const CampaignTips& tips = gRedTips->campaign;
    // A second manager beside the game's own. Both write to the same badges, so its empty record
    // brings them to 0 until its own login fills it.
    DungeonMgr late;
    late.updateBadges();
    EXPECT_EQ(tips.totalNums.get(), 0);
    late.onLogin({}, {});
    game.wait();
    EXPECT_EQ(tips.ordinary.get(), 2);
    EXPECT_EQ(tips.elite.get(), 0);
    late.getDungeonReward("CP4", 9);
    game.wait();
    EXPECT_EQ(tips.chapters.at("CP4").totalNums.get(), 0);
    // Each claim clears its own badge: CP4 has none left, while CP5 keeps the one for the boss box
    // of BR5_4 until that is claimed too.
    EXPECT_EQ(tips.chapters.at("CP5").totalNums.get(), 1);
    late.getBossReward("BR5_4");
    game.wait();
    EXPECT_EQ(tips.totalNums.get(), 0);
}

TEST(StageChecks, MissingTicketsAreOfferedAndAttemptsAndStaminaMustLast) {
    CampaignGame game("veteran");
    // Sets the number instead of adding to it. Ten sweeps then lack 6 tickets, and at 8 diamonds
    // each the purchase costs 48.
    game.give("BS1", 4);
    game.setStamina(50);
    const double diamonds = gUser->getItem("D");
    int purchases = 0;
    // Returns false right away, as the purchase has yet to be confirmed with btn1. The callback is
    // called after the tickets have come, so that the caller can try again.
    EXPECT_FALSE(checkCanRaids({"BR1_1", 10}, {game.scope, [&] { ++purchases; }}));
    game.pass(1s);
    game.tap("btn1");
    game.pass(1s);
    EXPECT_EQ(purchases, 1);
    EXPECT_EQ(inBag("BS1"), 10);
    EXPECT_EQ(gUser->getItem("D"), diamonds - 6 * 8);
    EXPECT_FALSE(game.has("btn1"));

    EXPECT_TRUE(checkCanRaids({"BRE1_1", 3}));
    // Uses up the day's attempts at BRE1_1 and so much of the 50 stamina that four sweeps of BR1_1
    // no longer fit.
    game.sweep("BRE1_1", 3);
    EXPECT_FALSE(checkCanStartBattle({"BRE1_1"}));
    EXPECT_FALSE(checkCanRaids({"BR1_1", 4}));
    game.pass(1s);
    EXPECT_THAT(game.tree(), testing::HasSubstr("too little stamina"));
}

TEST(MisteryBoxMgr, AFoundBoxIsListedFollowsPushesAndIsPaidOnce) {
    CampaignGame game("veteran");
    gMisteryBoxMgr->getBoxReward(gMisteryBoxMgr->getListData().front().end_time);  // he has one already
    game.wait();
    ASSERT_EQ(gMisteryBoxMgr->getListData().size(), 1u);
    // Kept as a copy, because the list changes below. The end_time serves as the key of a box in
    // lookups, claims and pushes, so two boxes in one test need different ones.
    const MisteryBoxRecord ysoldes = gMisteryBoxMgr->getListData().front();
    EXPECT_EQ(ysoldes.fid_w, "u2");
    game.pass(2s);  // so that the own box ends at another time

    game.give("BS1", 100);
    // The first sweeps need not bring a box. Up to 10 rounds of 10 sweeps use the 100 tickets
    // given above, and the stamina is filled up for each round.
    for (int i = 0; i < 10 && !gMisteryBoxMgr->getMapData(); ++i) {
        game.setStamina(60);
        game.sweep("BR1_1", 10);
    }
    const std::int64_t end = MisteryBoxRecord::read(*ask(TakeObtainedBox{})).end_time;
    // The first question takes the obtained box over, so the second is answered with nothing.
    EXPECT_FALSE(*ask(TakeObtainedBox{}));
    ASSERT_TRUE(gMisteryBoxMgr->getBoxData(end));
    // An own box names no owner, unlike the one above, which came from u2.
    EXPECT_FALSE(gMisteryBoxMgr->getBoxData(end)->fid_w);

    // In these pushes type 1 adds one to the num of the box whose end_time is the index, and type
    // 2 takes that box off the list.
    const auto push = [&](int type, std::int64_t index) {
        game.server.pushSide("MISTERY_BOX_STATUS",
                             Data::map({{"info", Data::map({{"type", type}, {"index", index}})}}));
        game.wait();
    };
    push(1, end);
    EXPECT_EQ(gMisteryBoxMgr->getBoxData(end)->num, 1);
    EXPECT_EQ(gMisteryBoxMgr->getBoxData(ysoldes.end_time)->num, 0);
    push(2, ysoldes.end_time);
    EXPECT_EQ(gMisteryBoxMgr->getListData().size(), 1u);

    const double books = inBag("MT2");
    // Both claims go out before the first is answered, so the second can't rely on the box being
    // gone from the list.
    for (int twice = 0; twice < 2; ++twice) gMisteryBoxMgr->getBoxReward(end);
    game.wait();
    EXPECT_GE(inBag("MT2"), books + 300);
    EXPECT_TRUE(gMisteryBoxMgr->getListData().empty());
    const std::string before = holdings();
    game.loginAgain();
    EXPECT_EQ(holdings(), before);
}

TEST(MisteryBoxMgr, AHelpRequestCarriesAnyNameAsJson) {
    CampaignGame game;
    game.server.upset("ChatAction.sendContent", {.refusal = "word_notAllowed"});
    std::string heard;
    // The quote in the name would end the string if it were pasted into the JSON as it is, and its
    // "type":1 would then compete with the real type. Written properly, it comes back whole and
    // the type stays 999.
    gMisteryBoxMgr->sendMsg({.end_time = 77, .box_id = 2, .name = R"(a","type":1)"}, 2, "M_box_tips23",
                            {game.scope, [&](const std::string& msg) { heard = msg; }});
    game.wait();
    const Data link = readJson(game.server.received("ChatAction.sendContent").at(0)["data"].text()).data;
    EXPECT_EQ(link["name"], R"(a","type":1)");
    EXPECT_EQ(link["type"], 999);
    EXPECT_EQ(link["fid_w"], gLordMgr->getLordUid());
    // The request is refused, yet the server has noted its content, and the caller gets the reason
    // as text.
    EXPECT_EQ(heard, "word_notAllowed");
}
