#include "localserver/TwoPlayers.h"

using namespace localserver;

using OtherLords = TwoPlayers;

TEST_F(OtherLords, GrowWithTheDaysAlsoWhileNobodyPlays) {
    constexpr double month = 30 * 86400;
    pass(1);
    const Data lord = world_.shared["lords"]["u1"],
               team = world_.shared["camps"]["u1"]["teams"].values().front();
    const std::int64_t level = lord["lv"].whole(), rank = team["military_lv"].whole();
    now += month;
    pass(2);
    EXPECT_EQ(lord["lv"].whole(), level + 30);
    EXPECT_GT(lord["sword"].whole(), 300'000);
    EXPECT_GT(team["military_lv"].whole(), rank + 8);

    const Data guild = world_.shared["guilds"]["1"];
    double power = 0;
    for (const Data& member : guild["members"].values()) power += member["sword"].number();
    EXPECT_EQ(guild["members"]["u1"]["sword"], lord["sword"]);
    EXPECT_EQ(guild["g_sword"].number(), power);
}
