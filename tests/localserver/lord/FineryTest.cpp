/*
 * Talents and suits of the account "veteran" are raised, reset and refused here. Requests pass
 * through one helper that returns the message and keeps the buffs of the answer, so a test first
 * checks how a request ended and then what it moved. Points, rating and bag are read from the
 * server's state, which carries over from one request to the next within a test; the order of the
 * requests is therefore part of what is tested.
 */
#include "base/Text.h"
#include "localserver/lord/LordServer.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

class Finery : public testing::Test {
protected:
    std::string talent(const std::string& fields) { return ask("Study_Talent", fields); }
    std::string ask(const std::string& action, const std::string& fields) {
        const Answer answer = server.ask(action, fields);
        // Replaced by each request, refused ones too, so told must be read before the next one.
        told = answer.info["update_buff"];
        return answer.msg;
    }
    std::int64_t points() { return server.state()["more"]["talents"]["genius_point"].whole(); }
    std::int64_t sword() { return server.state()["lord"]["sword"].whole(); }

    LordServer server{"veteran"};
    Data told;
};

}  // namespace

TEST_F(Finery, OneRequirementOpensATalentAndAnUnlockRaisesThemAll) {
    // Two points are just enough for the two successes below: one for G4 and one for the level
    // that G1 lacks.
    server.state()["more"].set("talents",
                               readJson(R"({"genius": {"G1": 1, "G2": 2}, "genius_point": 2})").data);
    EXPECT_EQ(talent(R"({"genius_id": "G3"})"), "lord_talents_10") << "G1 stands at 1 of 2";
    EXPECT_EQ(talent(R"({"genius_id": "G4"})"), "success") << "G2 is enough, G3 is missing";
    EXPECT_EQ(talent(R"({"genius_id": "G4", "unlock": 1})"), "lord_talents_10") << "G3 is locked itself";
    EXPECT_EQ(talent(R"({"genius_id": "G3", "unlock": 1})"), "success");
    // Unlocking raised G1 from 1 to 2, which opens G3 but doesn't learn it.
    EXPECT_FALSE(server.state()["more"]["talents"]["genius"].has("G3"));
    EXPECT_EQ(talent(R"({"genius_id": "G3", "unlock": 1})"), "word_notAllowed") << "nothing is missing";
    EXPECT_EQ(points(), 0);
    // With the points at 0, requests that are otherwise allowed fail for want of them.
    EXPECT_EQ(talent(R"({"genius_id": "G4", "unlock": 1})"), "lord_talents_13");
    EXPECT_EQ(talent(R"({"genius_id": "G3", "max": 1})"), "lord_talents_13");
    EXPECT_EQ(talent(R"({"genius_id": "none"})"), "word_notAllowed");
}

TEST_F(Finery, TalentsMoveBuffsAndRatingAndAResetTakesAllBack) {
    const std::int64_t before = sword();
    EXPECT_EQ(talent(R"({"genius_id": "G5", "max": 1})"), "success");
    EXPECT_EQ(told["10_spd_build"].number(), 0.05);
    EXPECT_EQ(sword(), before + 200);
    // Without SR1 the reset of type 1 can't be paid; type 2 takes 1300 of the 1400 diamonds
    // instead.
    server.state()["bagView"]["item_list"].set("SR1", 0);
    server.state()["user_info"]["score"].set("D", 1400);
    EXPECT_EQ(ask("Reset_All_Talent", R"({"type": 1})"), "msg_code_2");
    EXPECT_EQ(ask("Reset_All_Talent", R"({"type": 2})"), "success");
    EXPECT_EQ(server.state()["user_info"]["score"]["D"].whole(), 100);
    EXPECT_EQ(points(), 3 + 2 + 3);
    EXPECT_EQ(told["1_atk_p"].number(), 0.074) << "what he wears, and his mount";
    // Lower than before G5 was learnt, because the reset also takes back the talents the account
    // came with.
    EXPECT_LT(sword(), before);
    EXPECT_EQ(ask("Reset_All_Talent", R"({"type": 2})"), "lord_talents_noneLearnt");
}

TEST_F(Finery, ASuitRisesWhenAllItsPartsHaveRisen) {
    EXPECT_EQ(ask("Suit_Enhance", R"({"suit": "suit_1"})"), "word_notAllowed");
    EXPECT_EQ(ask("Suit_Active", R"({"part": "1001"})"), "word_notAllowed") << "it waits for the others";
    // The remaining parts catch up with 1001, which opens the next level of the suit.
    for (const char* part : {"1003", "1004", "1005", "1006"})
        EXPECT_EQ(ask("Suit_Active", text::of(R"({"part": ")", part, R"("})")), "success");
    EXPECT_EQ(told["9_hp"].number(), 0.02);
    EXPECT_EQ(server.state()["bagView"]["item_list"]["SUIT1_5"].whole(), 0);
    EXPECT_EQ(ask("Suit_Enhance", R"({"suit": "suit_1"})"), "success");
    EXPECT_EQ(told["1_atk_p"].number(), 0.107) << "talents, parts, the suit itself, a mount and gear";
    // The message has changed from not allowed to the one that a missing SR1 gives above: the part
    // no longer waits for the others but lacks its material.
    EXPECT_EQ(ask("Suit_Active", R"({"part": "1001"})"), "msg_code_2");
    // Replaces the whole item list, so the parts of the second suit are paid from these amounts.
    server.state()["bagView"].set("item_list", Data::map({{"SUIT2_1", 3}, {"SUIT2_2", 3}, {"SUIT2_3", 4}}));
    EXPECT_EQ(ask("Suit_Active", R"({"part": "2001"})"), "success") << "of a suit without a record";
    EXPECT_EQ(ask("Suit_Enhance", R"({"suit": "none"})"), "word_notAllowed");
}
