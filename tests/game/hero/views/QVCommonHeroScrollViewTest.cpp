/*
 * Taps a strip of four heroes and records the ids it hands to its callback, to check both the
 * sorting and the choice.
 */
#include "game/hero/views/QVCommonHeroScrollView.h"

#include "core/TestCore.h"
#include "engine/Finger.h"

#include <gtest/gtest.h>

TEST(QVCommonHeroScrollView, BeginsWithTheStrongestInBattleAndFollowsTaps) {
    TestCore core;
    Data heroes = Data::map();
    const auto add = [&](const char* idu, int inBattle, int level, int sword) {
        heroes.set(idu, Data::map({{"id", "H1"}, {"battle_on", inBattle}, {"lv", level}, {"sword", sword}}));
    };
    add("A", 1, 10, 5);
    add("B", 1, 20, 4);
    add("C", 0, 50, 9);
    add("D", 1, 20, 8);
    std::string chosen;
    auto& strip =
        core.enter(SceneId::CityScene)
            .make<QVCommonHeroScrollView>(HeroStripOptions{
                .tbHeroInfo = heroes, .sorted = true, .fun = [&](const std::string& idu) { chosen += idu; }});
    strip.setPosition({100, 100});
    core.frame();
    { const Finger finger(core, {150, 560 - 94 - 40}); }
    Finger(core, {150, 560 - 2 * 94 - 40}).move({0, 15}, 2);
    // D and B share level 20, so sword 8 goes before 4; C has the highest level and sword, but is
    // not in battle.
    EXPECT_EQ(chosen, "DB");
}
