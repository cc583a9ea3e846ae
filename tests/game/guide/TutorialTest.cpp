// The shipped tutorial up to free play, by a player who knows nothing of its table.

#include "base/Files.h"
#include "engine/TestDisplay.h"
#include "game/formation/views/HeroDrag.h"
#include "game/guide/GuideMgr.h"
#include "game/guide/TestSteps.h"
#include "game/guide/views/LedMask.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/login/NewPlayer.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/TaskMgr.h"
#include "net/http/GameNetwork.h"
#include "ui/effects/QVGuideFinger.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <set>

namespace {

/// With this variable set, what the player is asked to touch is saved there.
const char* pictureFolder() { return std::getenv("LORWICK_PICTURES"); }

class Tutorial : public testing::Test {
protected:
    explicit Tutorial(TestDevice device = {.developerTools = false}) : game(std::move(device)) {}

    /// Hears of each step that asks for a touch, and says whether the player has to look again.
    using Interlude = std::function<bool(const std::string& step)>;

    /// Follows the guide until this part is on the screen.
    void playUntil(const std::string& part, const Interlude& interlude = {}) {
        constexpr int patience = 900;  // glances; a battle takes the longest
        int idle = 0;
        for (int touches = 0; !game.has(part); game.pass(0.2s)) {
            const bool isStuck = ++idle > patience || touches > 400 || game.has("restartPrompt");
            if (isStuck || HasFailure()) look("stuck");
            ASSERT_FALSE(isStuck || HasFailure()) << "at " << runningIds(*gGuideMgr);
            if (!wantedTouch() && !hearsOfEveryStep) continue;
            const std::string step = leadingStep();
            if (interlude && interlude(step)) continue;
            if (!wantedTouch()) continue;
            if (pictureFolder()) game.pass(0.8s);
            look(step);
            if (const auto touch = wantedTouch()) touch();
            idle = 0;
            ++touches;
        }
    }

    void play(const Interlude& interlude = {}) {
        ASSERT_NO_FATAL_FAILURE(playUntil("btnRec", interlude));
        game.pass(1s);
        look("reward");
        game.tap("btnRec");
        game.pass(5s);
        expectFreePlay();
    }

    LedMask& ledMask() { return static_cast<LedMask&>(game.part("ledMask")); }

    /// A branch is doing together with the step it has chosen, which has started later.
    static std::string leadingStep() {
        std::string id;
        for (const GuideStep* step : gGuideMgr->runningSteps())
            if (step->isDoing()) id = step->id();
        return id;
    }

