// Other lords' soldiers in the embassy, and their marches that the watchtower sees.

#include "localserver/world/WorldServer.h"

#include <gtest/gtest.h>

using namespace localserver;

// The final list adds up to 500 + 250 + 80 + 170 = 1000, the room that this embassy has.
TEST(Guests, ComeOnDemandWhileTheEmbassyHasRoom) {
    WorldServer server("veteran");
    const auto reinforce = [&](const char* fields) {
        return server.ask("DemandAction.reinforcement", fields).msg == "success";
    };
    EXPECT_TRUE(reinforce(R"({"soldier": "S1", "num": 100})"));
    for (const char* bad : {R"({"soldier": "S1", "num": 0})", R"({"soldier": "S1", "num": 1.5})",
                            R"({"soldier": "S99", "num": 1})"})
        EXPECT_FALSE(reinforce(bad)) << bad;
    // Accepted although only 170 of the 500 still fit: 830 places are taken by then. The rest is
    // cut off, and only a request that finds no room at all is refused.
    EXPECT_TRUE(reinforce(R"({"soldier": "S4", "num": 500})"));
    EXPECT_FALSE(reinforce(R"({"soldier": "S4", "num": 1})")) << "it is full";
    EXPECT_EQ(writeJson(server.pushed("Ack_Embass_Data")["helpFormation"]["soldier"]),
              R"([{"k":"S1","v":500},{"k":"S2","v":250},{"k":"S3","v":80},{"k":"S4","v":170}])");
}

TEST(Guests, MarchesAreGoneWhenTheyArrive) {
    WorldServer server;
    const auto seen = [&] { return server.ask("GET_All_ObservationTower_Data").info["log"].size(); };
    const std::string before = writeJson(server.state()["soldier_list"]);
    // The refused march must leave no trace either, which the count of 1 below confirms.
    EXPECT_NE(server.ask("DemandAction.march", R"({"type": 7, "seconds": 60})").msg, "success");
    server.ask("DemandAction.march", R"({"type": 2, "seconds": 60})");
    EXPECT_EQ(server.pushed("Ack_Notice_ObservationTown")["time"].number(), server.now + 60);
    EXPECT_EQ(seen(), 1);
    // Exactly the time of arrival: the march has gone from the log by then, and the player's
    // soldiers are untouched.
    server.pass(60);
    EXPECT_EQ(seen(), 0);
    EXPECT_EQ(writeJson(server.state()["soldier_list"]), before);
}
