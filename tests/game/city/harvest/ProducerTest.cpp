#include "game/city/harvest/Producer.h"

#include "core/ServerClock.h"
#include "game/TestGame.h"
#include "game/city/BuildingTable.h"
#include "game/city/CityMgr.h"

#include <gtest/gtest.h>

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
