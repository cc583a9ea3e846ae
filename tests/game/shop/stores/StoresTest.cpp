/*
 * Checks which stores are open, and which tab is hidden, for a given level of the lord and age of
 * the server. Both are set by the fixture without a game or a screen.
 */
#include "game/shop/stores/Stores.h"

#include "core/ServerClock.h"
#include "core/TestCore.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "game/lord/LordMessages.h"

#include <gtest/gtest.h>

namespace {

/// The daily store opens at level 6, that of the heroes at 8, the others at 10.
struct Stores : testing::Test {
    Stores() {
        // The answer reads the field at the moment of the question, so a test changes the level by
        // assigning to it.
        gQuestions->answer<LordLevel>(scope, [this](const LordLevel&) { return level; });
        openServer(3);
    }
    void openServer(double daysAgo) {
        // Parts of a day count too: 1.9 days put the start 164160 seconds back.
        const double start = getServerTime() - daysAgo * 86400;
        gUser->updateModuleData("actorInfo",
                                Data::map({{"serv_start_time", start}, {"s_start_time", start}}));
    }

    int level = 10;
    Scope scope;
    TestCore core;
    Tables tables{{"assets/config"}};
};

}  // namespace

TEST_F(Stores, OneTabAtMostIsHidden) {
    EXPECT_EQ(hiddenStore(), "");
    openServer(1.9);
    EXPECT_EQ(hiddenStore(), "STONESTORE");
    level = 5;
    // Now the young server and the low level both give a reason to hide a tab, and still a single
    // name comes back.
    EXPECT_EQ(hiddenStore(), "MESTERYSTORE");
}

TEST_F(Stores, WaysOpenWithTheLevelAndSoulStonesWithTheServerToo) {
    level = 8;
    EXPECT_TRUE(bolStoneOpen("HEROSTORE").isOpen);
    EXPECT_FALSE(bolStoneOpen("MESTERYSTORE").isOpen);
    EXPECT_EQ(bolStoneOpen("MESTERYSTORE").unlockLv, 10);
    // The server is three days old here, so it is the level that keeps this store shut.
    EXPECT_FALSE(bolStoneOpen("STONESTORE").isOpen);
    level = 10;
    EXPECT_TRUE(bolStoneOpen("STONESTORE").isOpen);
    // Two days have to be exceeded: three open the store, exactly two do not.
    openServer(2);
    EXPECT_FALSE(bolStoneOpen("STONESTORE").isOpen) << "at the very second";
}
