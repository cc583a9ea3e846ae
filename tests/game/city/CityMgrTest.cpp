/*
 * Plays upgrades, queues, harvests, rents and moves of a logged-in city against a local server,
 * mostly through gCityMgr and at times by tapping the screen. The player starts with a farm on
 * slot 74 on its way from level 3 to 4 in queue 1, so a test that needs an idle queue has to call
 * freeTheQueue first. Replies take time: an order shows its result after a city.pass. Finished
 * upgrades are collected as texts in events, where a missing or doubled one is noticed.
 */
#include "game/city/CityMgr.h"

#include "core/Timer.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "game/TestGame.h"
#include "game/buffs/BuffMgr.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMessages.h"
#include "game/city/construction/SecondQueue.h"
#include "game/city/views/buildings/BuildingBase.h"
#include "game/city/views/map/CityScene.h"
#include "game/city/views/map/CityView.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

struct CityMgrTest : testing::Test {
    CityMgrTest() {
        city.login();
        // Listening starts after the login, so events holds what happens in the test itself,
        // written like "B6 on 74: 4".
        gEvent->addTaskListener<BUILDING_LVUP>(scope, [this](const BUILDING_LVUP& up) {
            events.push_back(text::of(up.build_id, " on ", up.build_idu, ": ", up.build_lv));
        });
    }

    static Building& on(int slot) { return *gCityMgr->buildings.getBuildingById(slot); }
    /// Ends the upgrade of the farm, with which a new player begins.
    void freeTheQueue() {
        gCityMgr->orders.finishForFree(on(74));
        // The reply has to arrive before the events are cleared, or the farm's own rise would turn
        // up in the test's list.
        city.pass(1.2s);
        events.clear();
    }

    TestGame city;
    Scope scope;
    std::vector<std::string> events;
};

}  // namespace

TEST_F(CityMgrTest, KnowsTheCityFromTheLoginOn) {
    EXPECT_EQ(gCityMgr->getCastleLv(), 5);
    EXPECT_EQ(ask(BuildingLevel{"B7"}), 5);
    // A building that the city does not have counts as level 0.
    EXPECT_EQ(ask(BuildingLevel{"B9"}), 0);
    EXPECT_EQ(gCityMgr->getBuildingNums().getBuildingLimitNum(5, "B3"), 1);
}

TEST_F(CityMgrTest, AWorkEndsInWhateverSceneThePlayerIs) {
    const Building& farm = *gCityMgr->buildings.getBuildingById(74);
    EXPECT_TRUE(farm.isUpgrading());
    EXPECT_EQ(farm.build_lv(), 3);
    // The queue is named although it is not rented yet: a number here does not mean that a work
    // can start in it.
    EXPECT_EQ(gCityMgr->queues.getUnusedQueue(), 2);
    city.pass(95s);
    EXPECT_EQ(farm.build_lv(), 4);
    EXPECT_THAT(events, ElementsAre("B6 on 74: 4"));
    EXPECT_EQ(gCityMgr->queues.getUnusedQueue(), 1);
}

TEST_F(CityMgrTest, HarvestsOfOneMomentAreOneRequest) {
    const auto sent = [&] {
        std::vector<std::string> lists;
        for (const Data& fields : city.server.received("BuildingAction.win"))
            lists.push_back(fields["build_list"].text());
        return lists;
    };
    const double wood = gUser->getItem("W");
    gCityMgr->harvests.push(71, "W");
    // A push starts the wait anew. At 1.5 s, which is 0.9 s after the second push, nothing has
    // been sent; at 1.8 s both slots go out in one list, in the order of their pushes.
    city.pass(0.6s);
    gCityMgr->harvests.push(45, "G");
    city.pass(0.9s);
    EXPECT_THAT(sent(), ElementsAre());
    city.pass(0.3s);
    EXPECT_THAT(sent(), ElementsAre("[71,45]"));
    EXPECT_GT(gUser->getItem("W"), wood + 1000);

    // These two are further apart than the wait, so they stay two requests, although they name the
    // same slot.
    gCityMgr->harvests.push(73, "S");
    city.pass(1.5s);
    gCityMgr->harvests.push(73, "S");
    city.pass(1.5s);
    EXPECT_THAT(sent(), ElementsAre("[71,45]", "[73]", "[73]"));
}

