// A training as the map shows it.

#include "core/messages/PlotEvents.h"
#include "game/army/SoldierWalkMessages.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/task/TaskMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

constexpr int barracks = 41;

const SoldierDataStruct& infantry() { return _GPHC<HBarracksCommand>()->getData().soldierData.at("S1"); }

// Both kinds of news go into one log, so their order can be checked as well. Reading it with
// heard() empties it, which lets a test check one step at a time.
void hearTrainings(TestCity& city) {
    gEvent->addTaskListener<TRAIN_SOLDIER>(
        city.scope, [&](const TRAIN_SOLDIER& done) { city.note(text::of("trained ", done.num)); });
    gQuestions->obey<SoldierMove>(city.scope,
                                  [&](const SoldierMove& walk) { city.note("walk " + walk.soldier); });
}

}  // namespace

TEST(BarracksBuilding, AFinishedTrainingIsCollectedOnceAndCountsOnlyWhenAccepted) {
    TestCity city("veteran");
    hearTrainings(city);
    EXPECT_FALSE(city.isOver(barracks, "countDown"));
    // A refusal must leave everything as it was: the sign to collect stays and no soldier is
    // announced.
    city.server.upset("TRAIN_SOLDIER_FINSH", {.refusal = "word_notAllowed"});
    city.tapBuilding(barracks);
    EXPECT_TRUE(city.isOver(barracks, "collect"));
    EXPECT_EQ(city.heard(), "");

    // The answer takes two seconds. The sign goes at once with the tap, before the server has
    // accepted.
    city.server.upset("TRAIN_SOLDIER_FINSH", {.late = 2});
    city.tapBuilding(barracks);
    EXPECT_FALSE(city.isOver(barracks, "collect"));
    // While that answer is under way, neither a second request nor a trip to the background and
    // back may send another one.
    _GPHP<HBarracksProxy>()->requestTrainSoldierFinsh("41", false);
    for (const char* event : {Phone::toBackground, Phone::toForeground}) city.phone.raise(event);
    city.pass(2.5s);
    // The refused request and the late one; the attempts in between add none.
    EXPECT_EQ(city.server.received("TRAIN_SOLDIER_FINSH").size(), 2);
    EXPECT_EQ(infantry().sum, 325);
    EXPECT_EQ(city.heard(), "trained 25 walk S1");
    EXPECT_EQ(city.ring(), "");
    EXPECT_FALSE(city.has("building41.drill"));
    EXPECT_TRUE(city.has("building41.BuildingIdel"));
}

TEST(BarracksBuilding, ATrainingFollowsItsBarracksAndChangesAnOpenRingWhenItEnds) {
    TestCity city;
    // The barracks moves from place 41 to 42, and from then on orders have to name 42. The second
    // move happens during the training, whose count-down must follow to 43.
    gCityMgr->orders.move(city.on(barracks), 42);
    city.pass(0.3s);
    _GPHP<HBarracksProxy>()->requestTrainSoldier("42", "S1", 4, false);
    city.pass(0.3s);
    EXPECT_TRUE(city.isOver(42, "countDown"));
    gCityMgr->orders.move(city.on(42), 43);
    city.pass(0.3s);
    EXPECT_TRUE(city.isOver(43, "countDown"));

    // Logs in anew with the state unchanged, so the training on the map is built from the server's
    // data. The listener comes after it and hears only the end.
    city.comeBackTo([](Data&) {});
    gEvent->addTaskListener<TrainComplete>(city.scope,
                                           [&](const TrainComplete& done) { city.note(done.id); });
    city.tapBuilding(43);
    EXPECT_EQ(city.ring(), "buildingInfo enter job_item job_imme");
    EXPECT_FALSE(city.has("building43.BuildingIdel"));
    // A weak pointer becomes empty when its node is destroyed, so it shows whether the drill was
    // kept or built again when the training ended.
    const Weak<Node> drill = city.part("building43.drill");
    // Longer than the training of four takes. The short pass afterwards lets the map and the open
    // ring notice it.
    city.clock.pass(70);
    city.pass(1.5s);
    EXPECT_EQ(city.ring(), "buildingInfo upgrade enter");
    EXPECT_TRUE(city.isOver(43, "collect"));
    EXPECT_TRUE(drill) << "the same soldiers all the time";
    EXPECT_EQ(city.heard(), "S1");
}

TEST(BarracksBuilding, ATrainingIsBoughtOffOrOrderedAtOnce) {
    TestCity city;
    hearTrainings(city);
    _GPHP<HBarracksProxy>()->requestTrainSoldier("41", "S1", 10, false);
    city.pass(0.3s);
    // Buying off the waiting time also collects the soldiers, so no further tap is needed.
    city.finishForDiamonds(barracks, _GPHC<HBarracksCommand>()->getTimerID("41"));
    EXPECT_EQ(city.heard(), "trained 10 walk S1");
    _GPHP<HBarracksProxy>()->requestTrainSoldier("41", "S1", 7, true);
    city.pass(0.5s);
    EXPECT_EQ(city.heard(), "trained 7 walk S1");
    // Both ways add up: 300 at the start, 10 bought off and 7 ordered at once.
    EXPECT_EQ(infantry().sum, 317);
}
