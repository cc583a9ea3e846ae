/*
 * Checks how the lords of the shared world grow as days go by: their order by power, the sums of
 * their guilds, and the level of their castles on the map and in the ranking. Time is moved by
 * adding to now, and pass(1) follows before anything is read, so that the world catches up with
 * the new time.
 */
#include "localserver/TwoPlayers.h"
#include "localserver/world/Cells.h"

#include <algorithm>

using namespace localserver;

namespace {

struct OtherLords : TwoPlayers {
    /// But for the one who stays small.
    std::vector<std::string> byPower() {
        std::vector<std::pair<double, std::string>> lords;
        // Power is negated so that an ascending sort puts the strongest first; equal powers are
        // ordered by uid, which keeps the result the same from run to run.
        for (const auto& [uid, lord] : world_.shared["lords"].entries())
            if (uid != "u5") lords.emplace_back(-lord["sword"].number(), uid);
        std::ranges::sort(lords);
        std::vector<std::string> uids;
        for (const auto& [power, uid] : lords) uids.push_back(uid);
        return uids;
    }
};

}  // namespace

TEST_F(OtherLords, GrowWithTheDaysAndKeepTheirOrder) {
    constexpr double day = 86400;
    pass(1);
    const std::vector<std::string> order = byPower();
    // These share their contents with the world, so later reads show the grown values without
    // looking the lords up again.
    const Data first = world_.shared["lords"][order.front()], last = world_.shared["lords"][order.back()];
    const Data team = world_.shared["camps"][order.front()]["teams"].values().front();
    const std::int64_t rank = team["military_lv"].whole();
    // Steps, not dates: they add up to 120 days, and the limits after the loop hold for that day.
    for (const int days : {1, 2, 4, 7, 16, 30, 60}) {
        const double before = first["sword"].number();
        now += days * day;
        pass(1);
        EXPECT_EQ(byPower(), order) << days;
        EXPECT_GE(first["sword"].number(), before) << days;
    }
    EXPECT_GT(first["sword"].number(), 900'000);
    EXPECT_LT(last["sword"].number(), 200'000);
    EXPECT_LT(world_.shared["lords"]["u5"]["sword"].number(), 10'000) << "who begins now can beat him";
    EXPECT_GT(team["military_lv"].whole(), rank + 8);

    const Data guilds = world_.shared["guilds"];
    // A guild keeps its own entry for each member, which has to grow along with the lord.
    EXPECT_EQ(guilds["1"]["members"]["u1"]["sword"], first["sword"]);
    for (const Data& guild : guilds.values()) {
        double power = 0;
        for (const Data& member : guild["members"].values()) power += member["sword"].number();
        EXPECT_EQ(guild["g_sword"].number(), power) << guild["g_name"].text();
    }
}

TEST_F(OtherLords, ACastleHasOneLevelOnTheMapAndInTheRanking) {
    // Gives 0 for a lord who is not in the list, which no expected level equals.
    const auto ranked = [this](const std::string& uid) {
        const Answer answer = ask("RankingAction.rankView", R"({"type": 3, "page_num": 100})");
        for (const Data& row : answer.info["rank_list"].values())
            if (row["uid"].text() == uid) return row["cityLv"].whole();
        return std::int64_t(0);
    };
    // The player's own castle does not grow with time, so it must stay at 9 in both rounds.
    state()["maincity"]["building_list"]["1"].set("build_lv", 9);
    // Level 14 is expected at the start and 30 after 60 days; the clock moves at the end of each
    // round.
    for (const std::int64_t level : {14, 30}) {
        pass(1);
        Caller caller = callerOf("a");
        EXPECT_EQ(cellAt(caller, placeOf(world_.shared["lords"]["u1"]))["lv"].whole(), level);
        EXPECT_EQ(ranked("u1"), level);
        EXPECT_EQ(ranked("a"), 9);
        now += 60 * 86400;
    }
}
