/*
 * Builds activity cards from hand-made rows and checks the state, the end and the order that
 * follow from them. The lord's level and guild membership and the time are passed in with each
 * card, so no clock has to run.
 */
#include "game/activity/hub/ActivityCard.h"

#include "core/TestCore.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using enum ActivityCard::State;

namespace {

// The moment from which the rows' relative times count: a last_time of 60 ends at 1060.
constexpr double since = 1000;
constexpr int ready = 2, idle = 1;

ActivityRow rowOf(std::string_view key, int fn = ready) {
    ActivityRow row;
    row.key = key;
    row.open = 1;
    row.fn = fn;
    return row;
}

class ActivityCards : public testing::Test {
protected:
    static ActivityCard card(const ActivityRow& row, double now = since) {
        return {row, since, {.lordLv = 45, .isGuildMember = true, .now = now}};
    }
    TestCore core;
};

}  // namespace

TEST_F(ActivityCards, ALordWhoIsTooLowIsToldTheLevelWhateverTheServerSays) {
    // The row says ready, yet level 16 is below the 17 needed, so the lock wins over the server's
    // fn.
    const ActivityCard low(rowOf("CROSS_ARENA"), since, {.lordLv = 16});
    EXPECT_EQ(low.state, Locked);
    EXPECT_EQ(low.lv, 17);
    EXPECT_EQ(card(rowOf("CROSS_ARENA")).state, Ready);
    EXPECT_EQ(card(rowOf("CROSS_ARENA", idle)).state, Idle);
}

TEST_F(ActivityCards, TheGuildsBossIsForMembersAndCanBeSummonedAgain) {
    ActivityRow row = rowOf("UNIONBARRIER");
    row.last_time = 60;
    row.revive_time = 20;
    const ActivityCard outside(row, since, {.lordLv = 45, .now = since});
    EXPECT_EQ(outside.state, Closed);
    EXPECT_FALSE(outside.end || outside.revival);
    EXPECT_TRUE(card(row).isBossThere);
    EXPECT_EQ(card(row).revival, since + 20);
    // After 60 seconds the boss is gone, but the card is Ready and not Closed, because members can
    // summon him again.
    const ActivityCard gone = card(row, since + 60);
    EXPECT_EQ(gone.state, Ready);
    EXPECT_FALSE(gone.isBossThere);
}

TEST_F(ActivityCards, AnyOtherEventClosesWithItsPhase) {
    ActivityRow expedition = rowOf("EXPEDITION_A"), points = rowOf("PERSONAL_ACTIVITY"),
                boss = rowOf("WORLDBOSS");
    // Three ways to the same end at 1060: 100 - 40 seconds from since, a fixed endTime, and the
    // last_time of the period that is on.
    expedition.time = {.time_part = 1, .start = 40, .end = 100};
    points.endTime = since + 60;
    boss.time.periods = {{.on = false, .last_time = 90}, {.on = true, .last_time = 60}};
    for (const ActivityRow& row : {expedition, points, boss}) {
        EXPECT_EQ(card(row).end, since + 60) << row.key;
        EXPECT_EQ(card(row, since + 59).state, Ready) << row.key;
        EXPECT_EQ(card(row, since + 60).state, Closed) << row.key;
    }
    EXPECT_TRUE(card(boss).isBossThere);
    // An end before the start of 40 leaves no time, so the card is closed at once.
    expedition.time.end = 30;
    EXPECT_EQ(card(expedition).state, Closed);
}

TEST_F(ActivityCards, OpenEventsStandFirstThenTheWeightsCount) {
    ActivityRows rows;
    for (const char* key : {"WORLDBOSS", "EXPEDITION_A", "GROUP_WAR", "ARENA", "CROSS_ARENA"})
        rows.data[int(rows.data.size()) + 1] = rowOf(key);
    // Row 4 is ARENA: its open of 2 puts it behind the rows with 1. GROUP_WAR doesn't appear in
    // the result at all.
    rows.data[4].open = 2;
    std::vector<std::string> keys;
    for (const ActivityRow* row : sortedActivities(rows)) keys.push_back(row->key);
    EXPECT_THAT(keys, testing::ElementsAre("CROSS_ARENA", "EXPEDITION_A", "WORLDBOSS", "ARENA"));
}
