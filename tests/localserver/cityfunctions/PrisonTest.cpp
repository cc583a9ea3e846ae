/*
 * Follows a beaten lord through prison, ransom and execution, and checks the altar and the
 * experience pool. The fixture places the buildings straight into the state, and beat() wins a
 * castle battle and lets a day go by, so a captive has already served part of his time when the
 * test looks at him. The rest is done by requests, with server.pass() moving the clock between
 * them.
 */
#include "localserver/world/WorldServer.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

constexpr Place gruff{90, 200}, ysolde{114, 236};
constexpr double day = 86'400;

struct PrisonRules : testing::Test {
    /// A prison and an altar of this level stand in the city.
    void build(int lv) {
        Data buildings = server.state()["maincity"]["building_list"];
        buildings.set("24", Data::map({{"build_id", "B25"}, {"build_lv", lv}}));
        buildings.set("22", Data::map({{"build_id", "B16"}, {"build_lv", lv}}));
    }
    void beat(Place castle) {
        // Refilled before each march, so that the losses of an earlier battle do not weaken the
        // next one.
        server.state()["soldier_list"]["S1"].set("sum", 9000);
        // A failed ASSERT leaves only this helper; the test that called it goes on.
        ASSERT_TRUE(server.march(MarchKind::Attack, castle, 1000));
        server.pass(day);
    }
    std::string prisoners() {
        std::string all;
        // Gives name and state for each prisoner, for example "Gruff2 ", and an empty text when
        // there is none.
        for (const Data& prisoner : server.ask("Prison_View_Data").info["jailList"].values())
            all += text::of(prisoner["name"].text(), prisoner["state"].whole(), ' ');
        return all;
    }
    std::string ask(const char* action, const char* fields) { return server.ask(action, fields).msg; }

    WorldServer server;
};

}  // namespace

TEST_F(PrisonRules, ABeatenLordWaitsForHisSentenceThenADayForHisExecutionAndGoesFree) {
    beat(gruff);
    EXPECT_EQ(prisoners(), "") << "there is no prison";
    build(1);
    beat(gruff);
    EXPECT_EQ(prisoners(), "Gruff2 ");
    EXPECT_EQ(server.pushed("Ack_Arrest_Lord")["num"], 1);
    // This takes another day, but Gruff is still in state 2 afterwards. Only the further day and a
    // half brings him to state 4, and one more day sets him free.
    beat(ysolde);
    EXPECT_EQ(prisoners(), "Gruff2 ") << "it has room for one";
    server.pass(1.5 * day);
    EXPECT_EQ(prisoners(), "Gruff4 ");
    server.pass(day);
    EXPECT_EQ(server.pushed("Ack_Arrest_Lord")["num"], 0);
    EXPECT_EQ(prisoners(), "");
}

TEST_F(PrisonRules, AnExecutionBeforeTheSentenceIsPaidAndTheAltarGainsByIt) {
    build(2);
    beat(gruff);
    // A fraction sent as text and a negative number are refused, while a ransom of 0 is allowed.
    EXPECT_EQ(ask("Prison_Set_Ransom", R"({"uid": "u5", "num": "12.5"})"), "word_notAllowed");
    EXPECT_EQ(ask("Prison_Set_Ransom", R"({"uid": "u5", "num": -1})"), "word_notAllowed");
    EXPECT_EQ(ask("Prison_Set_Ransom", R"({"uid": "u5", "num": 0})"), "success");
    const double diamonds = server.money("D");
    // One diamond short of the price of 300. The refusal must not start the altar, whose endTime
    // stays 0.
    server.state()["user_info"]["score"].set("D", 299);
    EXPECT_EQ(ask("Prison_Executed", R"({"uid": "u5"})"), "msg_tooFewDiamonds");
    EXPECT_EQ(server.ask("Prison_Altar").info["endTime"].number(), 0);
    server.state()["user_info"]["score"].set("D", diamonds);
    const Data told = server.ask("Prison_Executed", R"({"uid": "u5"})").info;
    EXPECT_EQ(server.money("D"), diamonds - 300);
    EXPECT_EQ(prisoners(), "");
    const Data altar = server.ask("Prison_Altar").info;
    // At level 2 the altar's effect lasts 7200 seconds, two hours from the execution.
    EXPECT_EQ(altar["endTime"].number(), server.now + 7200);
    EXPECT_GT(altar["time_buff"].size(), 0u);
    EXPECT_EQ(told["time_buff"], altar["time_buff"]);
}

TEST_F(PrisonRules, ThePoolGivesNoMoreThanItHoldsAndRaisesNobodyAboveTheLord) {
    build(1);
    const auto pour = [&](const char* fields) { return ask("BuildingAction.expPoolUse", fields); };
    EXPECT_EQ(server.ask("BuildingAction.expPoolView").info["produce"], 2000);
    EXPECT_EQ(pour(R"({"hero_idu": "H2", "cost": 2001})"), "word_notAllowed");
    EXPECT_EQ(pour(R"({"hero_idu": "H2", "cost": -5})"), "word_notAllowed");
    EXPECT_EQ(pour(R"({"hero_idu": "H2", "cost": 160})"), "success");
    EXPECT_EQ(server.state()["heroView"]["had"]["H2"]["lv"], 6);
    server.pass(3);
    // 2000 - 160 leaves 1840, and three seconds add 30, so the pool refills by 10 a second.
    EXPECT_EQ(server.ask("BuildingAction.expPoolView").info["produce"], 1870);
    // The lord is now at H2's own level, so even a cost of 1 is refused.
    server.state()["lord"].set("lv", 6);
    EXPECT_EQ(pour(R"({"hero_idu": "H2", "cost": 1})"), "word_notAllowed");
}
