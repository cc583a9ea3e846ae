/*
 * Checks that a failed condition doesn't stop the ones after it. The first callback is for
 * failure, the second for success, hence "acd".
 */
#include "core/messages/AndCondition.h"

#include <gtest/gtest.h>

TEST(AndCondition, RunsEveryCheckAndTellsWhatFollowsFromEach) {
    std::string said;
    const auto say = [&](const char* word) { return [&said, word] { said += word; }; };
    AndCondition condition;
    condition.add(false, say("a"));
    condition.add(true, say("b"), say("c"));
    condition.add([] { return false; }, say("d"));
    EXPECT_FALSE(condition.execute());
    EXPECT_EQ(said, "acd");
    EXPECT_TRUE(AndCondition().execute());
}
