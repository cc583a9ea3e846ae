/*
 * Checks that counts which are limited per day start afresh at midnight, whether the game is open,
 * in the background or closed. A test writes a used-up day into the server's record, logs in again
 * so that the client learns of it, and moves the clock on to the next day. One table pairs such
 * counts with what the client shows for them, others name screens and questions that are open at
 * that moment. The fixture has already passed one midnight, so the values it starts from are those
 * of an ordinary new day.
 */
#include "base/Text.h"
#include "core/ServerClock.h"
#include "core/messages/GlobalEvent.h"
#include "core/player/NewDay.h"
#include "engine/TestDisplay.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/arena/cross/CrossArenaMgr.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/campaign/MisteryBoxMgr.h"
#include "game/campaign/expedition/ExpeditionMgr.h"
#include "game/campaign/tower/DungeonTowerMgr.h"
#include "game/campaign/tower/TowerViewMessages.h"
#include "game/city/CityMgr.h"
#include "game/cityfunctions/factory/DiamondFactoryMgr.h"
#include "game/cityfunctions/factory/FactoryMessages.h"
#include "game/gifts/GiftMgr.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMgr.h"
#include "game/guild/hunt/TreasureHunt.h"
#include "game/hero/HeroMessages.h"
#include "game/hero/summon/SummonRecord.h"
#include "game/items/lists/ItemListMessages.h"
#include "game/items/lists/views/UseItemFlow.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/task/daily/DailyTaskMgr.h"
#include "ui/dialogs/UserDiamondTips.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

constexpr double day = 86400;
constexpr auto stage = "BR1_4";

/// A count of the player's record on the server, by its way, and its value on a day that is used up.
struct Spent {
    // Names from the player's state downwards, parted by dots.
    const char* way;
    double value;
};

// One limit of a day. The spent value must make `seen` tell something else than on a fresh day,
// which the first test checks before it lets the night pass.
struct Kind {
    const char* name;
    std::vector<Spent> spent;
    // A plain function pointer, so the lambdas in the table cannot capture anything and go through
    // the global managers, which stay reachable after a restart.
    int (*seen)();            ///< what the client offers or has counted
    void (*ask)() = nullptr;  ///< what the opening of its screen asks the server
};
const Kind kinds[] = {
    {"a potion's price", {{"user_info.p_i_num", 2}}, [] { return int(UseItemFlow::nextPotionPrice()); }},
    {"potions that VIP limits", {{"special.PW2", 1}}, [] { return gLordMgr->stamina.boughtToday("PW2"); }},
    {"stamina from items", {{"user_info.p_i_l", 50000}}, [] { return gLordMgr->stamina.getLordDayPower(); }},
    {"a stage's attempts",
     {{"more.campaign.dayoff.no_.BR1_4.num", 100}},
     [] { return gDungeonMgr->progress().getBattleCountByTypeAndSId(stage).retain(); }},
    {"a stage's resets",
     {{"more.campaign.dayoff.no_.BR1_4.reset", 1}},
     [] { return gDungeonMgr->progress().getResetCountByTypeAndSId(stage).retain(); }},
    {"the expedition",
     {{"more.expedition.pass", 7}},
     [] { return gExpeditionMgr->getAncientEpViewData().pass; },
     [] { gExpeditionMgr->requestAncientViewData(); }},
    {"resets of a coin store",
     {{"more.stores.tower.r_num", 3}},
     [] { return gExpeditionMgr->shop(ShOPTYPE::DUNGEON).resetsLeft(); },
     [] { gExpeditionMgr->shop(ShOPTYPE::DUNGEON).view(); }},
    {"helps with surprise boxes",
     {{"more.surpriseBoxes.helped_num", 3}},
     [] { return gMisteryBoxMgr->getOtherData().helped_num; }},
    {"free summons",
     {{"more.tavern.free_normal.num", 2}},
     [] { return SummonRecord::termsOf(SummonRecord::Type::One).freeLeft; },
     [] {
         gSummons->requestSummonView({gSummons->scope(), [](const Data&) {}});
     }},
    {"the guild's wheel",
     {{"more.guild.hunt.num", 5}},
     [] { return gTreasureHunt->counts().today_num; },
     [] { gTreasureHunt->view(); }},
    {"gifts of friends",
     {{"more.factory.today_get", 50}},
     [] { return gDiamondFactoryMgr->getCompositionTime().get; },
     [] { gDiamondFactoryMgr->updateData(); }},
    {"the king's boxes",
     {{"king_box_get", 5}},
     [] { return int(gUser->getModuleData("actorInfo")["king_box_get"].whole()); }},
    {"admirations in the arena",
     {{"more.arena.today.admired", 1}},
     [] { return int(gArenaMgr->bolAdmiredTimes()); }},
    {"admirations in the arena of all servers",
     {{"more.crossArena.today.admired", 1}},
     [] { return int(gUser->getModuleData("actorInfo")["cross_arena_red"].whole()); }},
    {"attempts in the arena",
     {{"more.arena.today.attacks", 4}},
     [] { return gArenaMgr->getAttackNums(); },
     [] { gArenaMgr->openArenaView({}, /*noOpen=*/true); }},
    {"boxes of the daily tasks",
     {{"more.daily.boxes.1", 1}},
     [] { return int(gDailyTaskMgr->boxState(1)); },
     [] { gDailyTaskMgr->getDailyTaskView(); }},
};

