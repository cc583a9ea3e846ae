/*
 * Drives a Timer by frames of chosen length and checks the counts its listeners hear. The fixture
 * uses a single timer named "t", whose ticks `listen` collects in `counts_`. The count falls by
 * one for each interval, not for each second.
 */
#include "core/Timer.h"

#include "base/LoggedErrors.h"
#include "core/ServerClock.h"
#include "engine/TestEngine.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class TimerTest : public testing::Test {
protected:
    TimerTest() { services_.make<Timer>(); }

    void listen(const Timer::Tick& tick) { counts_.push_back(tick.counts), elapsed_ = tick.elapsed; }
    void start(Timer::Options options) {
        gTimer->start("t", options, scope_, [this](const auto& tick) { listen(tick); });
    }

    // The order matters at the end: the scope goes first, then the timer service, and the engine
    // under both last.
    TestEngine test_;
    Services services_;
    Scope scope_;
    std::vector<double> counts_;
    double elapsed_ = 0;
};

}  // namespace

TEST_F(TimerTest, CountsDownAndTellsZeroOnce) {
    start({.count = 3, .interval = 0.5});
    // The third frame reaches 0; the other two stay silent.
    for (int i = 0; i < 5; ++i) test_.frame(0.5);
    EXPECT_THAT(counts_, ElementsAre(2, 1, 0));

    // The next tick would fall below 0 and tells 0 instead.
    gTimer->setCountDown("t", 0.5);  // one that waits at 0 goes on
    EXPECT_EQ(gTimer->getCountDown("t"), 0.5);
    test_.frame(0.5);
    gTimer->setCountDown("t", 0);  // the next tick is the last
    test_.frame(0.5);
    test_.frame(0.5);
    EXPECT_THAT(counts_, ElementsAre(2, 1, 0, 0, 0));
}

TEST_F(TimerTest, FollowsRealTimeAfterALongFrame) {
    start({.count = 120, .interval = 5});
    // Four whole beats of 5 seconds fit into 23, so one tick tells 120 - 4 = 116. The 3 seconds
    // left over count, and 2 more complete the fifth beat.
    test_.frame(23);
    EXPECT_THAT(counts_, ElementsAre(116));
    EXPECT_EQ(elapsed_, 23);
    test_.frame(2);
    EXPECT_THAT(counts_, ElementsAre(116, 115)) << "the beat stays the same";
}

TEST_F(TimerTest, WhoComesBackFindsTheCountsOfNow) {
    start({.count = 60});
    std::string seen;
    test_.phone.listen(scope_, Phone::toForeground,
                       [&](const std::string&) { seen = text::of(gTimer->getCountDown("t")); });
    test_.window().post(WindowChange::Background);
    test_.frame(20);
    test_.window().post(WindowChange::Foreground);
    test_.frame(20);
    // 60 - 20 - 20: the count is up to date by the time the listener for the return runs.
    EXPECT_EQ(seen, "20");
}

TEST_F(TimerTest, OneThatEndsAtZeroIsForgottenUnlessAListenerSetsItAgain) {
    start({.count = 1, .endsAtZero = true});
    gTimer->addEventListener("t", scope_, [this](const Timer::Tick&) {
        // The listener given to start has already stored this tick, so a size of 1 means the first
        // zero. The second zero isn't answered, and the timer is forgotten.
        if (counts_.size() == 1) gTimer->setCountDown("t", 1);
    });
    test_.frame(1);
    EXPECT_TRUE(gTimer->isRunning("t"));
    test_.frame(1);
    EXPECT_FALSE(gTimer->isRunning("t"));
    EXPECT_EQ(gTimer->getCountDown("t"), 0);
}

TEST_F(TimerTest, AListenerMayEndOrReplaceItsTimerAndFail) {
    LoggedErrors errors;
    int heard = 0;
    // Added before there is a timer "t", and kept when start replaces one.
    gTimer->addEventListener("t", scope_, [&](const auto&) { ++heard; });
    gTimer->start("t", {}, scope_, [this](const auto&) {
        start({.count = 9});
        throw std::runtime_error("oh");
    });
    test_.frame(1);
    test_.frame(1);
    // The first frame replaces the timer and logs the error. The second reaches the new one, which
    // goes from 9 to 8, and the listener that threw is gone.
    EXPECT_EQ(heard, 2);
    EXPECT_THAT(counts_, ElementsAre(8));
    EXPECT_THAT(errors.take(), ElementsAre("timer t: oh"));
}

TEST_F(TimerTest, ThePlayerCanSetTheClockOfTheDeviceAndNothingElse) {
    services_.make<ServerClock>();
    gServerClock->resetServerTime(5000);
    start({.count = 120});
    test_.frame(1);
    // Moves the device clock on by a day; the timer and the server time still advance by just the
    // second of the frame.
    test_.clock.setNow(test_.clock.now() + 86400);
    test_.frame(1);
    EXPECT_THAT(counts_, ElementsAre(119, 118));
    EXPECT_EQ(getServerTime(), 5002);
}
