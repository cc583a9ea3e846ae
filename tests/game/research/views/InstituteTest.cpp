// The institute's screens. The start state has an institute of level 3, TCM1 at 2, TCE1 at 1, and 900 seconds
// to go for the first level of TCD1.

#include "base/Files.h"
#include "base/Tables.h"
#include "base/TemporaryFolder.h"
#include "core/player/User.h"
#include "engine/widgets/PushButton.h"
#include "engine/widgets/ScrollView.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/city/BuildingMessages.h"
#include "game/research/HTechnologyCommand.h"
#include "game/research/TechnologyMessages.h"
#include "game/research/TechnologyMgr.h"
#include "net/ProxyManager.h"
#include "net/http/GameNetwork.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;
using testing::StartsWith;

namespace {

// A logged-in player at the institute. The helpers act and then let some time pass, so that the
// server's answer and the new screen are there when a test looks.
struct AtInstitute : TestGame {
    AtInstitute() { login(); }

    // Sends the message that opens a screen, which spares a test the way there by taps.
    template <class Screen>
    void show(const Screen& screen) {
        _GSN(screen);
        pass(0.5s);
    }
    void press(const std::string& name) {
        tap(name);
        pass(0.6s);
    }
    // Moving the clock alone makes no timer tick. The pass of more than a second afterwards lets
    // the countdowns notice the jump.
    void skip(double seconds) {
        clock.pass(seconds);
        pass(1.2s);
    }
    /// The diamonds that the taps cost.
    double spend(std::initializer_list<const char*> taps) {
        // Compares the stock before and after the taps, so a result of 0 means that nothing was
        // paid.
        const double before = gUser->getItem("D");
        for (const char* name : taps) press(name);
        return before - gUser->getItem("D");
    }
    // Counts the pieces of line by the name of their image. Only direct children of the tree's
    // content are looked at, so the pieces must lie there and not inside a node.
    int lines(const std::string& image) {
        const auto& all = static_cast<ScrollView&>(part("tree")).content().children();
        return int(std::ranges::count_if(all, [&](const auto& node) { return node->name() == image; }));
    }
    // The state is handed over by value but shares its contents with the account, so a set() in
    // the change reaches the server. The client learns of it only when it next asks.
    void onServer(const std::function<void(Data state)>& change) {
        server.with(
            [&](localserver::World& world) { change(world.accounts.at(gNetwork->getToken()).state); });
    }
    bool canStudy() { return static_cast<PushButton&>(part("btnRight")).isEnabled(); }
};

}  // namespace

TEST(Institute, APlayerFinishesTheRunningResearchAndStartsAnother) {
    AtInstitute game;
    game.show(SHOW_RESEARCHINSTITUTEVIEW{});
    EXPECT_EQ(game.text("nameLabel"), "Lv.1 Trap making");
    game.tap("locked1");
    EXPECT_EQ(game.text("prompt"), "Not open yet");
    // Of the 900 seconds 310 are left, and the passes of the test take a little more, so the label
    // reads a few seconds below 00:05:10.
    game.skip(590);
    EXPECT_THAT(game.text("timeNode.timeLabel"), StartsWith("00:05:0")) << "by the clock, not by ticks";

    game.press("timeNode.btn");
    expectSoundScreen(game);
    const double price = std::stod(game.text("btnLeft.num"));
    // The first tap opens the question and the second confirms it. The sum paid must be the price
    // read before.
    EXPECT_EQ(game.spend({"btnLeft", "btn1"}), price);
    EXPECT_EQ(game.text("labelDesc"), "Trap making");
    // With level 1 finished the screen has turned to the next level, which asks for a higher
    // institute.
    EXPECT_TRUE(game.has("needInstitute"));
    game.press("btnClose");
    EXPECT_FALSE(game.has("timeNode"));

    game.press("branch1");
    game.press("TCM2");
    game.press("btnRight");
    // Starting a study closes the technology's screen, the tree and the institute together.
    EXPECT_FALSE(game.has("tree"));
    EXPECT_FALSE(game.has("branch1"));
    // The tolerance covers the seconds that the taps have used up.
    EXPECT_NEAR(TechnologyMgr::secondsLeft("TCM2"), 75, 2);
    game.show(SHOW_MILITARYVIEW{});
    // A running level is not counted yet: the label stays at 0 of 5 until the countdown is over.
    EXPECT_EQ(game.text("TCM2.numLabel"), "0/5");
    EXPECT_TRUE(game.has("TCM2.countdown"));
    game.skip(75);
    EXPECT_EQ(game.text("TCM2.numLabel"), "1/5");
    EXPECT_FALSE(game.has("TCM2.countdown"));
}

