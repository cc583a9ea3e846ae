/*
 * Runs the task manager in a logged-in game against the local server, from accepting a task
 * through its progress to the reward. The fixture logs in and then notes the task events it hears
 * in one list, so that tests can compare their order. State comes in by three routes: changing the
 * server's record and logging in again, giving the client alone a login section, or updating the
 * client's records. After the last two the server knows nothing of the change, so those tests look
 * at the client only.
 */
#include "game/task/TaskMgr.h"

#include "base/Json.h"
#include "battle/BattleBase.h"
#include "core/messages/GlobalEvent.h"
#include "core/messages/PlotEvents.h"
#include "core/player/GuideState.h"
#include "core/player/LoginData.h"
#include "game/TestGame.h"
#include "game/city/CityMgr.h"
#include "game/formation/PreWarMessages.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordViewMessages.h"
#include "game/lord/UserLordMgr.h"
#include "game/stage/UserBattleMgr.h"
#include "game/task/GrowthConditions.h"
#include "game/task/TaskEventMessages.h"
#include "game/task/TaskTables.h"
#include "localserver/Actions.h"
#include "localserver/task/Goals.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

constexpr auto handIn = "TaskAction.getTaskReward";

struct TaskMgrTest : testing::Test {
    TaskMgrTest() { logIn(); }

    void logIn() {
        game.login();
        game.pass(1s);
        // Listening starts only after the login has settled, so the events that it raises before
        // this point are not in heard.
        hear<TaskStart, TaskAccept, TaskComplete, TaskOver>();
        hear<CHANGE_MAIN_TASK_ID, FINISH_ALL_MAIN_TASK_ID, FINISH_ALL_BRANCH_TASK_ID,
             FINISH_ALL_GROW_TASK_ID>();
    }
    void logInAgain() {
        game.restart();
        logIn();
    }
    /// Lays entries over the server's record of the tasks.
    void logInWith(const char* tasks) {
        game.server.with([&](localserver::World& world) {
            // Nothing is written back after the loop, so this counts on record sharing its
            // contents with the account's state. An entry replaces all that stood under its key.
            Data record = world.accounts.begin()->second.state["more"]["tasks"];
            for (const auto& [key, value] : readJson(tasks).data.entries()) record.set(key, value);
        });
        logInAgain();
    }
    /// The client alone takes this section.
    static void load(const char* section) {
        gTaskMgr->onLogin({.sections = Data::map({{"task_data", readJson(section).data}})}, {});
    }
    static void update(const char* records) { gTaskMgr->updateTaskInfo(readJson(records).data); }
    void accept(const char* id) {
        gTaskMgr->requests.acceptTaskRequest(id);
        game.pass(0.2s);
    }
    void complete(const char* id) {
        gTaskMgr->requests.getTaskRewardRequest(id);
        game.pass(0.2s);
    }
    static TaskState stateOf(const char* id) {
        return gTaskMgr->find(id) ? gTaskMgr->find(id)->state : TaskState{};
    }
    static std::map<std::string, std::string> owned() {
        std::map<std::string, std::string> all{{"exp", text::of(gLordMgr->experience.getLordExp())}};
        for (const Data& part : {gItemMgr->bag(), gUser->getUserInfo()["score"]})
            for (const auto& [code, count] : part.entries()) all[code] = text::of(count.whole());
        // Equipment is keyed by idu, so two pieces with the same id stay two entries. A test that
        // wants a kind of piece looks for the value, as with EQ1_3.
        for (const EquipPiece& piece : gLordMgr->equipment.pieces(EquipPlace::Bag)) all[piece.idu] = piece.id;
        return all;
    }

    template <class... Events>
    void hear() {
        const auto note = [this](const auto& event) {
            heard.emplace_back(typeName<std::decay_t<decltype(event)>>());
            if constexpr (requires { event.task; }) heard.back() += " " + event.task;
        };
        (gEvent->addTaskListener<Events>(scope, note), ...);
    }

    TestGame game;
    Scope scope;
    std::vector<std::string> heard;
};

}  // namespace

