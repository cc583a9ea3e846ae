/*
 * Checks the lookups in the guild's tables at their edges: missing rows, prices and levels beyond
 * the end. Each test loads the real configuration first, since the lookups are free functions that
 * are handed no tables.
 */
#include "base/Tables.h"
#include "game/guild/GuildLooks.h"
#include "game/guild/GuildTables.h"
#include "game/guild/boss/GuildBossTables.h"
#include "game/guild/technology/GuildTechnologyTables.h"

#include <gtest/gtest.h>

TEST(GuildTables, WhatIsMissingIsNothing) {
    Tables tables{{"assets/config"}};
    EXPECT_EQ(guildBossRules::getDiamondByTime(0), 0);
    EXPECT_EQ(guildBossRules::getDiamondByTime(61), 20);
    EXPECT_TRUE(guildStore::getConfigByType(9).empty());
    EXPECT_FALSE(guildStore::getConfigById("none"));
    EXPECT_TRUE(getGuildBossReward(99).reward.empty());
    EXPECT_EQ(guildTechnologyExp::getMaxLv("none"), 2) << "an unknown technology counts as basic";
}

TEST(GuildTables, AFlagIsPaidForOnce) {
    Tables tables{{"assets/config"}};
    EXPECT_FALSE(flagOffer("", "BAN1", {}).isEnabled);
    EXPECT_FALSE(flagOffer("BAN1", "BAN1", {}).isEnabled);
    EXPECT_EQ(flagOffer("BAN2", "BAN1", {}).price, 0);
    EXPECT_EQ(flagOffer("BAN8", "BAN1", {}).price, 500);
    // The last argument holds the flags already paid for: BAN8 costs 500 without it and nothing
    // with it.
    EXPECT_EQ(flagOffer("BAN8", "BAN1", {"BAN8"}).price, 0);
}

TEST(GuildTables, StarsDivideTheBarToTheNextLevel) {
    Tables tables{{"assets/config"}};
    struct Case {
        double exp;
        int stars;
    };
    // One point decides a star: 999 gives none and 1000 one, 9999 four and 10000 all five.
    for (const auto& [exp, stars] : {Case{999, 0}, {1000, 1}, {2500, 2}, {9999, 4}, {10000, 5}})
        EXPECT_EQ(guildTechnology::getCurStarNumByIdLvExp("UT1", 1, exp), stars) << exp;
    EXPECT_EQ(guildTechnology::getCurLvSumExp("UT1", 3), 10000);
    // A level far beyond the table gives the same sum as the one just after the highest.
    EXPECT_EQ(guildTechnology::getCurLvSumExp("UT1", 2000000000),
              guildTechnology::getCurLvSumExp("UT1", guildTechnology::getMaxLvById("UT1") + 1));
    EXPECT_EQ(guildTechnology::getLastRow("UT1", 9).effect->number, 0.15) << "the last row goes on";
}