    /// The one tap of the login screen.
    void signIn() {
        for (int tries = 0; tries < 50 && !game.has("btnTryGame"); ++tries) game.pass(0.2s);
        game.tap("btnTryGame");
        game.pass(0.5s);
    }
    void beginAtTheLoginScreen() {
        expectNewPlayers(game);
        signIn();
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

    TestDisplay display{960, 640,
                        pictureFolder() ? TestDisplay::Pixels::Drawn : TestDisplay::Pixels::NotDrawn};
    TestGame game;
    const std::string uid = "ann";
    bool hearsOfEveryStep = false;  ///< the interlude also comes while a step asks for no touch

private:
    /// What the screen asks for; empty while there is nothing to do.
    std::function<void()> wantedTouch() {
        const auto tapAt = [](Vec2 point) { return [point] { engine().touches().tap(point); }; };
        if (game.has("guideDialog")) return tapAt(engine().screen().at(anchor::centre));
        if (game.has("guideFinger")) return [this] { followFinger(); };
        if (game.has("input")) return [this] { giveName(); };
        if (game.has("btnChoose") && !hasChosen_) return [this] { chooseLord(); };
        if (!game.has("ledMask")) return {};
        const Rect hole = ledMask().opening();
        if (hole.isEmpty() || !ledMask().box().contains(hole.centre())) return {};
        return tapAt(hole.centre());
    }

    void followFinger() {
        const auto& finger = static_cast<QVGuideFinger&>(game.part("guideFinger"));
        engine().touches().release(carryHero(game, finger.from(), finger.to()));
    }

    void chooseLord() {
        hasChosen_ = true;
        game.pass(1s);
        game.tap("btnChoose");
    }

    void giveName() {
        game.pass(0.5s);
        game.tap("input");
        game.type("Maud");
        game.key("Return");
        game.tap("btn1");
        game.pass(1s);
    }

    void look(const std::string& name) {
        if (pictureFolder()) game.savePicture(text::of(pictureFolder(), '/', name, ".png"));
    }

    void expectFreePlay() {
        EXPECT_EQ(gTaskMgr->getNowMQTaskId(), "MQ_160");
        EXPECT_EQ(runningIds(*gGuideMgr), "");
        EXPECT_EQ(gLordMgr->getLordName(), "Maud");
        const float castle = game.box("building1").x;
        game.drag("cityView", {-100, 0}, 1s);  // fails under a mask
        EXPECT_NEAR(game.box("building1").x, castle - 100, 15);
        EXPECT_EQ(game.server.received("FeedAction.lottery").size(), 3u);
        EXPECT_EQ(game.server.received("TaskAction.getTaskReward").size(), 16u);

        Data state;
        game.server.with([&](localserver::World& world) {
            state = world.accounts.at(gNetwork->getToken()).state.clone();
        });
        for (const auto& [code, count] : state["user_info"]["score"].entries())
            EXPECT_EQ(gUser->getItem(code), count.number()) << code;
        for (const auto& [code, count] : state["bagView"]["item_list"].entries())
            EXPECT_EQ(gItemMgr->getItemById(code), count.number()) << code;
        for (const char* hero : {"H21", "H16", "H12"}) EXPECT_TRUE(gHeroMgr->store.find(hero)) << hero;
    }

    bool hasChosen_ = false;
};

struct TutorialOfADeveloper : Tutorial {
    TutorialOfADeveloper() : Tutorial({.developerTools = true}) {}
};

}  // namespace

TEST_F(Tutorial, IsPlayedStraightThroughToTheFirstTaskThatThePlayerTakesHimself) {
    const double start = game.clock.now();
    beginAtTheLoginScreen();
    ASSERT_NO_FATAL_FAILURE(play());
    RecordProperty("gameSeconds", static_cast<int>(game.clock.now() - start));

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
    ASSERT_NE(choice, funnel.end());
    EXPECT_TRUE(std::is_sorted(choice, funnel.end())) << testing::PrintToString(funnel);
    EXPECT_EQ(funnel.back(), 2820);
}

TEST_F(Tutorial, LeadsAPlayerWhoSawNoStoryAndTouchesWhatHeShouldNot) {
    loginNewPlayer(game, "a2");
    play([&](const std::string& step) {
        if (!game.has("ledMask") || ledMask().opening() == ledMask().box()) return false;
        for (const Vec2 point : {Vec2{60, 60}, Vec2{60, 600}, Vec2{480, 320}, Vec2{920, 610}})
            if (!ledMask().opening().contains(point)) engine().touches().tap(point);
        game.key("Escape");
        game.pass(0.5s);
        game.tap("btnCancel");  // he doesn't want to leave the game
        game.pass(0.5s);
        if (leadingStep() != step) return true;
        engine().touches().tap(ledMask().opening().centre());  // the first of a double tap
        return false;
    });
}

TEST_F(Tutorial, GoesOnAfterARestartAtEveryStep) {
    hearsOfEveryStep = true;
    beginAtTheLoginScreen();
    std::set<std::string> seen;
    play([&](const std::string& step) {
        if (!seen.insert(step).second) return false;
        game.restart();
        signIn();
        if (game.has("btnSkip")) game.tap("btnSkip");  // he has seen the pictures
        return true;
    });
}

TEST_F(Tutorial, WaitsTenMinutesForEveryTouch) {
    beginAtTheLoginScreen();
    std::string waitedAt;
    play([&](const std::string& step) {
        if (std::exchange(waitedAt, step) == step) return false;
        game.clock.pass(600);
        game.pass(1.5s);
        return true;
    });
}

TEST_F(Tutorial, GoesOnAfterARefusedBuildingAndABattleThatWasLeft) {
    game.server.upset("BuildingAction.add", {.refusal = "err_code_9"});
    beginInTheCity();
    ASSERT_NO_FATAL_FAILURE(playUntil("restartPrompt"));
    restart();

    ASSERT_NO_FATAL_FAILURE(playUntil("btnPause"));
    game.pass(2s);
    game.tap("btnPause");
    game.tap("btnQuit");
    play();
}