TEST_F(TaskMgrTest, ATaskIsAcceptedTurnsCompleteWhenTheWorkEndsAndIsHandedIn) {
    const auto offered = gTaskMgr->getTasksOfNpc("10001").offered;
    ASSERT_EQ(offered.size(), 2u);
    EXPECT_EQ(offered[0].title.text, "[Main]  More Timber  (0/1)  (New)");
    EXPECT_EQ(offered[1].id, "BQ_30");

    accept("MQ_210");
    EXPECT_EQ(gTaskMgr->getTasksOfNpc("10001").doing.size(), 1u);
    game.clock.pass(100);  // the queue is busy at first
    game.pass(2s);
    ASSERT_TRUE(gCityMgr->orders.levelUp(*gCityMgr->buildings.getBuildingByBuildId("B3")));
    game.pass(1s);
    EXPECT_EQ(stateOf("MQ_210"), TaskState::Accept);
    game.clock.pass(100);
    game.pass(2s);
    EXPECT_EQ(gTaskMgr->getTasksOfNpc("10001").complete.size(), 1u);

    // Two requests for the same task go out with no time between them for an answer. The second
    // must not reach the server, or the reward would be asked for twice.
    gTaskMgr->requests.getTaskRewardRequest("MQ_210");
    complete("MQ_210");
    EXPECT_EQ(game.server.received(handIn).size(), 1u);
    EXPECT_FALSE(gTaskMgr->getView<GainReward>());
    game.pass(0.8s);
    EXPECT_TRUE(gTaskMgr->getView<GainReward>());
    EXPECT_TRUE(game.has("reward_W")) << "resources are shown beside the items";
    EXPECT_THAT(heard, ElementsAre("TaskAccept MQ_210", "TaskComplete MQ_210", "TaskOver MQ_210",
                                   "TaskStart MQ_220", "CHANGE_MAIN_TASK_ID"));
    EXPECT_EQ(gTaskMgr->getNowMQTaskId(), "MQ_220");
}

TEST_F(TaskMgrTest, RewardsAreTheSameOnTheClientAndAfterANewLogin) {
    logInWith(R"({"main": "MQ_160"})");
    const auto atFirst = owned();
    accept("MQ_160");
    complete("MQ_160");
    complete("GD_141");
    EXPECT_EQ(game.server.received(handIn)[0]["get_c"].whole(), 1);
    EXPECT_EQ(gNewServerActivityMgr->getData().at("lord_lv").now, text::of(gLordMgr->getLordLv()));
    EXPECT_FALSE(game.server.received(handIn)[1].has("get_c"));
    const auto booked = owned();
    // Without this, the comparison after the new login could pass with no reward booked at all.
    EXPECT_NE(booked, atFirst);
    EXPECT_THAT(booked, testing::Contains(testing::Pair(testing::_, "EQ1_3")));

    logInAgain();
    EXPECT_EQ(owned(), booked);
    EXPECT_EQ(gTaskMgr->getNowMQTaskId(), "MQ_170");
    // The growth chain does not run by rising numbers: GD_90 follows GD_141.
    EXPECT_EQ(gTaskMgr->getNowGDTaskId(), "GD_90");
    EXPECT_EQ(gTaskMgr->getNowBranchTask(), "BQ_30");
    EXPECT_EQ(game.store.whole("CurrentTaskId"), 170);
}

TEST_F(TaskMgrTest, ProgressRidesOnTheActionAndTheHandInAnnouncesItsFunction) {
    logInWith(R"({"main": "MQ_170"})");
    accept("MQ_170");
    EXPECT_EQ(stateOf("MQ_170"), TaskState::Accept);
    // The test sends no task request after this: wearing the piece must itself bring the progress,
    // within 0.1 seconds.
    gLordMgr->equipment.wear("e2");
    game.pass(0.1s);
    EXPECT_EQ(stateOf("MQ_170"), TaskState::Complete);
    complete("MQ_170");
    EXPECT_TRUE(gTaskMgr->getView<NewFunctions>());
    EXPECT_TRUE(gTaskMgr->bolFinishTask("MQ_170"));
}

