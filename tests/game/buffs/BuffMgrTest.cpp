/*
 * Checks that lasting and timed bonuses add up, and that a timed bonus or a shield drops out once
 * the clock has passed its end.
 */
#include "game/buffs/BuffMgr.h"

#include "core/TestCore.h"

#include <gtest/gtest.h>

TEST(BuffMgr, CountsWhatLastsAndWhatHasNotEnded) {
    TestCore core;
    const double now = getServerTime();
    const auto entry = [](Data add, double endTime) {
        return Data::map({{"add", add}, {"endTime", endTime}});
    };

    EXPECT_EQ(gBuffMgr->getCommonBuffById("10_spd_build"), 0);
    gBuffMgr->take({.lasting = Data::map({{"10_spd_build", 0.25}})});
    gBuffMgr->setTimeBuff(Data::map(
        {{"10_spd_build", Data::list({entry(0.5, now + 60), entry(0.125, now), Data::map({{"add", 1}})})}}));
    // 0.25 lasting and 0.5 timed; the entry that ends right now and the one without an end add
    // nothing.
    EXPECT_EQ(gBuffMgr->getCommonBuffById("10_spd_build"), 0.75);
    EXPECT_EQ(gBuffMgr->getTimeBuff(BuffMgr::Speed::Build), 0.25);

    core.clock.pass(61);
    EXPECT_EQ(gBuffMgr->getCommonBuffById("10_spd_build"), 0.25);

    EXPECT_FALSE(gBuffMgr->checkNewPlayerShield());
    gBuffMgr->setTimeShieldBuff(Data::list({entry("2", now + 120)}));
    EXPECT_TRUE(gBuffMgr->checkNewPlayerShield());
    // Twice 61 s make 122, just past the shield's 120.
    core.clock.pass(61);
    EXPECT_FALSE(gBuffMgr->checkNewPlayerShield());
}
