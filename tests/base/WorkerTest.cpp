#include "base/Worker.h"

#include <gtest/gtest.h>

#include <string>

TEST(Worker, DoesJobsInOrderAndFinishesThemBeforeItEnds) {
    std::string done;
    {
        Worker worker;
        worker.add([&] {
            done += "a";
            worker.add([&] { done += "c"; });
        });
        worker.add([&] { done += "b"; });
        worker.finish();
        EXPECT_EQ(done, "abc");
        worker.add([&] { done += "d"; });
    }
    EXPECT_EQ(done, "abcd");
}
