/*
 * Compares what a producing building shows with what the server pays for it, across upgrades,
 * boosts and a switch to the background. A Producer reads its Building: begin starts the count,
 * goOn brings it up to the present, and harvest counts the yield at once while the request waits
 * to be sent. The server works out the payment by itself, so the tests read the stock before and
 * after its reply and allow a few seconds' yield of difference. Several tests change the server's
 * record directly to set up a long upgrade or a boost.
 */
#include "game/city/harvest/Producer.h"

#include "core/ServerClock.h"
#include "game/TestGame.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
#include "game/general/HManagerCommand.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/LordMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

double wood() { return gUser->getItem("W"); }

}  // namespace

TEST(Producer, CountsFromTheLastHarvestWhileNobodyBuilds) {
    TestGame city;
    city.login();
    Building& gold = *gCityMgr->buildings.getBuildings().at(45);
    const double speed = building::getEffect("B11", gold.build_lv())["p_speed"].number();
    gold.start_time = getServerTime() - 200;
    // This boost starts 60 seconds from now and must not count for the 200 seconds already past.
    gold.effect = Data::map({{"buff", Data::map({{"start_time", getServerTime() + 60}, {"p_speed", 1000}})}});

    Producer producer(gold);
    producer.begin();
    EXPECT_NEAR(producer.getProducedNum(), 200 * speed, speed);
    EXPECT_FALSE(producer.isReady());

    // A need_time other than 0 stands for a running upgrade, so these 30 seconds yield nothing.
    gold.need_time = 30;
    city.clock.pass(30);
    producer.goOn();
    EXPECT_NEAR(producer.getProducedNum(), 200 * speed, speed);
    gold.need_time = 0;
    // Now 110 seconds have gone by, 50 of them under the boost. At 1000 a second they bring 50000,
    // which fills the building.
    city.clock.pass(80);
    producer.goOn();
    EXPECT_TRUE(producer.isReady());
    EXPECT_TRUE(producer.isFull());
}

TEST(Producer, IsPaidForTheTimeBeforeItsUpgradeAndAfterIt) {
    TestGame city;
    city.login();
    // The mine needs the queue that the farm holds.
    gCityMgr->orders.finishForFree(*gCityMgr->buildings.getBuildingById(74));
    city.pass(1.2s);
    Building& mine = *gCityMgr->buildings.getBuildingByBuildId("B11");
    const double speed =
        building::getEffect("B11", mine.build_lv())["p_speed"].number() + Producer(mine).extra_speed();
    const auto gold = [] { return gUser->getItem("G"); };
    double before = gold();
    gCityMgr->orders.levelUp(mine);
    city.pass(2s);
    // The upgrade harvests first, so the ten minutes before it are paid at the old level's speed.
    EXPECT_NEAR(gold() - before, 600 * speed, 20 * speed) << "the last harvest was ten minutes before";

    city.server.with([](localserver::World& world) {
        Data work = world.accounts.at(gNetwork->getToken()).state["maincity"]["queue"]["1"];
        // The Data shares the account's content, so setting it here moves the end of the work in
        // the server's record.
        work.set("time", work["time"].number() + 3600);
    });
    Producer producer(mine);
    const auto producedAfter = [&](double seconds) {
        city.clock.pass(seconds);
        // The record has to be fetched again before begin, or the producer would count with the
        // old end of the work.
        _GPHP<HManagerProxy>()->combieGetMainCity();
        city.pass(1s);
        producer.begin();
        return producer.getProducedNum();
    };
    // All 3000 seconds lie within the prolonged work. The next 1000 go past its end, and from
    // there on the mine yields again.
    EXPECT_LT(producedAfter(3000), 5 * speed);
    const double shown = producedAfter(1000);
    EXPECT_GT(shown, 200 * speed);
    before = gold();
    producer.harvest();
    city.pass(2s);
    EXPECT_NEAR(gold() - before, shown, 5 * speed);

    city.server.with([&](localserver::World& world) {
        Data work = world.accounts.at(gNetwork->getToken()).state["maincity"]["queue"]["1"];
        // Of the 1300 seconds that follow, 1000 are work. The next upgrade then takes over queue
        // 1, yet the mine must still leave those 1000 out and come to less than 500 seconds'
        // yield.
        work.set("start_time", getServerTime());
        work.set("time", getServerTime() + 1000);
    });
    city.clock.pass(1300);
    gCityMgr->orders.levelUp(*gCityMgr->buildings.getBuildingByBuildId("B3"));
    city.pass(2s);
    EXPECT_LT(producedAfter(0), 500 * speed) << "the queue works elsewhere by now";
}

