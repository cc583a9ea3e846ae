// The shipped tutorial up to free play, by a player who knows nothing of its table.

#include "base/Files.h"
#include "core/language/LangManager.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/Holdings.h"
#include "game/guide/GuidedPlayer.h"
#include "game/guide/TestSteps.h"
#include "game/guide/views/LedMask.h"
#include "game/hero/HeroMgr.h"
#include "game/login/NewPlayer.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMgr.h"

#include <set>

namespace {

// Members are built in the order of their declaration: the display stands before the game starts,
// and the player gets a reference to a game that exists. The derived fixtures below change only
// the device or add a parameter.
class Tutorial : public testing::Test {
protected:
    explicit Tutorial(TestDevice device = {.developerTools = false}) : game(std::move(device)) {}

    // Plays in two stages, so that the phone can go to the background and return while the last
    // reward is on offer. The interlude is passed to both stages and therefore has to keep its own
    // state between them.
    void play(const GuidedPlayer::Interlude& interlude = {}) {
        ASSERT_NO_FATAL_FAILURE(player.playUntil("btnRec", interlude));
        for (const char* event : {Phone::toBackground, Phone::toForeground}) game.phone.raise(event);
        game.pass(1s);  // the server, asked anew, counts the reward that he hasn't taken yet
        ASSERT_NO_FATAL_FAILURE(player.play(interlude));
        expectFreePlay();
    }
    void beginAtTheLoginScreen() {
        expectNewPlayers(game);
        player.signIn();
        EXPECT_TRUE(game.has("foreword"));
    }
    void beginInTheCity() {
        addBeginner(game, uid);
        game.login(uid);
    }
    void restart() {
        game.restart();
        game.login(uid);
    }

    TestDisplay display{960, 640, pixelsForPictures()};
    TestGame game;
    GuidedPlayer player{game};
    const std::string uid = "ann";

private:
    // Checks the end of the tutorial from several sides: the next main task, no running step, the
    // chosen name, a map that moves, the requests sent and the client's agreement with the server.
    void expectFreePlay() {
        EXPECT_EQ(gTaskMgr->getNowMQTaskId(), "MQ_160");
        EXPECT_EQ(runningIds(*gGuideMgr), "");
        EXPECT_EQ(gLordMgr->getLordName(), "Maud");
        const float castle = game.box("building1").x;
        game.drag("cityView", {-100, 0}, 1s);  // fails under a mask
        // The drag goes 100 to the left, so the castle must follow by as much, give or take 15. A
        // castle that stayed where it was would miss by 100.
        EXPECT_NEAR(game.box("building1").x, castle - 100, 15);
        EXPECT_EQ(game.server.received("FeedAction.lottery").size(), 3u);
        // Three draws and sixteen rewards are also what the table in doLedTasks comes to. A reward
        // asked for twice would raise the count.
        EXPECT_EQ(game.server.received("TaskAction.getTaskReward").size(), 16u);
        expectClientEqualsServer(game);
        for (const char* button : {"BARRIERALL", "SECOND_QUEUE", "INCREASE"})
            EXPECT_TRUE(game.has(button)) << button;
        for (const char* hero : {"H21", "H16", "H12"}) EXPECT_TRUE(gHeroMgr->store.find(hero)) << hero;
    }
};

struct TutorialOfADeveloper : Tutorial {
    TutorialOfADeveloper() : Tutorial({.developerTools = true}) {}
};

/// At every third step, from the first, second or third on: together at each.
struct TutorialWithRestarts : Tutorial, testing::WithParamInterface<int> {};

}  // namespace

TEST_F(Tutorial, IsPlayedStraightThroughToTheFirstTaskThatThePlayerTakesHimself) {
    const double start = game.clock.now();
    beginAtTheLoginScreen();
    ASSERT_NO_FATAL_FAILURE(play());
    RecordProperty("gameSeconds", static_cast<int>(game.clock.now() - start));

    // The first two taps open the task and its frame, the last two go through two lines of dialog.
    // The pause after each lets the next part appear before it is tapped.
    for (const char* part : {"MQ_160", "frame.MQ_160", "html", "html"}) {
        game.tap(part);
        game.pass(1.1s);
    }
    EXPECT_FALSE(game.has("html"));
    EXPECT_EQ(gTaskMgr->getNowMQTask()->state, TaskState::Accept);
}

