/*
 * Pins down the numbers that a seed yields and checks that first draws spread evenly over
 * neighbouring seeds.
 */
#include "base/Random.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <array>
#include <vector>

TEST(Random, GivesTheSameNumbersEverywhere) {
    Random random(7);
    std::vector<int> drawn;
    for (int i = 0; i < 6; ++i) drawn.push_back(random.upTo(100));
    std::vector<int> list = {1, 2, 3, 4, 5, 6};
    random.shuffle(list);
    // These numbers hold for this order of calls: six draws, then the shuffle from the same
    // generator.
    EXPECT_THAT(drawn, testing::ElementsAre(39, 2, 91, 59, 46, 25));
    EXPECT_THAT(list, testing::ElementsAre(6, 4, 5, 1, 2, 3));
}

TEST(Random, FirstDrawsOfNeighbouringSeedsAreEven) {
    std::array<int, 4> counts{};
    // Adding 1 turns the draws -1 to 2 into the indexes 0 to 3; 4000 seeds over four values make
    // 1000 each on average.
    for (int seed = 0; seed < 4000; ++seed) ++counts[Random(seed).between(-1, 2) + 1];
    for (const int count : counts) EXPECT_NEAR(count, 1000, 120);
}
