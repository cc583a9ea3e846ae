/*
 * Looks items up in the tables loaded from assets/config: some pairs exclude each other even
 * across name prefixes, such as SHIELD_1 and CHEAT_M1, while an unknown name has group 0 and
 * excludes nothing here.
 */
#include "game/buffs/IncreaseTable.h"

#include "base/Tables.h"

#include <gtest/gtest.h>

TEST(IncreaseTable, SomeIncreasesExcludeEachOther) {
    const Tables tables({"assets/config"});
    EXPECT_EQ(getIdLvByItem("SHIELD_2").group, 1);
    EXPECT_EQ(getIdLvByItem("SHIELD_2").entry, 1);
    EXPECT_EQ(getIdLvByItem("nothing").group, 0);

    EXPECT_FALSE(checkCoexistByItem("ATK_M1", "ATK_M2"));
    EXPECT_FALSE(checkCoexistByItem("SHIELD_1", "CHEAT_M1"));
    EXPECT_TRUE(checkCoexistByItem("ATK_M1", "DEF_M1"));
    EXPECT_TRUE(checkCoexistByItem("SHIELD_1", "ATK_M1"));
    EXPECT_TRUE(checkCoexistByItem("nothing", "else"));
}