TEST_F(CityMgrTest, ItemsShortenAWork) {
    const Building& farm = *gCityMgr->buildings.getBuildingById(74);
    const UseBuildingItem order{.item_id = "SPDB2",
                                .type = 1,
                                .timer_id = BuildQueues::timerOf(farm),
                                .build_idu = 74,
                                .queue_id = farm.queue_id};
    // An item brings the end of the work nearer and must leave its start as it was.
    const double start = gCityMgr->queues.getQueueInfo().at(1).start_time;
    tell(order);
    city.pass(1.2s);
    EXPECT_EQ(farm.build_lv(), 4);
    EXPECT_EQ(gCityMgr->queues.getQueueInfo().at(1).start_time, start);
    // The same order once more, now for a work that is over: it must not raise the farm a second
    // time, so there is still one event.
    tell(order);
    city.pass(0.2s);
    EXPECT_THAT(events, ElementsAre("B6 on 74: 4"));
}

TEST_F(CityMgrTest, AnIdleBuildingRaisedAtOnceLeavesOtherWorksAlone) {
    const Building& farm = *gCityMgr->buildings.getBuildingById(74);
    // Slot 71 has no work running, so the raise must not end or replace the one in queue 1, which
    // finishes later at its own time.
    gCityMgr->orders.finishAtOnce(*gCityMgr->buildings.getBuildingById(71));
    city.pass(1s);
    EXPECT_THAT(events, ElementsAre("B3 on 71: 5"));
    EXPECT_TRUE(farm.isUpgrading());
    city.pass(92s);
    EXPECT_THAT(events, ElementsAre("B3 on 71: 5", "B6 on 74: 4"));
}

TEST_F(CityMgrTest, ASuccessWithoutInfoChangesNothing) {
    // With the farm still in the queue, levelUp would be turned down before it reached the server.
    freeTheQueue();
    const auto accepted = [this] { events.push_back("accepted"); };
    // The orders are kept as functions because the server has to be upset before the order is
    // given.
    const std::pair<const char*, std::function<void()>> orders[] = {
        {"BuildingAction.buildingUpgrade", [&] { gCityMgr->orders.levelUp(on(71), accepted); }},
        {"BuildingAction.immediatelyBuildingUpgrade",
         [&] { gCityMgr->orders.finishAtOnce(on(71), accepted); }},
        {"BuildingAction.move", [&] { gCityMgr->orders.move(on(71), 74, accepted); }},
    };
    for (const auto& [action, order] : orders) {
        SCOPED_TRACE(action);
        // The server answers "success" and nothing else. Without the new data the game must
        // neither call accepted nor change level or place.
        city.server.upset(action, {.refusal = "success"});
        order();
        city.pass(2s);
        EXPECT_EQ(city.server.received(action).size(), 1);
        // The exchange empties the list too, so that one order's events cannot fail the next.
        EXPECT_THAT(std::exchange(events, {}), ElementsAre());
        EXPECT_EQ(on(71).build_id, "B3");
    }
}

TEST_F(CityMgrTest, AWorkFinishedEarlyLeavesItsQueueIdle) {
    const auto running = [] { return ask(BuildQueueEnds{})->size(); };
    EXPECT_EQ(running(), 1);
    freeTheQueue();
    EXPECT_EQ(running(), 0) << "for free";

    gCityMgr->orders.levelUp(on(74));
    city.pass(3s);
    EXPECT_EQ(running(), 1);
    gCityMgr->orders.finishAtOnce(on(74));
    city.pass(1.2s);
    EXPECT_EQ(running(), 0) << "for diamonds";
    // Fetches the city anew, which shows that the server has freed the queue as well and the game
    // did not merely hide the work.
    gCityMgr->getMainCity();
    city.pass(1s);
    EXPECT_EQ(running(), 0) << "in the server's record";
}