TEST(Institute, AQuickStudyCostsThePriceOnItsButton) {
    AtInstitute game;
    for (const char* id : {"TCE1", "TCE3", "TCE3"}) {  // the last one is sped up by the one before
        game.show(SHOW_TECHNOLOGYVIEW{id});
        // Level and price are read before the tap, because the screen moves on to the next level
        // after it.
        const int lv = TechnologyMgr::shownLevel(id);
        const double price = std::stod(game.text("btnLeft.num"));
        EXPECT_EQ(game.spend({"btnLeft"}), price) << id;
        EXPECT_EQ(TechnologyMgr::shownLevel(id), lv + 1);
    }
    game.show(SHOW_TECHNOLOGYVIEW{"TCM4"});
    EXPECT_EQ(game.spend({"btnLeft"}), 0) << "it is locked";
    // The three requests come from the loop, so the tap on the locked technology sent none.
    EXPECT_EQ(game.server.received("Immediately_Study_Technology").size(), 3);
}

TEST(Institute, TheScreenTurnsToTheNextLevelWhenTheResearchEndsAndTheOldPriceBuysNothing) {
    AtInstitute game;
    game.show(SHOW_TECHNOLOGYVIEW{"TCD1"});
    // Opens the question with the price for the rest of TCD1. It stays open while the research
    // ends by itself, and the tap on btn1 then comes too late.
    game.press("btnLeft");
    game.skip(900);
    EXPECT_EQ(game.spend({"btn1"}), 0);
    EXPECT_TRUE(game.server.received("Immediately_Study_Technology").empty());
    EXPECT_EQ(game.text("labelTitle"), "Trap making Lv.1");
    EXPECT_TRUE(game.canStudy());
}

TEST(Institute, TheRedLinesLeadToWhatIsMissing) {
    AtInstitute game;
    game.show(SHOW_TECHNOLOGYVIEW{"TCD4"});
    EXPECT_FALSE(game.canStudy());
    EXPECT_THAT(game.text("needRest.text"), HasSubstr("Trap making"));
    // The line for the missing technology leads to that technology's own screen, where the running
    // research is named as well.
    game.press("needTCD2.btnGo");
    EXPECT_EQ(game.text("labelDesc"), "Battlements");
    game.press("needRest.btnHurry");
    EXPECT_TRUE(game.has("btnUse"));
    game.press("btnClose");
    // With TCD1 finished nothing is running any more, and its first level is the prerequisite that
    // TCD2 was waiting for.
    game.skip(900);
    EXPECT_FALSE(game.has("needRest"));
    EXPECT_TRUE(game.canStudy());

    // Turns the open screen to another technology. The way to the institute's upgrade must then
    // close this screen, which is why effectBtn has to be gone.
    game.show(UPDATE_TECHNOLOGYVIEW{"TCD6"});
    game.press("needInstitute.btnGo");
    EXPECT_FALSE(game.has("effectBtn"));
    EXPECT_TRUE(gSceneMgr->getScene().getView<BuildLvUpCommon>());
}

TEST(Institute, AtTheHighestLevelOnlyTheEffectsAreLeft) {
    AtInstitute game;
    // Only the server knows of level 5, so the screens opened next have to bring it to the client.
    game.onServer([](Data state) { state["techView"]["tech"].set("TCM1", 5); });
    game.show(SHOW_RESEARCHINSTITUTEVIEW{});
    game.press("branch1");
    // The mark for a level that the institute is too low for makes no sense here, since no level
    // follows.
    EXPECT_FALSE(game.has("TCM1.img_ban"));
    game.press("TCM1");
    EXPECT_TRUE(game.has("labelMaxLv"));
    for (const char* part : {"btnLeft", "btnRight", "needs", "originTime"})
        EXPECT_FALSE(game.has(part)) << part;
    expectSoundScreen(game);
    game.press("effectBtn");
    // The choice stands at level 5, the one reached, and the list ends there.
    EXPECT_TRUE(game.has("level5.choose"));
    EXPECT_FALSE(game.has("level4.choose"));
    EXPECT_FALSE(game.has("level6"));
}

TEST(Institute, ATreeShowsLocksAndLinesAndKeepsItsPlaceWhenLevelsChange) {
    AtInstitute game;
    game.show(SHOW_MILITARYVIEW{});
    EXPECT_FALSE(game.has("TCM2.lock"));
    EXPECT_TRUE(game.has("TCM3.lock"));
    EXPECT_EQ(game.lines("tech_line_yellow.png"), 3) << "the elbow from TCM1 to TCM2";
    // That makes 19 pieces: six elbows of three and one straight piece.
    EXPECT_EQ(game.lines("tech_line_blue.png"), 6 * 3 + 1) << "none to the other branch";
    EXPECT_FALSE(game.has("TCM1.img_ban"));

    game.drag("tree", {0, 150}, 1s);
    // The tree must come to rest first, or its own movement would spoil the comparison of
    // positions below.
    game.pass(2s);
    const Rect scrolled = game.box("TCM4");
    // The study goes through the proxy, so no other screen is opened and the tree has to change in
    // place.
    _GPHP<HTechnologyProxy>()->requestImmediatelyStudyTechnology({.tech_id = "TCM1"});
    game.pass(1s);
    EXPECT_EQ(game.box("TCM4").y, scrolled.y);
    EXPECT_FALSE(game.has("TCM3.lock"));
    // TCM1 has reached level 3, which TCM3 was waiting for. Its elbow turns yellow too, so 3
    // pieces become 6.
    EXPECT_EQ(game.lines("tech_line_yellow.png"), 6);
    EXPECT_TRUE(game.has("TCM1.img_ban")) << "level 4 needs a higher institute";
}