/// The veteran leads a guild, and has just seen a midnight.
class Midnight : public testing::Test {
protected:
    // The second `askAll()` fetches what the server counts after that midnight. From here on the
    // client holds the values of a fresh day.
    Midnight() {
        game.login("veteran");
        joinGuild(game);
        askAll();  // what the start data tell counts for the first day
        passMidnight();
        askAll();
    }

    // Kinds without `ask` get their values from the start data or by themselves. The second
    // afterwards leaves time for the answers.
    void askAll() {
        for (const Kind& kind : kinds)
            if (kind.ask) kind.ask();
        game.pass(1s);
    }
    void loginAgain() {
        game.restart();
        game.login("veteran");
    }
    /// On the server, which has begun its day everywhere, and then in the client.
    void spend(const std::vector<Spent>& counts) {
        // Both calls come before the writing. The server may reset a count when it first hears of
        // it on a new day, and would wipe out what is written here if that came later.
        loginAgain();
        askAll();
        game.server.with([&](localserver::World& world) {
            for (const auto& [way, value] : counts) {
                // `Data` refers to the record, so a change made through `part` is a change of the
                // player's state. Each way starts from the top again.
                Data part = world.accounts.begin()->second.state;
                const auto names = text::split(way, '.');
                // Goes down to the last name but one. For "more.arena.today.attacks" it passes
                // more, arena and today, and the line after the loop sets attacks.
                for (std::size_t i = 0; i + 1 < names.size(); ++i) {
                    // A record that has never been used may lack a level of the way, which is then
                    // made as an empty map.
                    if (!part[names[i]].isContainer()) part.set(names[i], Data::map());
                    part = part[names[i]];
                }
                part.set(names.back(), value);
            }
        });
        // The client has not heard of the writing. A new login makes it read the record.
        loginAgain();
    }
    void passMidnight() {
        // Jumps by just what is left of the day: at 23:50:00 these are 600 s. The frames after it
        // let the game notice.
        game.clock.pass(dayEnd() - getServerTime());
        game.pass(2s);
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
    // Declared after `game`, so it is destroyed first and listeners bound to it end before the
    // game does.
    Scope scope;
};

}  // namespace

// Compares the same values three times: on a fresh day, after the day has been used up, and after
// a night passed in each of the three ways.
TEST_F(Midnight, WhatWasSpentYesterdayIsOfferedAgain) {
    std::vector<int> fresh;
    std::vector<Spent> all;
    for (const Kind& kind : kinds) {
        // Read right after the fixture's midnight, before anything is spent.
        fresh.push_back(kind.seen());
        all.insert(all.end(), kind.spent.begin(), kind.spent.end());
    }
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"open", [&] { passMidnight(); }},
        {"in the background",
         [&] {
             game.phone.raise(Phone::toBackground);
             // Two days in one jump, so the return does not fall on the day right after the one
             // that was left.
             game.clock.pass(2 * day);
             game.phone.raise(Phone::toForeground);
             game.pass(0.1s);
         }},
        {"closed",
         [&] {
             game.clock.pass(day);
             // Here the client never sees the midnight, and the new day has to come with the
             // login.
             loginAgain();
         }},
    };
    for (const auto& [name, passNight] : ways) {
        SCOPED_TRACE(name);
        spend(all);
        askAll();
        // Proves that the spent values have reached the client. Without this the equality after
        // the night would also hold for a count that never moved.
        for (std::size_t i = 0; i < std::size(kinds); ++i)
            EXPECT_NE(kinds[i].seen(), fresh[i]) << kinds[i].name << " before midnight";
        passNight();
        askAll();
        for (std::size_t i = 0; i < std::size(kinds); ++i)
            EXPECT_EQ(kinds[i].seen(), fresh[i]) << kinds[i].name;
    }
}

