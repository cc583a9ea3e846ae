/*
 * Lets the jobs of a Worker append letters to a text, whose order shows when each one ran.
 */
#include "base/Worker.h"

#include <gtest/gtest.h>

#include <latch>
#include <string>

TEST(Worker, DoesJobsInOrderAndFinishesThemBeforeItEnds) {
    std::string done;
    {
        Worker worker;
        // Holds the first job back until b is queued, so that c, added from inside that job, has
        // to come after b.
        std::latch bothWait(1);
        worker.add([&] {
            bothWait.wait();
            done += "a";
            worker.add([&] { done += "c"; });
        });
        worker.add([&] { done += "b"; });
        bothWait.count_down();
        worker.finish();
        EXPECT_EQ(done, "abc");
        // No finish follows, so it is the end of the worker that has to see this job done.
        worker.add([&] { done += "d"; });
    }
    EXPECT_EQ(done, "abcd");
}
