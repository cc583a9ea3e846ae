/*
 * Reads a welfare record from JSON and checks that entries lacking needed fields or a numeric key
 * are dropped, while the rest of their list stays.
 */
#include "game/activity/ActivityRecords.h"

#include "base/Json.h"
#include "core/tables/ServerRecord.h"

#include <gtest/gtest.h>

TEST(ActivityRecords, WhatCannotBeShownIsLeftOut) {
    const auto record = readServerRecord<WelfareRecord>(readJson(R"({
        "seven_day": {"id": 7, "list": {"1": {"get": 1, "condition": 1, "reward": {"D": 5}}, "2": {"get": 1}}},
        "online_reward": {"id": "1", "list": {"1": {"get": 1, "item_id": "PW1", "item_num": 1},
                                              "x": {"get": 1, "item_id": "PW1", "item_num": 1}}}
    })")
                                                            .data);
    // Entry "2" has neither condition nor reward, so just "1" remains.
    EXPECT_EQ(record.seven_day->list.size(), 1u);
    EXPECT_EQ(record.seven_day->list.at(1).get, WelfareState::Claimable) << "a new cycle";
    EXPECT_EQ(record.online_reward->list.size(), 1u);
    // The same get of 1 means Taken here but Claimable in seven_day above.
    EXPECT_EQ(record.online_reward->list.at(1).get, WelfareState::Taken);
    EXPECT_FALSE(record.month_card);
}