TEST_F(Midnight, ScreensThatAreOpenShowTheNewDay) {
    // Fetches the scene anew at each use, because `spend()` restarts the game and a kept reference
    // would belong to the scene before.
    const auto scene = []() -> BaseScene& { return gSceneMgr->getScene(); };
    // Each entry holds a spent count, the way to a screen that shows it, and the text of one part
    // on a fresh day. With two H14S bought, for example, the shop must go back to "Limit: 0/3".
    const struct {
        std::vector<Spent> spent;
        std::function<void()> open;
        const char *part, *fresh;
    } screens[] = {
        {{{"user_info.p_i_num", 1}},
         [&] {
             scene().openView(
                 UseItemOfType{.showKind = UseItemOfType::UnderStamina, .item_type = ITEM_TYPE::PW});
         },
         "purchases",
         "Daily purchases: 1/1"},
        {{{"more.campaign.dayoff.no_.BR1_4.num", 100}},
         [&] { scene().openViewEx(StageDetail{stage}); },
         "attempts",
         "100"},
        {{{"more.tower.today.resets", 1}},
         [] { gDungeonTowerMgr->openDifficulties(); },
         "resets.value",
         "1/1"},
        {{{"more.tower.today.rev_num", 2}}, [] { gDungeonTowerMgr->enter("DG1"); }, "attempts.value", "2"},
        {{{"more.tavern.free_normal.num", 2}},
         [] { gCityMgr->openView(Summon{}); },
         "normal.btnOne.free",
         "Free (5)"},
        {{{"more.guild.hunt.num", 5}},
         [&] {
             scene().openView(GuildShopNew{});
             game.pass(1s);
             game.tap("tab4");
         },
         "draws",
         "0/5"},
        {{{"more.factory.today_get", 50}},
         [] { gDiamondFactoryMgr->openView(DiamondFactoryWindow{DiamondFactoryWindow::gift}); },
         "received",
         "0/50"},
        {{{"more.welfare.online.since", 0}},
         [&] { scene().openView(ActivitySets{"LODIN"}); },
         "online1.button",
         ""},
        {{{"more.arena.store.1.H14S.buy_num", 2}},
         [] { gArenaMgr->enterShop(1, /*overArena=*/false); },
         "good_H14S.purchases",
         "Limit: 0/3"},
        {{}, [&] { scene().openView(ActivityEntry{}); }, "EXPEDITION_A.time", "23:59:59"},
    };
    for (const auto& [spent, open, part, fresh] : screens) {
        spend(spent);
        open();
        game.pass(1.5s);
        // The old day has to be visible first, or the same text after midnight would say nothing.
        EXPECT_NE(game.text(part), fresh);
        passMidnight();
        // The screen has not been opened again in between, so it must have renewed itself.
        EXPECT_EQ(game.text(part), fresh);
    }
}

// Opens three layers, the map, the formation of a stage and a question over it. Midnight ends the
// expedition they belong to, and just the map may remain.
TEST_F(Midnight, TheFormationOfAnEndedExpeditionGivesWayToTheMap) {
    spend({{"more.expedition.soldier_num", 10}});
    gSceneMgr->getScene().openViewEx(AncientEpMap{});
    game.pass(1.5s);
    game.tap("stage1");
    game.pass(1s);
    game.tap("btnChallenge");
    game.pass(1s);
    // Makes sure that both the formation and the question are there, as their absence is what is
    // checked after midnight.
    EXPECT_TRUE(game.has("soldierPool") && game.has("btn1"));
    passMidnight();
    EXPECT_TRUE(game.has("stage1") && !game.has("soldierPool"));
    EXPECT_FALSE(game.has("btn1")) << "the question whether to buy soldiers";
}

