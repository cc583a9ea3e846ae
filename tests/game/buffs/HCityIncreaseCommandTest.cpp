/*
 * Hands replies straight to the command and checks that an older one cannot undo a newer one, and
 * that the badge counts boosts down as they run out, without a further reply.
 */
#include "game/buffs/HCityIncreaseCommand.h"

#include "core/TestCore.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

TEST(HCityIncreaseCommand, AnAnswerThatComesLateTakesNoShieldAway) {
    TestCore core;
    HCityIncreaseCommand& boosts = *_GPHC<HCityIncreaseCommand>();
    const Data shield = Data::map({{"SHIELD_1", Data::map({{"endTime", getServerTime() + 60}})}});
    boosts.handleMsg(Reply<MainCity_UseBuff>{.time = 11, .hasInfo = true, .answer = {.buff_info = shield}});
    // An empty reply clears the shield, but this one bears time 10 and comes after 11, so it is
    // passed over; the same reply with 12 takes effect.
    boosts.handleMsg(Reply<MainCity_Increase>{.time = 10, .hasInfo = true});
    EXPECT_TRUE(boosts.checkHaveShield());
    boosts.handleMsg(Reply<MainCity_Increase>{.time = 12, .hasInfo = true});
    EXPECT_FALSE(boosts.checkHaveShield());
}

TEST(HCityIncreaseCommand, ABoostLeavesTheBadgeWhenItEnds) {
    TestCore core;
    gRedTips->setHasLord(true);
    const double now = getServerTime();
    Reply<MainCity_Increase> reply{.hasInfo = true, .answer = {.buff_info = Data::map()}};
    for (const auto& [id, seconds] : {std::pair("ATK_M1", 30), std::pair("DEF_M1", 90)})
        reply.answer.buff_info.set(id, Data::map({{"endTime", now + seconds}}));
    _GPHC<HCityIncreaseCommand>()->handleMsg(reply);
    EXPECT_EQ(gRedTips->buffNums.get(), 2);
    // 32 s outlast the boost of 30 s; the 60 that follow make 92 and outlast the one of 90.
    core.pass(32);
    EXPECT_EQ(gRedTips->buffNums.get(), 1);
    core.pass(60);
    EXPECT_EQ(gRedTips->buffNums.get(), 0);
}
