#include "game/city/harvest/Producer.h"

#include "core/ServerClock.h"
#include "game/TestGame.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"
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
    gold.effect = Data::map({{"buff", Data::map({{"start_time", getServerTime() + 60}, {"p_speed", 1000}})}});

    Producer producer(gold);
    producer.begin();
    EXPECT_NEAR(producer.getProducedNum(), 200 * speed, speed);
    EXPECT_FALSE(producer.isReady());

    gold.need_time = 30;
    city.clock.pass(30);
    producer.goOn();
    EXPECT_NEAR(producer.getProducedNum(), 200 * speed, speed);
    gold.need_time = 0;
    city.clock.pass(80);
    producer.goOn();
    EXPECT_TRUE(producer.isReady());
    EXPECT_TRUE(producer.isFull());
}

TEST(Producer, ShowsWhatTheHarvestPays) {
    TestGame city;
    city.login();
    city.server.with([](localserver::World& world) {
        for (auto& [token, account] : world.accounts) {
            account.state["more"]["late"]["update_buff"].set("20_p_speed", 0.5);
            account.state["bagView"]["item_list"].set("RESG_W1", 1);
        }
    });
    _GPHP<HCityIncreaseProxy>()->requestUseIncreaseItem("RESG_W1");
    city.pass(0.5s);
    Building& field = *gCityMgr->buildings.getBuildingByBuildId("B3");
    const double speed = building::getEffect("B3", field.build_lv())["p_speed"].number();
    city.clock.pass(1000);
    Producer producer(field);
    producer.begin();
    EXPECT_GT(producer.getProducedNum(), speed * (1600 * 1.5 + 1000 * 0.25)) << "research and boost";
    producer.harvest();
    const double shown = wood();
    city.pass(2s);
    EXPECT_NEAR(wood(), shown, 5 * speed);
}