TEST_F(TaskMgrTest, WhatHappensInABattleWaitsForItsEnd) {
    const auto waitFor = [&](const std::function<bool()>& isThere) {
        // Polls in steps of 0.1 seconds, at most 200 of them, which is 20 seconds of game time.
        // The condition is asked once more at the end, so a change in the last step still counts.
        for (int tries = 0; tries < 200 && !isThere(); ++tries) game.pass(0.1s);
        return isThere();
    };
    logInWith(R"({"main": "MQ_30"})");
    accept("MQ_30");
    gTaskMgr->openView(
        FormationPreWar{{.battleType = battle::BATTLE_TYPE::PVE_DUNGEON, .stageData = {.index = "BR1_1"}}});
    game.pass(1s);
    game.tap("btnChallenge");
    game.pass(0.6s);
    game.tap("btn1");
    ASSERT_TRUE(waitFor([] { return gBattleMgr->runningBattle(); }));

    // This reward is asked for while the battle runs. Its view must stay away until the city scene
    // is back, where the last waitFor finds it.
    complete("GD_141");
    game.pass(1s);
    EXPECT_FALSE(gTaskMgr->getView<GainReward>());
    gBattleMgr->runningBattle()->runToEnd();
    ASSERT_TRUE(waitFor([&] { return game.has("btnConfirm"); }));
    game.pass(2s);
    // The battle has ended, but the progress of MQ_30 is still held back; entering the city
    // releases it.
    EXPECT_EQ(stateOf("MQ_30"), TaskState::Accept);
    gSceneMgr->enterMainCity();
    EXPECT_TRUE(waitFor([] { return stateOf("MQ_30") == TaskState::Complete; }));
    EXPECT_TRUE(waitFor([] { return gTaskMgr->getView<GainReward>(); }));
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
}

TEST_F(TaskMgrTest, ARefusalLeavesTheTaskAsItWasAndCanBeTriedAgain) {
    std::vector<bool> answers;
    const TaskRequests::Answered note{scope, [&](bool agreed) { answers.push_back(agreed); }};
    // Each refusal serves for one request: the first round meets it and the second is agreed to,
    // hence two false answers and then two true ones.
    game.server.upset("TaskAction.acceptTask", {.refusal = "word_notAllowed"});
    game.server.upset(handIn, {.refusal = "word_notAllowed"});
    for (const TaskState expected : {TaskState::Get, TaskState::Accept}) {
        EXPECT_EQ(gTaskMgr->getNowGDTaskId(), "GD_141");
        gTaskMgr->requests.acceptTaskRequest("BQ_30", note);
        gTaskMgr->requests.getTaskRewardRequest("GD_141", note);
        game.pass(0.2s);
        EXPECT_EQ(stateOf("BQ_30"), expected);
    }
    EXPECT_THAT(answers, ElementsAre(false, false, true, true));
    EXPECT_EQ(game.store.whole("CurrentTaskId"), 30);
}

TEST_F(TaskMgrTest, RecordsApplyByTheirNumbersAndBadOnesAreLeftOut) {
    update(R"({"MQ_210": {"fn": 3}, "GD_60": {"fn": 3}, "MQ_x": {"fn": 1}, "BQ_7": {"fn": 5}, "BQ_8": {},
               "BQ_40": {"fn": 1, "params": [{"arena": 2}]}, "BQ_30": {"fn": 2, "params": [{"arena": 5}]}})");
    // Events come by rising task number, 30, 40, 210, and not in the order of the JSON. MQ_x has
    // no number, BQ_7 has state 5 and BQ_8 has no state, so these raise nothing, and neither does
    // GD_60.
    EXPECT_THAT(heard, ElementsAre("TaskAccept BQ_30", "TaskStart BQ_40", "TaskComplete MQ_210"));
    EXPECT_EQ(gTaskMgr->find("MQ_210")->getNum(), 5);
    EXPECT_EQ(gTaskMgr->find("BQ_40")->getNum(), 0);
    EXPECT_EQ(gTaskMgr->find("BQ_30")->getCount()->done, 1);
    EXPECT_EQ(gTaskMgr->getNowBranchTask(), "BQ_30");
}