TEST_F(Midnight, AQuestionAboutADaysPriceEndsWithTheDay) {
    const struct {
        const char* about;
        std::vector<Spent> spent;
        std::function<void()> ask;
        // False for the counterexample: a price that does not depend on the day must stay on the
        // screen, so that closing every question at midnight would fail.
        bool endsWithTheDay = true;
    } questions[] = {
        {"a stage's attempts",
         {{"more.campaign.dayoff.no_.BR1_4.num", 100}},
         [] { gSceneMgr->getScene().openViewEx(StageReset{stage}); }},
        {"an attempt in the tower",
         {{"more.tower.today.rev_num", 2}},
         [&] {
             gDungeonTowerMgr->enter("DG1");
             game.pass(1.5s);
             game.tap("btnAdd");
         }},
        {"an attempt in the arena",
         {},
         [&] {
             gArenaMgr->openArenaView();
             game.pass(1s);
             game.tap("btnAdd");
         }},
        {"the rest of a work", {}, [&] { spendDiamonds(scope, {.price = 5}, [] {}); }, false},
    };
    for (const auto& [about, spent, ask, endsWithTheDay] : questions) {
        SCOPED_TRACE(about);
        // Called even when nothing is spent, since its login also removes the question that the
        // round before may have left open.
        spend(spent);
        // The questions come in two forms, with different names for their button.
        const auto isAsked = [&] { return game.has("btn1") || game.has("btnBuy"); };
        ask();
        game.pass(1s);
        EXPECT_TRUE(isAsked());
        passMidnight();
        // The two must be opposites: a question that ends with the day is gone, and the other is
        // still asked.
        EXPECT_NE(isAsked(), endsWithTheDay);
    }
}

// The list of difficulties renews itself at midnight while the ranking lies over it. The ranking
// must still exist afterwards and must not have been covered.
TEST_F(Midnight, WhatLiesOverTheTowersDifficultiesStaysInFront) {
    gDungeonTowerMgr->openDifficulties();
    game.pass(1s);
    game.tap("btnRank");
    game.pass(1s);
    passMidnight();
    EXPECT_FALSE(gSceneMgr->getScene().getView<DungeonRank>()->isCovered());
}

TEST_F(Midnight, TheTowerSellsAttemptsAgain) {
    spend({{"more.tower.today.buy_num", 3}});
    gDungeonTowerMgr->enter("DG1");
    game.pass(1s);
    // The reference is kept across midnight, so the window has to change this button and may not
    // replace it.
    const auto& add = static_cast<const QVButton&>(game.part("btnAdd"));
    EXPECT_FALSE(add.isEnabled());
    passMidnight();
    EXPECT_TRUE(add.isEnabled());
}

// Plays four nights in three ways and compares a row of counts and red dots. A player who leaves
// the game open must end with the same as one who starts it anew each day.
TEST(MidnightInTheOpenGame, CountsLikeALogin) {
    // Each call has a game of its own, so the three runs share no progress. The first login counts
    // as a day, and four nights follow.
    const auto play = [](const std::function<void(TestGame & game)>& passNight) {
        TestGame game;
        game.login();
        for (int night = 0; night < 4; ++night) {
            passNight(game);
            game.pass(2s);
        }
        const Data player = gUser->getUserInfo();
        const WelfareTips& dots = gRedTips->welfare;
        return std::vector<std::int64_t>{gGiftMgr->loginDays(),
                                         gGiftMgr->noviceDays(),
                                         player["vip_score"].whole(),
                                         player["vip_login"].whole(),
                                         player["vip_next_score"].whole(),
                                         dots.newPlayerGift.get(),
                                         dots.taskDaily.get(),
                                         dots.rewardOnline.get(),
                                         gRedTips->sevenDays[0].get(),
                                         gRedTips->activity.arenaNums.get()};
    };
    // The measure for the other two: the program is closed and started again each day.
    const auto withNewStarts = play([](TestGame& game) {
        game.clock.pass(day);
        game.restart();
        game.login();
    });
    // One day at the first login and four after the nights make 5. This keeps the comparison from
    // passing with counts that never moved.
    EXPECT_EQ(withNewStarts.front(), 5);
    // Here the clock jumps while the game is running, without a login.
    EXPECT_EQ(play([](TestGame& game) { game.clock.pass(day); }), withNewStarts);
    EXPECT_EQ(play([](TestGame& game) {
                  game.phone.raise(Phone::toBackground);
                  game.pass(0.1s);  // the gate hears of it
                  game.clock.pass(day);
                  game.phone.raise(Phone::toForeground);
              }),
              withNewStarts);
}

// Listens for the message of a new day and counts how often it comes.
TEST_F(Midnight, ADayBeginsOnceThoughTheClockIsSetBack) {
    int days = 0;
    gEvent->addTaskListener<NewDay>(scope, [&](const auto&) { ++days; });
    passMidnight();
    EXPECT_EQ(days, 1);
    // `passMidnight()` has stopped about 2 s after midnight, so this leads back to about 8 s
    // before it. The 15 s that follow cross the same midnight again, and no second day may be
    // reported.
    gServerClock->resetServerTime(getServerTime() - 10);
    game.pass(15s);
    EXPECT_EQ(days, 1);
    // Three days in one jump are reported once, which makes 2 in all.
    game.clock.pass(3 * day);
    game.pass(2s);
    EXPECT_EQ(days, 2);
}
