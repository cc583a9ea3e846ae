// The race that opens a new server, on its page of the reward centre.

#include "game/gifts/race/OpenServerMgr.h"

#include "base/Json.h"
#include "core/ServerClock.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/campaign/tower/TowerTables.h"
#include "game/gifts/race/NewServerTable.h"
#include "game/items/UserItemMgr.h"
#include "localserver/login/Accounts.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// Opens the race in the reward centre, as a player would see it, and changes the server's state
// where a goal has to be reached.
class Race : public testing::Test {
protected:
    void open() {
        gSceneMgr->getScene().openView(ActivitySets{"NEW_SERVER"});
        game.pass(2s);
    }
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    void look(const char* name) { expectSoundScreen(game, name); }

    TestGame game;
};

}  // namespace

TEST_F(Race, AGoalIsClaimedAndItsRewardIsOneLessForEverybody) {
    game.login("veteran");
    game.server.with([](localserver::World& world) {
        const Data state = localserver::accountOf(world, "veteran")->state;
        // Castle level 10 makes the first goal of race3 claimable. The floor cleared in the next
        // line gives the player a place in the ranking, which is checked further down.
        state["maincity"]["building_list"]["1"].set("build_lv", 10);
        state["more"].set("tower", readJson(R"({"difficulties": {"DG1": {"grades": {"1": 3}}}})").data);
    });
    open();
    look("raceLord");
    EXPECT_TRUE(game.has("goal2.btnGo"));
    tap("race3");
    look("raceCastle");
    // What is left before the claim. It is read from the screen, so the test holds for whatever
    // number the server begins with.
    const int left = std::stoi(game.text("goal1.leftNum.value"));
    const double scrolls = gItemMgr->getItemById("MT4");
    game.tap("goal1.btnClaim");
    // Long enough for the answer and for the reward to fly away before the goals are sorted again.
    game.pass(5s);
    EXPECT_EQ(gItemMgr->getItemById("MT4"), scrolls + 20);
    EXPECT_TRUE(game.has("goal1.taken"));
    // y grows upwards, so goal2 with the larger y stands above goal1.
    EXPECT_GT(game.box("goal2").y, game.box("goal1").y) << "the taken one stands last";
    for (const char* tab : {"race5", "race6"}) {
        tap(tab);
        look(tab);
    }
    EXPECT_NE(game.text("rank.value"), "Not ranked");
    tap("rankLabel");
    EXPECT_EQ(game.text("labelTitle"), "Ranking");

    game.restart();
    game.login();
    open();
    tap("race3");
    // Another player sees one less, though he has claimed nothing: the rewards left are shared by
    // the whole server.
    EXPECT_EQ(game.text("goal1.leftNum.value"), text::of(left - 1));
}

TEST_F(Race, TheCastlesGoalLeadsFromTheWorldToItsUpgrade) {
    game.login();
    // Begins outside the city, so that the button has to change the scene before it can show the
    // castle.
    gSceneMgr->enterWorld();
    game.pass(3s);
    open();
    tap("race3");
    game.tap("goal1.btnGo");
    // Covers the change of scene and the opening of the window in the city.
    game.pass(5s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::CityScene);
    look("castle");
    // Compares the first six letters alone, since more may follow the name in the title.
    EXPECT_EQ(game.text("labelTitle").substr(0, 6), "Castle");
}

TEST_F(Race, GoalsThatTheTableOrTheServerLacksAreLeftOut) {
    game.login();
    game.server.with([](localserver::World& world) {
        const Data goal = Data::map({{"condition", 10}});
        // The server now sends the goals 2 and 9. Goal 1 is missing there and goal 9 in the table,
        // so goal 2, known to both, is the one that is shown.
        world.shared["newServer"]["goals"].set("3",
                                               Data::map({{"list", Data::map({{"2", goal}, {"9", goal}})}}));
    });
    open();
    tap("race3");
    EXPECT_TRUE(game.has("goal2"));
    EXPECT_FALSE(game.has("goal1") || game.has("goal9"));
}

// The condition of such a goal is the number of a difficulty: "2" stands for "DG2". The highest
// floor of each must agree with the number of floors that the tower counts with.
TEST_F(Race, EveryDifficultyThatItAsksForHasItsFloors) {
    for (const NewServerGoalRow& goal : payment_server_new::getDataById("5"))
        EXPECT_EQ(dungeon::getMaxLvByType("DG" + goal.condition), dungeon_chanllenge::barrier_num())
            << goal.condition;
}

// Each case gives the two times, the player's state with the number of claims made, and the offer
// expected from them.
TEST_F(Race, WhatCanBeDoneAboutAGoalFollowsFromTimeClaimsAndState) {
    using enum GoalOffer;
    // Seconds from now: one second ago and one minute ahead, far enough from the present for the
    // test's own running time not to matter.
    constexpr double past = -1, later = 60;
    // Both allow three claims. For the level, 2 claims leave a taken goal Taken and 3 make it
    // AllGone. The place differs by its picture: it can't be claimed before the end, and
    // afterwards 3 claims don't close it.
    const NewServerGoalRow level{.num_limit = 3, .picture = "lord_lv"},
        place{.num_limit = 3, .picture = "dungeon_rank"};
    const struct {
        // A reference, so the two rows above must live as long as the cases do.
        const NewServerGoalRow& row;
        double last, close;
        RaceGoal goal;
        GoalOffer offer;
    } cases[] = {
        {level, later, later, {GiftState::NotReached, 0}, Going},
        {level, later, later, {GiftState::Claimable, 2}, Claimable},
        {level, later, later, {GiftState::Taken, 2}, Taken},
        {level, later, later, {GiftState::Taken, 3}, AllGone},
        {level, later, later, {GiftState(7), 0}, None},
        {level, past, later, {GiftState::Claimable, 0}, Ended},
        {place, later, later, {GiftState::Claimable, 0}, Going},
        {place, past, later, {GiftState::Claimable, 3}, Claimable},
        {place, past, later, {GiftState::Taken, 0}, Taken},
        {place, past, later, {GiftState::NotReached, 0}, Ended},
        {place, past, past, {GiftState::Claimable, 0}, Ended},
    };
    // Taken once, so that all cases are measured from the same moment.
    const double now = getServerTime();
    for (const auto& [row, last, close, goal, offer] : cases)
        EXPECT_EQ(offerOf({.last_time = now + last, .close_time = now + close}, goal, row), offer)
            << row.picture << ' ' << last << ' ' << close << ' ' << int(goal.fn) << ' ' << goal.get;
}
