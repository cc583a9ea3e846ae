/*
 * Checks that ask and tell come back empty or false without a session, without an answerer and
 * after the answerer's scope has ended.
 */
#include "core/messages/Questions.h"

#include <gtest/gtest.h>

namespace {
struct LordLevel {
    using Answer = int;
    int lord = 0;
};
// Without an Answer type this is an order, given with tell and taken with obey.
struct Rename {
    std::string name;
};
}  // namespace

TEST(Questions, AreAnsweredWhileSomebodyIsThere) {
    EXPECT_FALSE(ask(LordLevel{}));  // not even a session

    Services session;
    session.make<Questions>();
    EXPECT_FALSE(ask(LordLevel{}));
    EXPECT_FALSE(tell(Rename{}));
    {
        // Its end withdraws both handlers.
        Scope manager;
        std::string name;
        gQuestions->answer<LordLevel>(manager, [](const LordLevel& asked) { return asked.lord + 10; });
        gQuestions->obey<Rename>(manager, [&](const Rename& order) { name = order.name; });
        EXPECT_EQ(ask(LordLevel{.lord = 2}), 12);
        EXPECT_TRUE(tell(Rename{.name = "Ana"}));
        EXPECT_EQ(name, "Ana");
    }
    EXPECT_FALSE(ask(LordLevel{}));
}