TEST_F(CityMgrTest, AWorkLastsAsLongAsItsQueueSaysAndItsBarAsLongAsTheTable) {
    // Whole seconds keep the difference exact: from now - 7 to now + 30 are 37.
    const double now = std::floor(city.clock.now());
    const Data work = Data::map({{"build_idu", 74}, {"start_time", now - 7}, {"time", now + 30}});
    gCityMgr->queues.takeQueues(Data::map({{"1", work}}), now);
    EXPECT_EQ(on(74).total_time, 37);
    // The bar takes its length from the table's row for the level being built, 4, and not from the
    // 37 seconds of the queue.
    EXPECT_EQ(gTimer->getTotalCount(BuildQueues::timerOf(on(74))),
              building::getConfigById_Lv("B6", 4).need_time);
}

TEST_F(CityMgrTest, TheOwnBuilderIsFreeWhileTheRentedOneWorksOnAfterHisRent) {
    const double now = std::floor(city.clock.now());
    // The rent ended ten seconds ago, but the work has 30 to go. Queue 2 stays until that work is
    // done, and queue 1, which is not in the record, is idle.
    const Data work = Data::map(
        {{"build_idu", 71}, {"start_time", now - 60}, {"time", now + 30}, {"queue_time", now - 10}});
    gCityMgr->queues.takeQueues(Data::map({{"2", work}}), now);
    EXPECT_FALSE(gCityMgr->queues.areAllBusy());
    city.pass(32s);
    EXPECT_EQ(gCityMgr->queues.getMaxQueueNum(), 1);
}

TEST_F(CityMgrTest, TheRentedQueueTakesOnlyWorksThatEndBeforeItsRent) {
    const double seconds = BuildOrders::upgradeCost(on(71)).need_time;
    // The refusal also opens the offer to rent, which the tap on btn1 below accepts.
    EXPECT_FALSE(gCityMgr->orders.levelUp(on(71))) << "the only queue is busy";
    city.pass(0.5s);
    city.tap("btn1");  // rents the second one
    city.pass(0.5s);
    // The limit is exact: a rent that ends one second before the work is too short, one that ends
    // together with it is enough.
    gCityMgr->queues.setQueueFinishTime(seconds - 1);
    EXPECT_FALSE(gCityMgr->orders.levelUp(on(71)));
    gCityMgr->queues.setQueueFinishTime(seconds);
    EXPECT_TRUE(gCityMgr->orders.levelUp(on(71)));
    city.pass(0.5s);
    EXPECT_EQ(on(71).queue_id, 2);
    // The two refused orders must not have reached the server.
    EXPECT_EQ(city.server.received("BuildingAction.buildingUpgrade").size(), 1);
}

TEST_F(CityMgrTest, AProducerIsHarvestedBeforeItsUpgrade) {
    freeTheQueue();
    gCityMgr->orders.levelUp(on(71));
    // Both orders, the upgrade and the instant raise, push a harvest first. They fall into the
    // same wait and so make one request.
    gCityMgr->orders.finishAtOnce(on(45));
    city.pass(1.5s);
    const auto harvests = city.server.received("BuildingAction.win");
    ASSERT_EQ(harvests.size(), 1);
    EXPECT_EQ(harvests[0]["build_list"].text(), "[71,45]");
}

TEST_F(CityMgrTest, OnlyTheCastlesStepToLevelEightEndsTheBeginnersShield) {
    // Sets the level before the step, so 7 stands for the step to 8. Slot 1 is the castle.
    const auto ends = [](int slot, int level) {
        on(slot).lv = level;
        return BuildOrders::upgradeEndsShield(on(slot));
    };
    gBuffMgr->setTimeShieldBuff(Data::list({Data::map({{"add", 2}, {"endTime", city.clock.now() + 50}})}));
    EXPECT_TRUE(ends(1, 7));
    EXPECT_FALSE(ends(1, 6));
    EXPECT_FALSE(ends(71, 7));
    city.clock.pass(100);
    EXPECT_FALSE(ends(1, 7)) << "the shield has run out";
}

