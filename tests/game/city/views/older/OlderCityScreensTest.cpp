// The production dialog and the weather, to which no tap leads.

#include "engine/Engine.h"
#include "engine/nodes/Emitter.h"
#include "game/SoundScreen.h"
#include "game/city/BuildingMessages.h"
#include "game/city/CityFigures.h"
#include "game/city/harvest/ResourceOutput.h"
#include "game/city/views/buildings/TestCity.h"

#include <gtest/gtest.h>

TEST(ResThroughput, SumsProducersAndBonusesAndLeadsToABuilding) {
    TestCity city("veteran");
    // Joins the B3 on slot 71, so that wood has two producers; the new one must come first in the
    // list.
    gCityMgr->buildings.takeBuilding(Data::map({{"build_idu", 72}, {"build_id", "B3"}, {"build_lv", 5}}));
    const ResourceOutput wood = resourceOutput("W", {.vip_buff = {{"W", 0.1}}, .tech_add = {{"W", 0.08}}});
    ASSERT_EQ(wood.producers.size(), 2);
    EXPECT_EQ(wood.producers[0].build_idu, 72);
    double made = 0;
    for (const auto& producer : wood.producers) made += producer.num + producer.extra;
    // Both bonuses rest on the same base and don't multiply each other: 3600 × 0.1 = 360 and 3600
    // × 0.08 = 288.
    EXPECT_EQ(wood.total(), made + 360 + 288);

    openResThroughput(1);
    city.pass(0.8s);
    city.drag("resourceW", {15, 0});
    EXPECT_TRUE(city.has("producer45")) << "a drag chooses nothing";
    city.tap("resourceW");
    expectSoundScreen(city);
    EXPECT_EQ(city.text("figure1.rate"), city.text("figure2.rate")) << "the fields' own figures hold all";
    city.tap("producer71");
    city.pass(1s);
    EXPECT_FALSE(city.has("resourceW"));
    EXPECT_TRUE(city.box("building71.picture").contains({568, 330}));
}

TEST(CityWeather, HidesWithTheMapAndRunsOutWhenAnotherComes) {
    TestCity city;
    auto& scene = dynamic_cast<CityScene&>(*engine().scene());
    scene.weather().showWeather(WeatherType::eRain);
    city.pass(2s);
    const auto& rain = dynamic_cast<Emitter&>(city.part("particle_rain"));
    EXPECT_NEAR(rain.particleCount(), 210, 20) << "its rate times its life";
    scene.setBackgroundVisible(false);
    // The drops are a part of their own and must hide with the map, too.
    EXPECT_FALSE(city.has("particle_raindrop"));
    scene.setBackgroundVisible(true);

    scene.weather().showWeather(WeatherType::eSandStorm);
    // The rain runs out rather than vanishing: it is still there beside the sandstorm after 2.9 s
    // and gone after 3.7.
    city.pass(2.9s);
    EXPECT_TRUE(city.has("particle_rain") && city.has("particle_sandstorm"));
    city.pass(0.8s);
    EXPECT_FALSE(city.has("particle_rain"));

    // Nothing is expected to be seen of type 7, yet it must end the sandstorm as a change to a
    // named weather does.
    scene.weather().showWeather(WeatherType{7});
    city.pass(5.2s);
    EXPECT_FALSE(city.has("particle_sandstorm"));
}
