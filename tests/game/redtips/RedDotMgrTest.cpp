/*
 * Checks that RedDotMgr joins the states of single things into the state of their key, and that
 * entering the city starts its checks once, with the answers taken from gQuestions.
 */
#include "game/redtips/RedDotMgr.h"

#include "base/Tables.h"
#include "core/LorwickConfig.h"
#include "core/TestCore.h"
#include "core/messages/PlotEvents.h"
#include "core/messages/Questions.h"
#include "game/lord/LordMessages.h"

#include <gtest/gtest.h>

TEST(RedDotMgr, AKeyIsOnWhileAnyOfItsThingsIs) {
    TestCore core;
    RedDotMgr dots;
    // An empty key must be harmless to the keys set after it.
    dots.updateRedDotState("", true);
    dots.updateRedDotState(RED_DOT::HERO_RANK, true, "H1_2");
    EXPECT_TRUE(dots.getRedDotState(RED_DOT::HERO_RANK));
    EXPECT_FALSE(dots.getRedDotState(RED_DOT::HERO_RANK, "H1_3"));
    dots.updateRedDotState(RED_DOT::HERO_RANK, false, "H1_2");
    EXPECT_FALSE(dots.getRedDotState(RED_DOT::HERO_RANK));
    EXPECT_FALSE(dots.getRedDotState("nothing"));
}

TEST(RedDotMgr, TheFirstWayIntoTheCityChecksEverything) {
    TestCore core;
    Tables tables{std::vector<std::string>{"assets/config"}};
    RedDotMgr dots;
    dots.init();
    int asked = 0;
    Scope scope;
    // The answer is true at each call, and asked counts the calls, so a second round of checks
    // would show as 2.
    gQuestions->answer<CanWearEquip>(scope, [&](const auto&) { return ++asked > 0; });
    gEvent->dispatchTaskEvent(EnterCity{});
    gEvent->dispatchTaskEvent(EnterCity{});
    EXPECT_EQ(asked, 1);
    EXPECT_TRUE(dots.getRedDotState(RED_DOT::LORD_EQUIP_WEAR));
}