TEST_F(CityMgrTest, HearsAndTellsOnceAfterManyVisits) {
    // The city is entered twice so that a listener left over from the first visit would show, as a
    // second event or a second harvest request.
    for (int visit = 0; visit < 2; ++visit) {
        gSceneMgr->enterMainCity();
        city.pass(3s);
    }
    // The harvest sign has to be on the screen before it can be tapped.
    getCityView()->lookAt(CityView::placeOf(45));
    city.pass(0.2s);
    city.tap("harvest45");
    city.pass(95s);
    EXPECT_THAT(events, ElementsAre("B6 on 74: 4"));
    EXPECT_EQ(city.server.received("BuildingAction.win").size(), 1);
}

TEST_F(CityMgrTest, TheSecondQueueCanBeRentedAgain) {
    // Tells whether the offer was there at all; while the rent runs there is no btn1 to tap.
    const auto rent = [&] {
        openBuyQueueView(false);
        city.pass(0.5s);
        const bool offered = city.has("btn1");
        if (offered) city.tap("btn1");
        city.pass(0.5s);
        return offered;
    };
    EXPECT_TRUE(rent());
    EXPECT_EQ(gCityMgr->queues.getMaxQueueNum(), 2);
    EXPECT_FALSE(rent());
    // The finish time is a span from now on, not a point in time, so it can be handed to the clock
    // as it is.
    city.clock.pass(gCityMgr->queues.getQueueFinishTime());
    city.pass(2s);
    EXPECT_EQ(gCityMgr->queues.getMaxQueueNum(), 1);
    EXPECT_TRUE(rent());
}

TEST_F(CityMgrTest, ARefusedHarvestSaysWhyAndCountsNoLonger) {
    getCityView()->lookAt(CityView::placeOf(45));
    city.pass(1.2s);
    const double gold = gUser->getItem("G");
    // The gain is counted at the tap, before the server has answered. A refusal has to take it
    // back and show a prompt.
    city.server.upset("BuildingAction.win", {.refusal = "word_notAllowed"});
    city.tap("harvest45");
    city.pass(1.5s);
    EXPECT_TRUE(city.has("prompt"));
    EXPECT_EQ(gUser->getItem("G"), gold);
}

TEST_F(CityMgrTest, WhoComesBackFromTheWorldEntersTheCityAlsoWithoutANewRecord) {
    constexpr auto record = "UserAction.combineMainCity";
    int entries = 0;
    gEvent->addTaskListener<EnterCity>(scope, [&](const auto&) { ++entries; });
    for (const bool garbled : {false, true}) {
        gSceneMgr->enterWorld();
        city.pass(3s);
        // In the second round the record cannot be read. The city must be entered all the same,
        // which makes two entries in the end.
        if (garbled) city.server.upset(record, {.garbled = true}, 3);
        gSceneMgr->enterMainCity();
        city.pass(3s);
    }
    EXPECT_EQ(entries, 2);
}

TEST_F(CityMgrTest, AnotherBuildingOnASlotIsSeenThere) {
    gCityMgr->buildings.takeBuilding(Data::map({{"build_idu", 71}, {"build_id", "B6"}, {"build_lv", 2}}));
    EXPECT_EQ(getCityView()->getBuilding(71)->building().build_id, "B6");
    // The count follows the record: 71 was the last B3, and the farm that replaces it does not
    // count as one.
    EXPECT_EQ(gCityMgr->buildings.getBuildingNum("B3"), 0);
}

TEST_F(CityMgrTest, TheRunningGameAddsToWhatAWarehouseKeeps) {
    const double before = gCityMgr->getStoreLimit("W");
    gCityMgr->setBuildingExtra("B20", "extra", Data::map({{"W", 500}}));
    // The small letter finds the same resource as the capital one. The extra belongs to W alone,
    // so R keeps the limit that both had before.
    EXPECT_EQ(gCityMgr->getStoreLimit("w"), before + 500);
    EXPECT_EQ(gCityMgr->getStoreLimit("R"), before);
}
