/*
 * Replays recorded battles and compares the state hashes they end with, so that a changed rule
 * shows up as a changed number. The checks cover the hashes on file, a replay seen from either
 * side, and many battles running at once. A test loads its tables once and shares them between its
 * battles, while each battle gets a record of its own, because it takes that over.
 */
#include "battle/BattleBase.h"
#include "battle/RecordedBattles.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <set>
#include <thread>

using namespace battle;

TEST(BattleSameness, RecordedBattlesGiveTheirHashesAndBetweenThemEveryEvent) {
    struct : BattleListener {
        void hear(const BattleEvent& event) override { kinds.insert(event.what.index()); }
        std::set<std::size_t> kinds;
    } listener;
    const auto tables = recorded::tables();
    for (const auto& [name, hash] : recorded::hashes()) {
        BattleBase rerun(tables, recorded::record(name, *tables), {.isReplay = true, .keepsHash = true});
        rerun.setListener(&listener);
        rerun.runToEnd();
        EXPECT_EQ(rerun.stateHash(), hash) << name;
        EXPECT_TRUE(rerun.skippedCasts().empty()) << name;
    }

    // No record can hold a wall or a monster.
    for (const BattleEvent::What never : {BattleEvent::What(event::TeamEntered{}), {event::WallHurt{}}})
        listener.kinds.insert(never.index());
    // The set must be as large as the variant, so a new kind of event fails here until some record
    // brings it about.
    EXPECT_EQ(listener.kinds.size(), std::variant_size_v<BattleEvent::What>);
}

TEST(BattleSameness, AReplayTakesTheSameCourseForBothPlayers) {
    const auto tables = recorded::tables();
    std::set<std::uint64_t> hashes;
    for (const int selfPos : {1, 2}) {
        BattleRecord record = recorded::record("casts", *tables);
        record.self_pos = selfPos;
        BattleBase rerun(tables, std::move(record), {.isReplay = true, .keepsHash = true});
        EXPECT_EQ(rerun.team(1).enemy, selfPos == 2);
        EXPECT_EQ(rerun.teams().back().enemy, selfPos == 1);
        rerun.runToEnd();
        hashes.insert(rerun.stateHash());
    }
    EXPECT_THAT(hashes, testing::SizeIs(1));
}

TEST(BattleSameness, BattlesOnEightThreadsRunAsTheyDoOneAfterAnother) {
    constexpr int battles = 64, threads = 8;
    const auto tables = recorded::tables();
    const auto hashOfBattle = [&](int number) {
        const char* names[] = {"melee", "flanks", "casts", "defender"};
        // In one round `number / threads` is the same for all threads, so they tend to replay the
        // same record together: 8 to 15 all give 1, "flanks".
        BattleRecord record = recorded::record(names[number / threads % std::size(names)], *tables);
        // Seed and attack shift with the number, since the last check wants 64 different hashes.
        record.seed += number;
        record.lord[0].lord_property.atk_p += number;
        BattleBase rerun(tables, std::move(record), {.isReplay = true, .keepsHash = true});
        rerun.runToEnd();
        return rerun.stateHash();
    };

    // The threads come first, so that they meet whatever is only made on first use.
    std::vector<std::uint64_t> hashes(battles);
    std::vector<std::jthread> running;
    for (int first = 0; first < threads; ++first)
        running.emplace_back([&, first] {
            for (int number = first; number < battles; number += threads)
                hashes[number] = hashOfBattle(number);
        });
    // Destroying a jthread joins it, so every hash is written before the first is read.
    running.clear();

    for (int number = 0; number < battles; ++number)
        EXPECT_EQ(hashes[number], hashOfBattle(number)) << number;
    EXPECT_THAT(std::set(hashes.begin(), hashes.end()), testing::SizeIs(battles));
}
