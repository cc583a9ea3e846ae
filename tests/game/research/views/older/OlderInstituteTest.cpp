/*
 * Runs the older research screens in a logged-in game, from the institute hub through a single
 * technology to the paged tree. The fixture opens a view from its arguments, and what follows goes
 * through named parts on screen and through the requests the test server received. Time has to
 * pass after an action, because views and answers arrive with it. The levels the player owns are
 * compared with what the screens show.
 */
#include "core/player/User.h"
#include "engine/text/Label.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/research/TechnologyMgr.h"
#include "game/research/views/older/InstituteConditionView.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVColor.h"

#include <gtest/gtest.h>

namespace {

struct OlderInstitute : TestGame {
    OlderInstitute() { login(); }

    BaseView* open(const ViewArguments& arguments) {
        BaseView* view = gSceneMgr->getScene().openView(arguments);
        pass(1s);
        return view;
    }
    void press(const std::string& name) {
        tap(name);
        pass(1s);
    }
    // The cast is unchecked, so id + ".level" must name a Label: "TC3" reads the part "TC3.level".
    Color levelColor(const std::string& id) {
        return static_cast<Label&>(part(id + ".level")).options().color;
    }
};

}  // namespace

TEST(OlderInstitute, TheHubLeadsToATechnologyAndFromThereToItsPrerequisite) {
    OlderInstitute game;
    game.open(InstituteNew{});
    game.press("branch1");
    EXPECT_EQ(game.text("branchName"), "Military");
    EXPECT_FALSE(game.has("TCM2.lock"));
    EXPECT_TRUE(game.has("TCM3.lock"));
    game.press("TCM2");
    EXPECT_EQ(game.text("effect"), "");
    game.press("needTCM1.btnGo");
    EXPECT_EQ(game.text("level"), "Current level: 2");

    // The request does reach the server, yet the level stays at 2. The left button then raises it
    // to 3 while that other research runs.
    game.press("btnRight");
    EXPECT_EQ(game.server.received("Study_Technology").size(), 1) << "the server decides";
    EXPECT_EQ(TechnologyMgr::ownedLevel("TCM1"), 2) << "another research runs";
    game.press("btnLeft");
    EXPECT_EQ(TechnologyMgr::ownedLevel("TCM1"), 3);
}

TEST(OlderInstitute, ARunningResearchEndsOnItsScreen) {
    OlderInstitute game;
    game.open(InstituteCondition{"TCD1", 0});
    expectSoundScreen(game);
    const auto additions = [&] { return game.server.received("UserAction.getSoldierAddition").size(); };
    // Counted before the clock moves, so that the one further request can be put down to the end
    // of the research.
    const auto before = additions();
    game.clock.pass(900);
    game.pass(3s);
    EXPECT_EQ(game.text("level"), "Current level: 1");
    EXPECT_TRUE(game.has("needInstitute"));
    EXPECT_EQ(additions(), before + 1);
}

TEST(OlderInstitute, TheCheckedQuickStudyPointsOutTheFirstUnmetCondition) {
    OlderInstitute game;
    // btnImmeFinish() is called directly on the view, and its question is confirmed with btn1. The
    // unmet need for TCM1 then gets an outline, and no request goes out.
    static_cast<InstituteConditionView*>(game.open(InstituteCondition{"TCM3", 0}))->btnImmeFinish(5);
    game.pass(1s);
    game.press("btn1");
    EXPECT_TRUE(game.part("needTCM1").child("outline"));
    EXPECT_TRUE(game.server.received("Immediately_Study_Technology").empty());
}

TEST(OlderInstitute, TheLevelsOfThePagedTreeTellByTheirColourWhatCanBeStudied) {
    OlderInstitute game;
    game.open(Institute{60, "TC3"});
    EXPECT_FALSE(game.has("TC1")) << "it opens on the page of the running research";
    EXPECT_FALSE(game.has("TC9")) << "it needs an institute above level 15";
    EXPECT_EQ(game.levelColor("TC3"), QVColor::green);
    EXPECT_EQ(game.levelColor("TC6"), QVColor::gray);
    // The same technology turns from green to red while the view stays open, so the colour has to
    // follow the stock and not just the state at opening.
    gUser->setItem("I", 0);
    game.pass(0.3s);
    EXPECT_EQ(game.levelColor("TC3"), QVColor::red);
    game.press("TC3");
    EXPECT_FALSE(game.has("btnRight")) << "the newer table doesn't know it";
    expectSoundScreen(game);
}
