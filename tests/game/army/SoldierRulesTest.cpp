/*
 * Checks the rules for soldiers without any view: which barracks unlocks whom, what training and
 * curing cost, how bonuses add up, and which requests the server turns down. Every test creates a
 * TestPlayer first, as the managers and gUser answer from that player's state. Resources are set
 * by hand where a limit is to be hit exactly.
 */
#include "base/Json.h"
#include "game/army/SoldierAttributes.h"
#include "game/army/SoldierCosts.h"
#include "game/army/SoldierMgr.h"
#include "game/army/SoldierTable.h"
#include "game/army/barracks/HBarracksCommand.h"
#include "game/lord/LordAttributes.h"
#include "net/ProxyManager.h"
#include "net/TestPlayer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

using testing::ElementsAre;
using testing::Pair;

namespace {

// Takes the address of the table's own row, so the lists of a cure hold pointers into the table
// and no copies.
const SoldierRow* rowOf(const char* id) { return &soldier::getConfigById_Lv(id); }

}  // namespace

TEST(SoldierRules, BarracksUnlockTheirSoldiersByLevel) {
    TestPlayer player;  // has "B7" at level 5, and no other barracks
    EXPECT_THAT(gSoldierMgr->getSoldierTypeByBuildingType("B7"),
                ElementsAre(SoldierType::Infantry, SoldierType::Marines));
    // S15 needs exactly the level the barracks has, S16 one more. S2 and S24 are locked whatever
    // their level, as their barracks aren't built.
    const struct {
        const char *id, *barracks;
        int lv;
        bool isUnlocked;
    } cases[] = {{"S1", "B7", 1, true},
                 {"S15", "B7", 5, true},
                 {"S16", "B7", 6, false},
                 {"S2", "B8", 1, false},
                 {"S24", "B10", 7, false}};
    for (const auto& [id, barracks, lv, isUnlocked] : cases) {
        EXPECT_EQ(gSoldierMgr->getBarrackIdBySoldierId(id), barracks) << id;
        EXPECT_EQ(gSoldierMgr->getSoldierUnlockNeedBuildLv(id), lv) << id;
        EXPECT_EQ(gSoldierMgr->checkSoldierTypeIsUnlock(id), isUnlocked) << id;
    }
    EXPECT_EQ(gSoldierMgr->getMaxQualitySoldier("B7"), "S11") << "S15 has the same grade";

    // One S1 costs 20, so three need 60; with 59 the last one can't be paid.
    gUser->setItem("R", 60);
    EXPECT_TRUE(gSoldierMgr->checkCanTrainSoldier("S1", 3));
    gUser->setItem("R", 59);
    EXPECT_FALSE(gSoldierMgr->checkCanTrainSoldier("S1", 3));
}

TEST(SoldierRules, ACurePaysForTheFirstKindsFirst) {
    TestPlayer player;
    const Cost cost = cureCost({{rowOf("S6"), 10}, {rowOf("S1"), 4}});
    EXPECT_THAT(cost.need_res, ElementsAre(Pair("R", 240), Pair("W", 158), Pair("I", 50)));
    EXPECT_EQ(cost.need_time, 65);

    // The figures fit 20 food for an S6 and 10 for an S1. With 235 food, ten S6 take 200 and the
    // remaining 35 pay for three S1; with 199 only nine S6 are paid, and 19 are left for one S1.
    // Without iron no S6 can be cured, so the beds go to the second kind. With 12 beds the first
    // kind fills ten and leaves two.
    const struct {
        double food, iron;
        int beds, guards, militia;
    } cases[] = {{1000, 1000, 99, 10, 20},
                 {235, 1000, 99, 10, 3},
                 {199, 1000, 99, 9, 1},
                 {150, 0, 12, 0, 12},
                 {1000, 1000, 12, 10, 2}};
    for (const auto& [food, iron, beds, guards, militia] : cases) {
        gUser->setItem("R", food);
        gUser->setItem("I", iron);
        const SoldierCounts paid = affordableCure({{rowOf("S6"), 10}, {rowOf("S1"), 20}}, beds);
        EXPECT_EQ(std::pair(paid[0].num, paid[1].num), std::pair(guards, militia))
            << food << " food and " << beds << " beds";
    }
}

TEST(SoldierRules, LordAndResearchRaiseTheAttributesOfTheSoldiersType) {
    TestPlayer player;
    std::map<std::string, int> bonus;
    for (const auto& line :
         raisedAttributes(*rowOf("S7"), [](const std::string& id) { return id == "TC9" ? 0.1 : 0; }))
        bonus[line.name] = line.bonus;
    // Entry 1 is the one that applies to S7. The lord's share is rounded down, and the research
    // TC9 adds 7 to the attack.
    const SoldierBonus lord = getLordToSoldierAttr()[1];
    EXPECT_EQ(bonus.at("word_atk_p"), std::floor(lord.atk_p) + 7);
    EXPECT_EQ(bonus.at("word_hp"), std::floor(lord.hp));
    // An attribute without a bonus still has its line with 0, while one that doesn't concern this
    // soldier has no line at all.
    EXPECT_EQ(bonus.at("word_atk_type"), 0);
    EXPECT_FALSE(bonus.contains("word_ran_v"));
}

TEST(SoldierRules, TheServerRefusesWhatDoesNotFit) {
    TestPlayer player;
    const auto& proxy = *_GPHP<HBarracksProxy>();
    // Writes soldiers and resources as one text, so that any change to either shows up in the
    // comparison.
    const auto held = [&] {
        return writeJson(player.state()["soldier_list"]) + writeJson(player.state()["user_info"]["score"]);
    };
    const std::string before = held();
    // Each request fails for a reason of its own, among them a soldier of other barracks, a level
    // too low, a negative number and a kind the player doesn't have. Had one been accepted, the
    // soldiers or the resources would differ.
    proxy.requestTrainSoldier("41", "S2", 1, false);
    proxy.requestTrainSoldier("41", "S16", 1, true);
    proxy.requestTrainSoldier("41", "S1", 351, false);
    proxy.requestTrainSoldier("41", "S1", -5, true);
    proxy.requestTrainSoldier("1", "S1", 1, false);
    proxy.requestFireSoldier("S1", 281);
    proxy.requestFireSoldier("S1", 21, 1);
    proxy.requestFireSoldier("S9", 1);
    player.pass(1);
    EXPECT_EQ(held(), before);
}
