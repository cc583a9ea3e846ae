/*
 * Checks how game events become task checks, and how a check changes the state of a seven-day
 * task. The first test listens to what the manager sends out for dispatched events. The second
 * leaves the events out and gives ready-made checks straight to the matching functions.
 */
#include "game/task/TaskCheckMgr.h"

#include "base/Json.h"
#include "core/messages/GlobalEvent.h"
#include "game/TestGame.h"
#include "game/lord/LordMessages.h"
#include "game/task/ChallengeMessages.h"
#include "game/task/DeedMessages.h"
#include "game/task/TaskMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

TEST(TaskCheckMgr, EachEventCountsOnceWithItsTypeAndAmount) {
    TestGame game;
    game.login();
    game.pass(1s);
    Scope scope;
    std::vector<std::string> checks;
    gTaskCheckMgr->checked.connect(scope, [&](const TaskCheck& check) {
        checks.push_back(text::of(check.isDaily ? "daily " : "", check.type, " x", check.num));
    });

    const Data three = Data::map({{"num", 3}});
    gEvent->dispatchTaskEvent(CHALLENGE_FB{three});
    // The CHALLENGE_FB above is counted already, so the manager has been listening since the
    // login. Registering again must not double its listeners: the next event still gives one
    // check.
    gTaskCheckMgr->regListener();
    gEvent->dispatchTaskEvent(CHALLENGE_TENFB{three});
    gEvent->dispatchTaskEvent(TRAIN_SOLDIER{25});
    gEvent->dispatchTaskEvent(COLLECT_RES{});
    gEvent->dispatchTaskEvent(LORD_LVUP{});
    for (const int state : {2, 3, 4}) gTaskMgr->setStateByInfo("MQ_210", Data::map({{"fn", state}}));
    gTaskCheckMgr->removeRegListener();
    gEvent->dispatchTaskEvent(PUB_DRAW{});
    EXPECT_THAT(checks,
                ElementsAre("daily 1 x3", "daily 1 x10", "daily 6 x25", "daily 4 x1", "12 x1", "5 x1"));
}

TEST(TaskCheckMgr, SevenDayTasksTakeTheirNewStateByCheckType) {
    TestGame game;
    game.login("veteran");
    // The check's own amount of 10 takes a state from 2 to 12, while type 51 adds the 4 inside the
    // battle and goes from 2 to 6.
    const auto battle = [](const char* json) {
        return TaskCheck{.type = 1, .num = 10, .battle = readJson(json).data};
    };
    const TaskCheck won = battle(R"({"win": 1, "stage_id": "BR1_4", "dungeon_type": 1, "num": 4})");
    const TaskCheck lost = battle(R"({"win": 2, "stage_id": "BR1_4", "dungeon_type": 1})");
    // An empty state means that the check leaves the task alone. That is not the same as an
    // unchanged number: type 41 gives back its old 3. Type 49 takes the 8000 as it is and does not
    // add it to its 5.
    constexpr std::nullopt_t same = std::nullopt;
    const struct {
        CheckedTask task;
        TaskCheck check;
        std::optional<std::int64_t> state;
    } cases[] = {
        {{1, true, "20", "", 2}, lost, 12},
        {{35, false, "BR1_4"}, won, 1},
        {{35, false, "BR1_4"}, lost, same},
        {{35, false, "BR6_1"}, won, same},
        {{36, true, "20", "BR1_4", 2}, won, 12},
        {{36, true, "20", "BR1_3", 2}, won, same},
        {{51, true, "20", "", 2}, won, 6},
        {{51, true, "20", "", 2}, lost, same},
        {{52, true, "20", "", 2}, won, same},
        {{39, true, "20", "", 2}, {.type = 28, .num = 10, .summonType = 4}, 12},
        {{39, true, "20", "", 2}, {.type = 28, .summonType = 1}, same},
        {{57, false, "1"}, {.type = 23, .battle = won.battle}, same},
        {{41, true, "5", "", 3}, {.type = 30}, 3},
        {{48, true, "10"}, {.type = 5}, 7},
        {{12, true, "30"}, {.type = 12}, 20},
        {{49, true, "9000", "", 5}, {.type = 49, .sword = 8000}, 8000},
    };
    for (const auto& [task, check, state] : cases) {
        EXPECT_TRUE(bolCheckTypeMatch(check.type, task.task_ck_type)) << task.task_ck_type;
        EXPECT_EQ(checkTaskMatchLocal(task, check), state) << task.task_ck_type << " " << task.condition;
    }
    // The match has a direction: a check of type 1 fits a task of type 35, but not the other way
    // round.
    EXPECT_FALSE(bolCheckTypeMatch(35, 1));
}