TEST(Institute, ATasksTechnologyIsPointedAtAndScrolledIntoSight) {
    AtInstitute game;
    // Each row names the task's technology, the button of its branch, whether the arrow also shows
    // in the tree, and the height at which the technology must lie after scrolling. TCD1 is
    // already under research, so the arrow points to its branch but not to it.
    const struct {
        const char *id, *button;
        bool isMarked;
        float lowerEdge;
    } cases[] = {{"TCM2", "branch1", true, 109},
                 {"TCE4", "branch2", true, 150},
                 {"TCM7", "branch1", true, 60},
                 {"TCD1", "branch3", false, 323}};
    for (const auto& [id, button, isMarked, lowerEdge] : cases) {
        game.show(SHOW_RESEARCHINSTITUTEVIEW{{id}});
        EXPECT_EQ(game.part("taskArrow").screenPosition(), game.part(button).screenPosition()) << id;
        game.press(button);
        EXPECT_EQ(game.has("tree.taskArrow"), isMarked) << id;
        EXPECT_NEAR(game.box(id).y, lowerEdge, 0.5) << id;
        // Closing the institute takes the tree with it, so the next case starts without an arrow
        // or a scrolled tree left over.
        game.show(REMOVE_RESEARCHINSTITUTEVIEW{});
        EXPECT_FALSE(game.has("tree"));
    }
}

TEST(Institute, AResearchThatTheTableLacksBlocksStudiesAndIsNamedNowhere) {
    AtInstitute game;
    // The running research now has an id that is in no table. The restart and login make the
    // client read it as its own state.
    game.onServer([](Data state) { state["maincity"]["building_list"]["20"].set("tech_id", "TCX9"); });
    game.restart();
    game.login();
    gSceneMgr->enterWorld();
    game.pass(3s);
    game.show(SHOW_RESEARCHINSTITUTEVIEW{});
    // The 900 seconds still count down, although there is no name to show with them.
    EXPECT_THAT(game.text("timeNode"), HasSubstr("00:14:")) << "on the world map too";
    EXPECT_FALSE(game.has("timeNode.btn"));
    expectSoundScreen(game);
    game.show(SHOW_TECHNOLOGYVIEW{"TCM2"});
    // No line can name the research, yet it still occupies the institute, so the study button
    // stays off.
    EXPECT_FALSE(game.has("needRest"));
    EXPECT_FALSE(game.canStudy());
}

TEST(Institute, OnTheWorldMapTheRedInstituteLineLeadsHome) {
    AtInstitute game;
    gSceneMgr->enterWorld();
    game.pass(3s);
    game.show(SHOW_TECHNOLOGYVIEW{"TCD6"});
    // The upgrade belongs to a building in the city, so from the map this button has to change the
    // scene; the pass after it leaves time for that.
    game.press("needInstitute.btnGo");
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
}

TEST(Institute, TheOpenScreenFollowsLevelsThatTheServerCorrects) {
    AtInstitute game;
    game.show(SHOW_TECHNOLOGYVIEW{"TCM1"});
    // The server lowers the level from 2 to 1. The open screen must follow downwards as well,
    // without being opened again.
    game.onServer([](Data state) { state["techView"]["tech"].set("TCM1", 1); });
    _GPHP<HTechnologyProxy>()->requestAllTechnologyData();
    game.pass(0.3s);
    EXPECT_EQ(game.text("labelTitle"), "Drill Lv.1");
}

TEST(Institute, ATechnologyOutsideTheGridIsLeftOutAndTheOthersStand) {
    AtInstitute game;
    TemporaryFolder folder;
    // TCH1 lies inside the grid, TCH2 is too far in x and TCH3 too far in y. TCH1 also needs TCH2,
    // so a line would have to start at a technology that is left out, and none may be drawn.
    files::write(folder / "brannock_technology.json", R"({
        "allType": {"TCH": {"type": 4, "array": {"TCH1": {}, "TCH2": {}, "TCH3": {}}}},
        "sourceData": {"TCH1": {"0": {"x": 1, "y": 1, "mb_pic_key": "TCH1", "need_tech": {"TCH2": 1}}},
                       "TCH2": {"0": {"x": 4, "y": 1}}, "TCH3": {"0": {"x": 1, "y": 31}}}})");
    // The folder comes first, so its technology table is used in place of the regular one, while
    // the other tables still come from assets/config.
    const Tables tables({folder.path(), "assets/config"});
    // The two errors are announced before the screen opens, since opening it is what reports them.
    for (const std::string id : {"TCH2", "TCH3"}) game.expectError("the technology " + id);
    game.show(SHOW_MONSTERHUNTERVIEW{});
    EXPECT_TRUE(game.has("TCH1"));
    EXPECT_FALSE(game.has("TCH2") || game.has("TCH3"));
    EXPECT_EQ(game.lines("tech_line_blue.png"), 0);
}
