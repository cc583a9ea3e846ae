/*
 * Setting, composing and forging gems is tested on the account "collector", whose piece e1 is worn
 * while e9 lies in the bag. The tests read the server's state through shared Data, which lets them
 * put a piece back to a chosen forging level between requests. Refusals must leave gear and bag
 * untouched, successes are measured by rating and buffs, and steps that may go either way are
 * repeated until their range shows.
 */
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

#include <set>

using namespace localserver;

namespace {
constexpr auto set = "GemAction.gemSet", compose = "GemAction.gemCompose",
               forge = "BuildingAction.doForgingGem";
}

TEST(ServerGems, RefuseWhatDoesNotFitAndChangeNothing) {
    // The counts 6, -4 and 16 fail for the same gem, so the amount is what is wrong with them.
    // Level 11 in the last line is one above the 10 that rapid forging accepts further down.
    const std::pair<const char*, const char*> requests[] = {
        {set, R"({"type": 1, "equip_idu": "e1", "position": 3, "gem": "GEM1_1"})"},  // closed
        {set, R"({"type": 1, "equip_idu": "e1", "position": 1, "gem": "GEM1_1"})"},  // filled
        {set, R"({"type": 1, "equip_idu": "e8", "position": 1, "gem": "GEM1_1"})"},  // a special piece
        {set, R"({"type": 1, "equip_idu": "e1", "position": 2, "gem": "GEM1_8"})"},  // not held
        {set, R"({"type": 1, "equip_idu": "e1", "position": 2, "gem": "FS5"})"},
        {set, R"({"type": 2, "equip_idu": "e1", "position": 1, "gem": "GEM1_9"})"},
        {set, R"({"type": 2, "equip_idu": "e1", "position": 2})"},
        {set, R"({"type": 3, "equip_idu": "none"})"},
        {compose, R"({"gemBef": "GEM1_1", "gemBefNum": 6})"},
        {compose, R"({"gemBef": "GEM1_1", "gemBefNum": -4})"},
        {compose, R"({"gemBef": "GEM1_1", "gemBefNum": 16})"},
        {compose, R"({"gemBef": "GEM1_9", "gemBefNum": 4})"},
        {forge, R"({"type": 1, "idu": "e1", "where": 2})"},
        {forge, R"({"type": 2, "idu": "e9", "where": 2, "lv": 5})"},
        {forge, R"({"type": 2, "idu": "e9", "where": 2, "lv": 11})"},
    };
    LordServer server("collector");
    const Data state = server.state();
    // Four GEM1_9 are put into the bag so that composing them can't be refused for want of gems.
    state["bagView"]["item_list"].set("GEM1_9", 4);
    const auto owned = [&] {
        // The clone is needed because the parts still belong to the live state; without it, before
        // would change with them and the comparison would always hold.
        return Data::list({state["lord"]["equip_on"], state["lord"]["equip_bag"], state["bagView"]}).clone();
    };
    const Data before = owned();
    for (const auto& [action, fields] : requests)
        EXPECT_NE(server.ask(action, fields).msg, "success") << fields;
    EXPECT_TRUE(owned() == before);
}

TEST(ServerGems, OnlyWornGemsCountAndForgingAddsToThem) {
    LordServer server("collector");
    const Data before = server.ask("LordAction.lordView").info;
    // Puts the same gem into the second place of the given piece and returns the info, whose
    // rating and buffs are then compared.
    const auto inlay = [&](const std::string& idu) {
        return server.ask(set, R"({"type": 1, "position": 2, "gem": "GEM4_3", "equip_idu": ")" + idu + "\"}")
            .info;
    };
    // e9 isn't worn, so its new gem leaves the rating alone.
    EXPECT_EQ(inlay("e9")["sword"], before["sword"]);
    const Data after = inlay("e1");
    EXPECT_EQ(after["sword"].whole() - before["sword"].whole(), 324) << "3 % at forging level 2";
    // The level makes 0.03 into 0.03 * 1.08 = 0.0324. A difference of two doubles is rarely exact,
    // hence the tolerance.
    EXPECT_NEAR(
        after["buff_info"]["2"]["10_spd_train"].number() - before["buff_info"]["2"]["10_spd_train"].number(),
        0.0324, 1e-9);
    EXPECT_FALSE(after.has("syncItem"));
}

TEST(ServerGems, AStepGoesUpOrDownAndRapidForgingEndsWithTheMaterial) {
    LordServer server("collector");
    // Both share their content with the server, so setting gem_s changes the real piece and the
    // bag shows what forging used up.
    Data piece = server.state()["lord"]["equip_bag"]["e9"], bag = server.state()["bagView"]["item_list"];
    std::set<std::int64_t> outcomes;
    for (int i = 0; i < 17; ++i) {
        // Put back to 5 each time, so a step can end at 4 or 6 and never drifts on. Seventeen
        // tries are there to meet both outcomes.
        piece.set("gem_s", 5);
        outcomes.insert(
            server.ask(forge, R"({"type": 1, "idu": "e9", "where": 2})").info["final_lv"].whole());
    }
    EXPECT_EQ(outcomes, (std::set<std::int64_t>{4, 6}));

    piece.set("gem_s", 0);
    const char* toTheTop = R"({"type": 2, "idu": "e9", "where": 2, "lv": 10})";
    // The 17 steps above draw on the same bag, so the 3 pieces left for this request depend on
    // their number.
    EXPECT_EQ(server.ask(forge, toTheTop).info["consume"]["FS5"].whole(), 3);
    // The entry is gone when used up, not kept with a count of 0.
    EXPECT_FALSE(bag.has("FS5"));
    EXPECT_EQ(server.ask(forge, toTheTop).msg, "msg_code_9");
}

TEST(ServerGems, SuperVipMakesTheFirstStepsSureAndHoldsTheBottomLevel) {
    LordServer server("collector");
    server.state().set("svip_lv", 17);  // sure up to 6, and never below it again
    // Enough for the 26 steps of this test, so that none fails for lack of material.
    server.state()["bagView"]["item_list"].set("FS5", 2000);
    Data piece = server.state()["lord"]["equip_bag"]["e9"];
    piece.set("gem_s", 0);
    const auto step = [&] {
        return server.ask(forge, R"({"type": 1, "idu": "e9", "where": 2})").info["final_lv"].whole();
    };
    // Starting from 0, each step must rise by exactly one; a single failure would break the row.
    for (int level = 1; level <= 6; ++level) EXPECT_EQ(step(), level);
    for (int i = 0; i < 20; ++i) {
        // From 6 a step may fail, but a fall to 5 would go below the level that is held.
        piece.set("gem_s", 6);
        EXPECT_GE(step(), 6);
    }
}
