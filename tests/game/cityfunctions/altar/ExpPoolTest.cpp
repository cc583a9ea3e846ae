/*
 * Checks how much experience the pool pours into a hero, first as plain arithmetic and then
 * through the pool's screen. The amount depends on the hero's level and experience, the lord's
 * level and what the pool still holds. On the screen a tap pours once and a held finger pours
 * repeatedly, and the heroes' store is read afterwards for the result.
 */
#include "game/SoundScreen.h"
#include "game/city/views/buildings/TestCity.h"
#include "game/cityfunctions/CityFunctionMessages.h"
#include "game/hero/HeroMgr.h"

#include <gtest/gtest.h>

TEST(ExpPool, FillsALevelInOnePourAndAHighOneInTwo) {
    const TestGame game;
    const std::int64_t start = hero_exp::getNeedExp(31), end = hero_exp::getNeedExp(32);
    // The second pour takes end - start - half and not half again, so an odd difference loses
    // nothing: 7 would be poured as 3 and then 4.
    const std::int64_t half = (end - start) / 2;
    // A pour stops at the next level, so a new hero takes 60 and one with 50 takes 10. A pool of 7
    // gives just 7, and a hero at the lord's own level takes nothing.
    const struct {
        HeroLevel hero;
        int lordLv;
        std::int64_t pool, amount;
    } cases[] = {
        {{1, 0}, 8, 5000, 60},
        {{1, 50}, 8, 5000, 10},
        {{1, 0}, 8, 7, 7},
        {{1, 0}, 8, 0, 0},
        {{8, 910}, 8, 5000, 0},
        {{31, start}, 40, 10'000'000, half},
        {{31, start + half}, 40, 10'000'000, end - start - half},
        {{31, start}, 40, 100, 100},
    };
    for (const auto& [hero, lordLv, pool, amount] : cases)
        EXPECT_EQ(ExpPool::amountFor(hero, lordLv, pool), amount) << hero.lv << " + " << hero.exp;
}

TEST(ExpPool, AHeldHeroRisesThoughTheScreenClosesAtOnce) {
    TestCity city("veteran");
    gCityMgr->openView(ExperiencePool{});
    city.pass(1s);
    expectSoundScreen(city);
    city.server.upset("BuildingAction.expPoolUse", {.refusal = "word_notAllowed"});
    city.tap("H3");
    city.pass(0.5s);
    EXPECT_EQ(city.text("prompt"), "This can't be done now.");
    EXPECT_EQ(gHeroMgr->store.find("H3")->lv, 1);

    const std::int64_t power = gHeroMgr->store.find("H3")->sword;
    city.drag("H3", {}, 1.4s);  // two steps
    EXPECT_EQ(gHeroMgr->store.find("H3")->lv, 3);
    EXPECT_GT(gHeroMgr->store.find("H3")->sword, power);
    city.pass(3s);
    expectSoundScreen(city);
    city.tap("H3");
    city.pass(0.3s);
    // The screen closes 0.3 seconds after the tap, and the pour must still count: level 3 becomes
    // 4.
    city.tap("btnClose");
    city.pass(1s);
    EXPECT_EQ(gHeroMgr->store.find("H3")->lv, 4);
}
