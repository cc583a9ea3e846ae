/*
 * Checks that a vain restart is remembered beyond the object that was asked about it.
 */
#include "net/http/VainRestarts.h"

#include "core/TestCore.h"

#include <gtest/gtest.h>

TEST(VainRestarts, OnlyTheSessionRightAfterARestartGoesOnWithoutTheAnswer) {
    const TestCore core;
    EXPECT_TRUE(VainRestarts().mayHelp("buy"));
    EXPECT_FALSE(VainRestarts().mayHelp("buy"));
    EXPECT_FALSE(VainRestarts().mayHelp("buy"));
    // A session without the question clears the memory.
    const VainRestarts withoutTheRequest;
    EXPECT_TRUE(VainRestarts().mayHelp("buy"));
}