TEST_F(TaskMgrTest, ATaskThatTheServerRewardsUnaskedPaysAndMovesOn) {
    update(R"({"MQ_210": {"fn": 2}})");
    heard.clear();
    const double before = gItemMgr->getItemById("SPD2");
    // The record jumps from state 2 to 4, yet TaskComplete is still raised before TaskOver. Unlike
    // after a hand-in, the next task starts before both.
    gTaskMgr->updateTaskInfo(readJson(R"({"MQ_210": {"fn": 4}})").data, true);
    EXPECT_THAT(heard, ElementsAre("TaskStart MQ_220", "CHANGE_MAIN_TASK_ID", "TaskComplete MQ_210",
                                   "TaskOver MQ_210"));
    EXPECT_EQ(gItemMgr->getItemById("SPD2"), before + 3);
    EXPECT_EQ(gLordMgr->experience.getLordExp(), 306) << "the battle's verdict has brought it";
}

TEST_F(TaskMgrTest, AfterTheLastMainTaskTheGuideStaysOver) {
    logInWith(R"({"main": "MQ_340", "states": {"MQ_340": 3}})");
    heard.clear();
    complete("MQ_340");
    EXPECT_THAT(heard, ElementsAre("TaskOver MQ_340", "FINISH_ALL_MAIN_TASK_ID"));
    // The first round looks at the state right after the hand-in, the second at what a new login
    // makes of the server's record.
    for (int login = 0; login < 2; ++login) {
        EXPECT_EQ(gTaskMgr->getNowMQTaskId(), "");
        EXPECT_TRUE(isGuideOver() && isGuideFinished() && gTaskMgr->guideLine.isAutoOpenMap());
        if (login == 0) logInAgain();
    }
}

TEST_F(TaskMgrTest, TheGuideLineGoesByTheNumberOfTheMainTask) {
    // Neighbouring rows enclose each step: the guide is over at 152 but not at 151, and finished
    // at 160 but not at 152. For the way to the castle the state counts too, as MQ_203 gives false
    // in state 1 and true in state 2. An empty list of main tasks reads as everything done, while
    // a null section leaves isOver false.
    const struct {
        const char* section;
        bool isOver, isFinished, isFirstEquip, isOnWayToCastle;
    } cases[] = {
        {R"({"main_task": {"MQ_151": {"fn": 3}}})", false, false, false, false},
        {R"({"main_task": {"MQ_152": {"fn": 1}}})", true, false, false, false},
        {R"({"main_task": {"MQ_160": {"fn": 1}}})", true, true, false, false},
        {R"({"main_task": {"MQ_170": {"fn": 1}, "MQ_20": {"fn": 1}}})", true, true, true, false},
        {R"({"main_task": {"MQ_203": {"fn": 1}}})", true, true, false, false},
        {R"({"main_task": {"MQ_203": {"fn": 2}}})", true, true, false, true},
        {R"({"main_task": []})", true, true, true, true},
        {"null", false, true, true, true},
    };
    for (const auto& expected : cases) {
        load(expected.section);
        SCOPED_TRACE(expected.section);
        EXPECT_EQ(isGuideOver(), expected.isOver);
        EXPECT_EQ(isGuideFinished(), expected.isFinished);
        EXPECT_EQ(gTaskMgr->guideLine.isFirstEquip(), expected.isFirstEquip);
        EXPECT_EQ(gTaskMgr->guideLine.isGoMainCityAndLvUpToThree(), expected.isOnWayToCastle);
    }
}

