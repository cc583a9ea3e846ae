// The shipped tutorial from the beginner's city to free play, by a player who knows nothing of its table.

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
    /// Follows the guide to its end. `interlude` hears of each step that asks for a touch, and says whether
    /// the player has to look again.
    void play(const std::function<bool(const std::string& step)>& interlude) {
        constexpr int patience = 900;  // glances; a battle takes the longest
        addBeginner(game, uid);
        game.login(uid);
        int idle = 0;
        for (int touches = 0; !gGuideMgr->runningSteps().empty(); game.pass(0.2s)) {
            const bool isStuck = ++idle > patience || touches > 400 || game.has("restartPrompt");
            if (isStuck || HasFailure()) look("stuck");
            ASSERT_FALSE(isStuck || HasFailure()) << "at " << runningIds(*gGuideMgr);
            if (!wantedTouch()) continue;
            const std::string step = leadingStep();
            if (interlude(step)) continue;
            if (pictureFolder()) game.pass(0.8s);
            look(step);
            if (const auto touch = wantedTouch()) touch();
            idle = 0;
            ++touches;
        }
        game.pass(1s);
        look("reward");
        game.tap("btnRec");
        game.pass(5s);
        expectFreePlay();
    }

    TestDisplay display{pictureFolder() ? 960 : 1136, 640,
                        pictureFolder() ? TestDisplay::Pixels::Drawn : TestDisplay::Pixels::NotDrawn};
    TestGame game;
    const std::string uid = "ann";

private:
    /// What the screen asks for; empty while there is nothing to do.
    std::function<void()> wantedTouch() {
        const auto tapAt = [](Vec2 point) { return [point] { engine().touches().tap(point); }; };
        if (game.has("guideDialog")) return tapAt(engine().screen().at(anchor::centre));
        if (game.has("guideFinger")) return [this] { followFinger(); };
        if (game.has("input")) return [this] { giveName(); };
        if (!game.has("ledMask")) return {};
        const Rect hole = ledMask().opening();
        if (hole.isEmpty() || !ledMask().box().contains(hole.centre())) return {};
        return tapAt(hole.centre());
    }

    LedMask& ledMask() { return static_cast<LedMask&>(game.part("ledMask")); }

    void followFinger() {
        const auto& finger = static_cast<QVGuideFinger&>(game.part("guideFinger"));
        engine().touches().release(carryHero(game, finger.from(), finger.to()));
    }

    void giveName() {
        game.pass(0.5s);
        game.tap("input");
        game.type("Maud");
        game.key("Return");
        game.tap("btn1");
        game.pass(1s);
    }

    /// A branch is doing together with the step it has chosen, which has started later.
    static std::string leadingStep() {
        std::string id;
        for (const GuideStep* step : gGuideMgr->runningSteps())
            if (step->isDoing()) id = step->id();
        return id;
    }

    void look(const std::string& name) {
        if (pictureFolder()) game.savePicture(text::of(pictureFolder(), '/', name, ".png"));
    }

    void expectFreePlay() {
        EXPECT_EQ(gTaskMgr->getNowMQTaskId(), "MQ_160");
        EXPECT_EQ(gLordMgr->getLordName(), "Maud");
        game.tap("MQ_160");  // fails under a mask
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
};

}  // namespace

TEST_F(Tutorial, IsPlayedStraightThrough) {
    play([](const std::string&) { return false; });
}

TEST_F(Tutorial, GoesOnAfterARestartAtEveryStepThatAsksForATouch) {
    std::set<std::string> seen;
    play([&](const std::string& step) {
        if (!seen.insert(step).second) return false;
        game.restart();
        game.login(uid);
        return true;
    });
}

TEST_F(Tutorial, WaitsTenMinutesForEveryTouch) {
    std::string waitedAt;
    play([&](const std::string& step) {
        if (std::exchange(waitedAt, step) == step) return false;
        game.clock.pass(600);
        game.pass(1.5s);
        return true;
    });
}