TEST_F(TutorialOfADeveloper, LeavesARecordOfTheFunnel) {
    loginNewPlayer(game, "a1");
    ASSERT_NO_FATAL_FAILURE(play());

    // The story's events have the highest numbers. From the choice of lord on, the funnel only rises.
    std::vector<int> funnel;
    const Data record = readJson(files::read(engine().writableFolder() + "/recordLocal").value()).data;
    for (const Data& event : record.values()) funnel.push_back(std::stoi(event["eventId"].text()));
    const auto choice = std::ranges::find(funnel, 20);
    // Without the choice in the record the range below would be empty, and an empty range counts
    // as sorted.
    ASSERT_NE(choice, funnel.end());
    // is_sorted lets equal neighbours pass, so an event written twice in a row is accepted, but a
    // step back is not.
    EXPECT_TRUE(std::is_sorted(choice, funnel.end())) << testing::PrintToString(funnel);
    EXPECT_EQ(funnel.back(), 2820);
}

TEST_F(Tutorial, LeadsAPlayerWhoSawNoStoryAndTouchesWhatHeShouldNot) {
    loginNewPlayer(game, "a2");
    play([&](const std::string& step) {
        // There is nothing to touch wrongly without a mask, or with one whose opening is as large
        // as the mask itself. The order matters, as ledMask() is asked only once the mask is known
        // to be there.
        if (!game.has("ledMask") || player.ledMask().opening() == player.ledMask().box()) return false;
        // Points near the edges and one in the middle of the 960 by 640 screen. One that lies
        // inside the opening is left out, because it would be the right touch.
        for (const Vec2 point : {Vec2{60, 60}, Vec2{60, 600}, Vec2{480, 320}, Vec2{920, 610}})
            if (!player.ledMask().opening().contains(point)) engine().touches().tap(point);
        game.phone.raise(Phone::toForeground);  // he has looked away
        game.key("Escape");
        game.pass(0.5s);
        game.tap("btnCancel");  // he doesn't want to leave the game
        game.pass(0.5s);
        // If the step has changed meanwhile, the touch that the player had in mind is out of date,
        // and true sends him to look again.
        if (player.leadingStep() != step) return true;
        engine().touches().tap(player.ledMask().opening().centre());  // the first of a double tap
        return false;
    });
}

TEST_P(TutorialWithRestarts, GoesOnWhereItWas) {
    player.hearsOfEveryStep = true;
    beginAtTheLoginScreen();
    std::set<std::string> seen;
    play([&](const std::string& step) {
        // The step is inserted before the count is taken, and a step met again after a restart
        // isn't counted twice. With parameter 1 the restarts come at the 1st, 4th and 7th new
        // step, with 0 at the 3rd, 6th and 9th.
        if (!seen.insert(step).second || int(seen.size()) % 3 != GetParam()) return false;
        game.restart();
        player.signIn();
        if (game.has("btnSkip")) game.tap("btnSkip");  // he has seen the pictures
        return true;
    });
}
INSTANTIATE_TEST_SUITE_P(, TutorialWithRestarts, testing::Range(0, 3));

TEST_F(Tutorial, WaitsTenMinutesForEveryTouch) {
    beginAtTheLoginScreen();
    std::string waitedAt;
    play([&](const std::string& step) {
        // The exchange stores this step and hands back the one before. After a wait the player
        // looks again and the same step comes back: it now equals waitedAt, so he goes on instead
        // of waiting forever.
        if (std::exchange(waitedAt, step) == step) return false;
        game.clock.pass(600);
        game.pass(1.5s);
        return true;
    });
}

TEST_F(Tutorial, GoesOnAfterARefusedBuildingABattleThatWasLeftAndALostGate) {
    // The refused order must end in the prompt for a restart, which is what the next playUntil
    // waits for.
    game.server.upset("BuildingAction.add", {.refusal = "err_code_9"});
    beginInTheCity();
    ASSERT_NO_FATAL_FAILURE(player.playUntil("restartPrompt"));
    restart();

    ASSERT_NO_FATAL_FAILURE(player.playUntil("btnPause"));
    game.pass(2s);
    game.tap("btnPause");
    game.tap("btnQuit");
    std::set<std::string> stepsToCut{"G5001", "G5014"};  // before he is led to the map, and before he marches
    const auto cut = [&](const std::string& step) {
        EXPECT_FALSE(game.has("html") && game.text("html") == _T("guide_dialog_MQ_30_place").text)
            << "she stands on the field already";
        // Erasing makes each cut happen once: the step erases 1 the first time and 0 when it comes
        // again after the connection was lost.
        const bool isCut = stepsToCut.erase(step) > 0;
        if (isCut) game.server.dropConnections();
        return isCut;
    };
    game.server.upset("Req_Login", {.silent = true}, 9);  // the gate lets nobody in any more
    ASSERT_NO_FATAL_FAILURE(player.playUntil("restartPrompt", cut));
    game.server.calm();
    game.server.upset("Req_Login", {.late = 1});  // the city is there before the gate
    restart();
    play(cut);
    // Both steps must really have been reached and cut. The same lambda served before and after
    // the restart, so it doesn't matter in which part each one came.
    EXPECT_TRUE(stepsToCut.empty());
}