TEST(Producer, TheServerHearsOfAHarvestBeforeTheGameGoesToTheBackground) {
    TestGame city;
    city.login();
    Producer producer(*gCityMgr->buildings.getBuildingByBuildId("B3"));
    producer.begin();
    producer.harvest();
    // A harvest normally waits about a second for others. Going to the background sends it without
    // that wait, and afterwards it must not be sent again.
    city.phone.raise(Phone::toBackground);
    city.pass(0.1s);
    EXPECT_EQ(city.server.received("BuildingAction.win").size(), 1u);
    city.pass(2s);
    EXPECT_EQ(city.server.received("BuildingAction.win").size(), 1u);
}

TEST(Producer, ShowsWhatTheHarvestPaysWhileBoostsAndGearComeAndGo) {
    TestGame city;
    city.login();
    city.server.with([](localserver::World& world) {
        Data& state = world.accounts.at(gNetwork->getToken()).state;
        for (const char* boost : {"RESG_W1", "SG1"}) state["bagView"]["item_list"].set(boost, 1);
        state["lord"]["equip_bag"].set("armour", Data::map({{"id", "EQ3_1"}}));
        state["lord"].set("lv", 40);
    });
    // The game needs the item in its own bag too, since the change above reached the server's
    // record alone.
    gItemMgr->setItem("SG1", 1);
    Building& field = *gCityMgr->buildings.getBuildingByBuildId("B3");
    const double speed = building::getEffect("B3", field.build_lv())["p_speed"].number();
    Producer producer(field);
    producer.begin();
    const auto expectShownIsPaid = [&](const char* when, double factor) {
        city.pass(2s);
        producer.goOn();
        const double before = wood();
        EXPECT_GT(producer.harvest(), 2000 * speed * factor) << when;
        // Read before the reply, this is the game's own reckoning; two seconds later the stock
        // holds what the server paid.
        const double shown = wood();
        city.pass(2s);
        EXPECT_NEAR(wood() - before, shown - before, 5 * speed) << when;
    };
    const auto order = [&](const auto& give) {
        // The time passes before the change, so the next harvest covers a stretch with the old
        // speed and one with the new, and both have to be paid rightly.
        city.clock.pass(1000);
        give();
        city.pass(1s);
    };

    expectShownIsPaid("before all", 0);
    order([] { _GPHP<HCityIncreaseProxy>()->requestUseIncreaseItem("RESG_W1"); });
    // The boost lasts eight hours from its use.
    const double end = getServerTime() + 8 * 3600;
    order([] { tell(SetLordEquip{.equip_idu = "armour"}); });
    expectShownIsPaid("a boost and gear", 1.1);
    order([] { gItemMgr->useItem("SG1", 1); });
    city.clock.pass(1000);
    expectShownIsPaid("a blessing besides", 1.7);

    // Stops 1000 seconds before the boost ends, long enough after the last harvest for the field
    // to be full.
    city.clock.pass(end - getServerTime() - 1000);
    expectShownIsPaid("full", 2);
    // Half of this time lies before the end of the boost and half after it, so a single speed for
    // the whole stretch would give a wrong sum.
    city.clock.pass(2000);
    expectShownIsPaid("the boost has ended", 2.1);
}
