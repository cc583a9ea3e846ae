/*
 * Checks the arena's rules without a screen: how opponents are shared between two sides, which
 * reason against a challenge comes first, how an answer in JSON becomes an ArenaInfo, how the log
 * words a battle, and what the configured tables yield. Lists of fighters are built by fightersOf
 * and turned into one string by ranksOf, so that both the choice and the order show in a single
 * comparison.
 */
#include "game/arena/ArenaChallenge.h"

#include "base/Json.h"
#include "core/TestCore.h"
#include "game/arena/ArenaTables.h"
#include "game/arena/ArenaTexts.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// A blank follows each rank, the last one too: 101 and 102 give "101 102 ", and no fighters give
// "".
std::string ranksOf(const std::vector<ArenaFighter>& fighters) {
    std::string ranks;
    for (const ArenaFighter& fighter : fighters) ranks += text::of(fighter.rank, " ");
    return ranks;
}

std::vector<ArenaFighter> fightersOf(std::initializer_list<int> ranks) {
    std::vector<ArenaFighter> fighters;
    for (const int rank : ranks) fighters.push_back({.rank = rank});
    return fighters;
}

}  // namespace

TEST(ArenaChallenge, SixOpponentsStandThreeAndThree) {
    // A smaller rank is the better one. In the first case only 101 and 102 stand below 100, so 97,
    // the nearest of the better, fills the third place. In the third case four stand below, and
    // 104 moves over to the better two.
    const struct {
        std::vector<ArenaFighter> opponents;
        int own;
        const char *left, *right;
    } cases[] = {
        {fightersOf({94, 95, 96, 97, 101, 102}), 100, "101 102 97 ", "94 95 96 "},
        {fightersOf({1, 2, 3, 4, 5, 6}), 100, "4 5 6 ", "1 2 3 "},
        {fightersOf({98, 99, 101, 102, 103, 104}), 100, "101 102 103 ", "98 99 104 "},
        {fightersOf({98, 120}), 0, "", "98 120 "},  // for a player without a rank all are better
    };
    for (const auto& [opponents, own, left, right] : cases) {
        const ArenaSides sides = placeOpponents(opponents, own);
        EXPECT_EQ(ranksOf(sides.lower), left);
        EXPECT_EQ(ranksOf(sides.upper), right);
    }
}

TEST(ArenaChallenge, TheFirstReasonAgainstAChallengeCounts) {
    constexpr double now = 1000;
    using enum ArenaVerdict;
    // All the reasons hold at once at first, and the steps below take them away one by one. So
    // each verdict also shows that it goes before those still standing.
    ArenaInfo info{.my_info = {.uid = "me"}, .coolDown = now + 60};
    const ArenaFighter self{.uid = "me", .rank = 9}, other{.uid = "you", .rank = 8};
    EXPECT_EQ(judgeChallenge(info, self, now), Closed);
    info.settlement = now + 100;
    EXPECT_EQ(judgeChallenge(info, self, now), Resting);
    // The rest ends at now + 60 exactly, not a moment later.
    EXPECT_EQ(judgeChallenge(info, self, now + 60), NoAttempts);
    info.own.attack_num = 1;
    EXPECT_EQ(judgeChallenge(info, self, now + 60), OwnLord);
    EXPECT_EQ(judgeChallenge(info, other, now + 60), Fight);
    EXPECT_TRUE(mayAttackTop(20));
    // Rank 0 means no rank; it must not pass as better than 20.
    EXPECT_FALSE(mayAttackTop(21) || mayAttackTop(0));
}

TEST(ArenaChallenge, RecordsWithoutARankAreLeftOut) {
    const ArenaInfo info = ArenaInfo::read(
        readJson(
            R"({"my_info": {"uid": 7, "rank": "12"}, "pk_time": 30, "top3": {"a": {"rank": 2}, "b": {"rank": 4}},
                     "list_rank": {"10": {"rank": 30}, "9": {"rank": 40}, "2": {"name": "nobody"}}})")
            .data,
        100);
    // Key 9 comes before key 10, as numbers do; as text "10" would be first.
    EXPECT_EQ(ranksOf(info.opponents), "40 30 ");
    EXPECT_EQ(ranksOf(info.top3), "2 ");
    EXPECT_EQ(info.my_info.rank, 12);
    // The 30 seconds of pk_time are counted from the 100 handed in as the present time.
    EXPECT_EQ(info.coolDown, 130);
    EXPECT_FALSE(info.settlement);
}

TEST(ArenaTexts, ThePlayerTellsOfHisOpponent) {
    const TestCore core;
    ArenaBattle battle{.win = 1,
                       .rank_change = 2,
                       .offensive = ArenaFighter{.uid = "me", .name = "Ann", .rank = 8},
                       .defensive = ArenaFighter{.uid = "you", .name = "Bob", .npc_id = "4", .rank = 9}};
    // The uid decides from whose side the battle is told; with win at 0 there is no sentence at
    // all.
    EXPECT_EQ(createLogText(battle, "me"), "Bob was defeated and lost rank 8.");
    EXPECT_EQ(createLogText(battle, "you"), "Ann defeated you. You fell to rank 9.");
    battle.win = 2;
    EXPECT_EQ(createLogText(battle, "you"), "You held out against Ann.");
    battle.win = 0;
    EXPECT_EQ(createLogText(battle, "me"), "");
}

TEST(ArenaTables, AttemptsBecomeDearer) {
    const Tables tables{{"assets/config"}};
    // The price changes between 2 and 3 and again between 29 and 30; a number as far out as 99999
    // gets 50.
    for (const auto& [bought, price] :
         {std::pair{0, 50}, {2, 50}, {3, 100}, {29, 500}, {30, 550}, {99999, 50}})
        EXPECT_EQ(getPriceByNum(arena_buy, bought), price) << bought;
    EXPECT_EQ(getPriceByNum(cross_arena_buy, 30), 50);
    EXPECT_EQ(arena_store["2"].size(), 9u);
    EXPECT_EQ(arena_ranking_reward["24"].start_rank, 500);
    EXPECT_EQ(getConfigByRank(arena_ranking_reward, 24), std::pair(24, 24));
    EXPECT_EQ(getConfigByRank(arena_ranking_reward, 25), std::pair(99999, 24));
    EXPECT_EQ(convertData(arena_ranking_reward).back().rankRange, "24");
}
