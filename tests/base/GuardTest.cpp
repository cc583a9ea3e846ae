/*
 * Checks that guarded() tells by its result whether the work got through, and logs whatever was
 * thrown behind the given name, even a number without a message.
 */
#include "base/Guard.h"

#include "base/LoggedErrors.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <stdexcept>

TEST(Guard, LogsAnErrorAndGoesOn) {
    LoggedErrors errors;
    int done = 0;
    EXPECT_TRUE(guarded("panel", [&] { ++done; }));
    EXPECT_FALSE(guarded("panel", [] { throw std::runtime_error("no picture"); }));
    EXPECT_FALSE(guarded("panel", [] { throw 5; }));
    EXPECT_EQ(done, 1);
    EXPECT_THAT(errors.take(), testing::ElementsAre("panel: no picture", "panel: unknown error"));
}