TEST_F(TaskMgrTest, EveryOpenGrowthChainIsWatched) {
    load(R"({"grow_task": {"GD_500": 1, "GD_560": 1, "GD_141": 1}})");
    EXPECT_EQ(gTaskMgr->getNowGDTaskId(), "GD_141");
    EXPECT_TRUE(gTaskMgr->bolFinishTask("GD_90")) << "by number, not by chain";
    EXPECT_FALSE(gTaskMgr->bolFinishTask("GD_500") || gTaskMgr->bolFinishTask("GD_561"));

    gTaskMgr->openNextTask("GD_141");
    // GD_560 has no successor, but FINISH_ALL_GROW_TASK_ID is not raised while GD_90 and GD_500
    // are open. It comes below, where GD_560 is the only open task.
    gTaskMgr->openNextTask("GD_560");
    EXPECT_EQ(stateOf("GD_90"), TaskState::Accept);
    gLordMgr->setLordLv(15);
    EXPECT_EQ(stateOf("GD_500"), TaskState::Complete);
    EXPECT_THAT(heard, IsEmpty());

    load(R"({"grow_task": {"GD_560": 1}})");
    gTaskMgr->openNextTask("GD_560");
    EXPECT_THAT(heard, ElementsAre("FINISH_ALL_GROW_TASK_ID"));
}

TEST_F(TaskMgrTest, GrowthConditionsGiveTheirProgress) {
    using enum GrowthType;
    // With num above 1 the target is num, and reached counts what has the level; with num 1 the
    // target is the level itself. So HeroLevel 5 with num 2 gives 2 of 2, but level 9 with num 1
    // gives 0 of 9. Type 19 gives 0 of 0 and must still not count as met.
    const struct {
        GrowthCondition condition;
        bool isMet;
        int reached, target;
    } cases[] = {
        {{Building, "B1", 2, 1}, true, 5, 2},
        {{Building, "B6", 4, 1}, false, 3, 4},  // being raised
        {{Building, "B8", 1, 1}, false, 0, 1},
        {{Building, "build", 5, 3}, false, 2, 3},
        {{Technology, "TCM1", 2, 1}, true, 2, 2},
        {{Technology, "TCD1", 1, 1}, false, 0, 1},  // being researched
        {{Soldier, "S1", 1}, true, 1, 1},
        {{Soldier, "S9", 1}, false, 0, 1},
        {{HeroLevel, "hero", 5, 2}, true, 2, 2},
        {{HeroLevel, "hero", 9, 1}, false, 0, 9},
        {{HeroStar, "hero", 2, 1}, true, 2, 2},
        {{HeroStar, "hero", 3, 1}, false, 0, 3},
        {{HeroSkill, "hero", 5, 1}, true, 8, 5},
        {{HeroSkill, "hero", 9, 1}, false, 8, 9},
        {{HeroRank, "hero", 1, 3}, true, 3, 3},
        {{LordLevel, "lord", 11, 1}, false, 10, 11},
        {{EquipStrength, "EQ", 3, 2}, false, 1, 2},
        {{EquipQuality, "EQ", 3, 2}, true, 2, 2},
        {{Talent, "G1", 3, 1}, true, 3, 3},
        {{Talent, "G9", 1, 1}, false, 0, 1},
        {{GrowthType(19), "hero", 1, 1}, false, 0, 0},
    };
    for (const auto& [condition, isMet, reached, target] : cases) {
        // The same condition is written out as a row, the form that the server's check takes. The
        // Soldier cases leave num out, and their row still carries 1.
        const Data params =
            Data::map({{condition.key, condition.level}, {"num", std::max(1, condition.num)}});
        const Data row =
            Data::map({{"type", Data::list({condition.type})}, {"params", Data::list({params})}});
        SCOPED_TRACE(writeJson(row));
        EXPECT_EQ(evaluate(condition).isMet, isMet);
        EXPECT_EQ(evaluate(condition).reached, reached);
        EXPECT_EQ(condition.getParamsTimes(), target);

        // Holds the server's own verdict, not whether both sides agree: for an unmet condition it
        // has to stay false. If the two differed, the client could show a task as complete that
        // the server does not.
        bool serverAgrees = false;
        game.server.with([&](localserver::World& world) {
            localserver::Caller caller{world, game.clock.now(), &world.accounts.begin()->second, {}};
            serverAgrees = localserver::meetsGrowthTask(caller, row);
        });
        EXPECT_EQ(serverAgrees, isMet);
    }
}
