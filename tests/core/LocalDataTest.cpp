/*
 * Checks how LocalData reads JSON and numbers from the store, and what it answers when nothing
 * usable is there.
 */
#include "core/LocalData.h"

#include "engine/TestEngine.h"

#include <gtest/gtest.h>

TEST(LocalData, TellsAMissingKeyFromOneWithoutJson) {
    TestEngine test;
    LocalData local;
    EXPECT_EQ(local.getData("abTestInfo"), Data::map());
    local.writeData("abTestInfo", Data::map({{"u1", true}}));
    EXPECT_TRUE(local.getData("abTestInfo")["u1"].truth());
    // Written past LocalData, straight into the store, to show that getData reads it afresh.
    test.store.set("abTestInfo", "{oh");
    EXPECT_TRUE(local.getData("abTestInfo").isNothing());
}

TEST(LocalData, NumbersHaveAValueOfTheirOwnUntilSomebodySetsThem) {
    const TestEngine test;
    LocalData local;
    constexpr LocalNumber musicTimes{"MUSIC_TIMES", 3};
    // The suffix keeps separate numbers under one key, each starting at 3.
    EXPECT_EQ(local.get(musicTimes, "atk"), 3);
    local.set(musicTimes, 5, "atk");
    EXPECT_EQ(local.get(musicTimes, "atk"), 5);
    EXPECT_EQ(local.get(musicTimes, "move"), 3);
}
