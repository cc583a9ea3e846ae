/*
 * Fills a queue and a stack with 1, 2, 3 and checks the order in which they give elements back.
 */
#include "core/QVContainers.h"

#include <gtest/gtest.h>

namespace {

template <class Container>
Container filled() {
    Container container;
    for (const int element : {1, 2, 3}) container.push(element);
    return container;
}

}  // namespace

TEST(QVContainers, AQueueLetsTheOldestGoFirst) {
    auto queue = filled<QVQueue<int>>();
    EXPECT_EQ(queue.top(), 1);
    EXPECT_EQ(queue.back(), 3);
    EXPECT_EQ(queue.at(2), 2);
    // One pop more than there are elements; the last finds the queue empty and does nothing.
    for (int i = 0; i < 4; ++i) queue.pop();
    EXPECT_TRUE(queue.empty());
    EXPECT_EQ(queue.top(), std::nullopt);
}

TEST(QVContainers, AStackLetsTheNewestGoFirstAndAnyOneOnDemand) {
    auto stack = filled<QVStack<int>>();
    stack.push(2);
    EXPECT_EQ(stack.top(), 2);
    EXPECT_EQ(stack.back(), 1);
    // Of 1, 2, 3, 2 the older 2 goes, which leaves 2, 3, 1 as at() counts them, from 1 at the top.
    EXPECT_TRUE(stack.removeItem(2));
    EXPECT_FALSE(stack.removeItem(7));
    EXPECT_EQ(stack.top(), 2);
    EXPECT_EQ(stack.at(3), 1);
}
