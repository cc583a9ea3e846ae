/*
 * Loads the config tables and checks the rows of the goals and the ranges of the timed tasks.
 */
#include "game/gifts/targets/TargetTable.h"

#include "game/task/TimedTaskTables.h"

#include <gtest/gtest.h>

TEST(CarriedTaskTables, EveryRowIsReadAndTheRangesLeaveNoGap) {
    Tables tables{{"assets/config"}};
    EXPECT_EQ(target::getMaxId(), 9);
    EXPECT_EQ(targets[5].action, TargetRow::Action::Go);
    EXPECT_EQ(targets[6].reward, (Amounts<double>{{"D", 100}}));

    int reached[3] = {};
    for (const auto& [position, row] : task_time) {
        // Ranges join within each funct_id: after one that ends at 300, odds of 50 need 301 to
        // 350.
        EXPECT_EQ(row.r1, reached[row.funct_id] + 1) << position;
        EXPECT_EQ(row.r2, reached[row.funct_id] += row.odds) << position;
    }
    EXPECT_EQ(reached[1], 1'000'000);
    EXPECT_EQ(reached[2], 1'000'000);
    EXPECT_EQ(task_time_rule::getTask_time(3)["2"].whole(), 1200);
    EXPECT_EQ(task_time_rule::getTask_time(6).size(), 0u);
}
