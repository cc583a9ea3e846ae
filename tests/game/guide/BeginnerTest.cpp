/*
 * Plays a new player's start through the led tasks, and checks that a guest cannot take over an
 * existing account.
 */
#include "engine/TestDisplay.h"
#include "game/TestGame.h"
#include "game/guide/LedTasks.h"
#include "game/login/GuestAccount.h"
#include "game/login/NewPlayer.h"
#include "game/lord/UserLordMgr.h"
#include "game/platform/SignIn.h"
#include "game/task/TaskMgr.h"

#include <gtest/gtest.h>

namespace {

struct Beginner : testing::Test {
    TestDisplay display{1136, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(Beginner, CanPayAndDoEveryLedTaskAndWinsItsStages) {
    // A fatal failure inside the helper ends just the helper; this wrapper stops the test too.
    ASSERT_NO_FATAL_FAILURE(playLedTasks(game, "ann"));
    gTaskMgr->requests.acceptTaskRequest("MQ_160");
    game.pass(0.3s);
    EXPECT_EQ(gTaskMgr->getNowMQTask()->state, TaskState::Accept) << "its lord level is reached";
}

TEST_F(Beginner, AGuestWhoAsksForTheGrownAccountIsNone) {
    expectNewPlayers(game);
    game.store.set(guestAccountKey, "grown");
    loginAsGuest();
    game.pass(5s);
    // The lord level tells the new guest from the grown account.
    EXPECT_EQ(gLordMgr->getLordLv(), 10);
}
