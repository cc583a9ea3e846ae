/*
 * Takes a new account through a fixed line of main tasks by calling managers and proxies directly,
 * without touching the screen. playLedTasks adds the beginner, logs him in and ends the running
 * guide before a Player walks the table in doLedTasks. Each task is accepted, worked on, waited
 * for and rewarded before the next begins, so the table must follow the order in which the game
 * offers its tasks. The restart and second login come only after the whole line has succeeded.
 */
#include "game/guide/LedTasks.h"
#include "game/hero/summon/SummonRecord.h"

#include "battle/BattleBase.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/CityMgr.h"
#include "game/general/HManagerCommand.h"
#include "game/guide/TestSteps.h"
#include "game/hero/HeroMgr.h"
#include "game/login/NewPlayer.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/TaskMgr.h"
#include "game/world/WorldMessages.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

struct Player {
    // The condition is asked before any time passes, so one that already holds costs nothing.
    // Otherwise it is asked again every 0.2s of game time, for 20s at most.
    void waitFor(const std::function<bool()>& isThere) {
        for (int tries = 0; tries < 100 && !isThere(); ++tries) game.pass(0.2s);
        ASSERT_TRUE(isThere());
    }
    void build(const char* id, int slot) {
        gCityMgr->orders.build({.build_id = id, .slot = slot});
        game.pass(0.3s);
        const Building* building = gCityMgr->buildings.getBuildingById(slot);
        // A build order that was refused leaves no building in the slot, and the next line would
        // dereference null.
        ASSERT_TRUE(building);
        gCityMgr->orders.finishForFree(*building);
    }
    void draw(SummonRecord::Type type) {
        gSummons->requestSummon(type, {scope, [](auto) {}});
    }
    /// Nobody casts an ultimate.
    void fight(const char* stage) {
        gBattleMgr->startBattleToServer(
            {.battle_type = battle::BATTLE_TYPE::PVE_DUNGEON, .b_id = stage, .form = 1});
        // A fatal assertion leaves only the function it stands in. Without this wrapper a battle
        // that never starts would go on to the null battle below.
        ASSERT_NO_FATAL_FAILURE(waitFor([] { return gBattleMgr->runningBattle(); }));
        game.pass(1s);
        gBattleMgr->runningBattle()->runToEnd();
        game.pass(2s);
        gBattleMgr->quitBattleScene();
        waitFor([] { return gSceneMgr->getScene().getSceneId() == SceneId::CityScene; });
    }
    void promote(const char* hero) {
        gHeroMgr->ranks.wearMilitarySetAll(hero);
        game.pass(0.3s);
        gHeroMgr->ranks.upgradeMilitary(hero);
    }

    void doLedTasks();

    TestGame& game;
    Scope scope;
};

void Player::doLedTasks() {
    using enum SummonRecord::Type;
    const std::pair<const char*, std::function<void()>> line[] = {
        {"MQ_10", [&] { build("B11", 45); }},
        {"MQ_11", [&] { build("B3", 73); }},
        {"MQ_12", [] { gCityMgr->harvests.push(74, "R"); }},
        {"MQ_20", [&] { draw(One); }},
        {"MQ_30", [&] { fight("BR1_1"); }},
        {"MQ_40", [] { gHeroMgr->ranks.wearMilitarySetAll("H21"); }},
        {"MQ_50", [&] { build("B7", 43); }},
        {"MQ_51", [] { _GPHP<HBarracksProxy>()->requestTrainSoldier("43", "S1", 150, false); }},
        {"MQ_60", [] { _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh("43", true); }},
        {"MQ_71", [&] { draw(OneTop); }},
        {"MQ_74", [&] { fight("BR1_2"); }},
        {"MQ_78", [&] { draw(One); }},
        {"MQ_80", [&] { fight("BR1_3"); }},
        {"MQ_100", [] { _GPHP<HManagerProxy>()->guideAutoCollectRes(); }},
        {"MQ_110", [&] { promote("H21"); }},
        {"MQ_151", {}},
    };
    for (const auto& [id, work] : line) {
        SCOPED_TRACE(id);
        ASSERT_EQ(gTaskMgr->getNowMQTaskId(), id);
        const auto isDone = [id = id] { return gTaskMgr->bolMainTaskFinishAndCanGetReward(id); };
        gTaskMgr->requests.acceptTaskRequest(id);
        game.pass(0.3s);
        // A task with work must still be open after it is accepted, and one without work must be
        // finished already. MQ_151 has an empty function, so !work is true and isDone() must be
        // true at once.
        ASSERT_EQ(isDone(), !work);
        if (work) ASSERT_NO_FATAL_FAILURE(work());
        ASSERT_NO_FATAL_FAILURE(waitFor(isDone));
        gTaskMgr->requests.getTaskRewardRequest(id);
        game.pass(0.5s);
    }
}

}  // namespace

void playLedTasks(TestGame& game, const std::string& uid) {
    addBeginner(game, uid);
    game.login(uid);
    dismissGuide();
    ASSERT_NO_FATAL_FAILURE(Player{game}.doLedTasks());
    game.restart();
    game.login(uid);
}
