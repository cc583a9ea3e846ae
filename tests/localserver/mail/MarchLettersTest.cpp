/*
 * Sends marches through a WorldServer and checks the reports they leave in the mail box. A test
 * empties the list of reports, sends a march, lets a day pass and reads the mail through
 * onlyReport(). Emptying comes first because onlyReport() expects exactly one mail, and the start
 * data or an earlier march may have left others.
 */
#include "localserver/mail/MailBox.h"
#include "localserver/world/WorldServer.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

// Places on the map of the start data; they must be moved here when they move there.
constexpr Place aldous{110, 230}, ysolde{114, 236}, maren{130, 250}, gruff{90, 200}, nest{118, 250},
    wonder{128, 256};
constexpr double day = 86'400;

struct MarchLetters : testing::Test {
    Data reports() { return server.state()["more"]["mails"][text::of(mailList::report)]; }
    /// What the last march has left, and nothing else.
    Data onlyReport() {
        const auto mails = reports().values();
        // A failed EXPECT does not leave the function, so an empty list is handled below and
        // front() is not called on it.
        EXPECT_EQ(mails.size(), 1u);
        return mails.empty() ? Data() : mails.front();
    }
    // Clears the reports alone; the other lists stay as they are.
    void empty() { server.state()["more"]["mails"].set(text::of(mailList::report), Data::map()); }

    WorldServer server;
};

}  // namespace

TEST_F(MarchLetters, EveryMarchLeavesAReportOfItsKind) {
    // The number in report is the mail's tp: a won attack gives 1, a lost one 3, and scouting
    // gives 7 or, when it fails, 11. A summary of nullptr is not compared. The nearest monster is
    // looked up while the table is built, before the first march.
    const struct {
        MarchKind kind;
        Place to;
        int soldiers;
        int report;
        const char* summary;
    } cases[] = {
        {MarchKind::Attack, gruff, 200, 1, R"({"key":"mail_fight_won","replace":["Gruff"]})"},
        {MarchKind::Attack, aldous, 5, 3, R"({"key":"mail_fight_lost","replace":["Aldous"]})"},
        {MarchKind::Nest, nest, 5, 3, R"({"key":"mail_function_65","replace":[2]})"},
        {MarchKind::Monster, server.nearest(CellKind::Monster, 1), 100, 2, nullptr},
        {MarchKind::Scout, ysolde, 0, 7, R"({"key":"mail_scouting_done","replace":["Ysolde"]})"},
        {MarchKind::Scout, nest, 0, 7, R"({"key":"mail_scouting_done","replace":["public_tile_name_5"]})"},
        {MarchKind::Scout, wonder, 0, 7, R"({"key":"mail_scouting_done","replace":["RAV"]})"},
        {MarchKind::Scout, maren, 0, 11, R"({"key":"mail_scouting_failed","replace":["Maren"]})"},
    };
    for (const auto& [kind, to, soldiers, report, summary] : cases) {
        // Names the march in each failure message of this round, as the checks themselves do not.
        SCOPED_TRACE(text::of(int(kind), " to ", to.key()));
        empty();
        ASSERT_TRUE(server.march(kind, to, soldiers));
        server.pass(day);
        const Data mail = onlyReport();
        EXPECT_EQ(mail["tp"], report);
        EXPECT_EQ(mail["fn"], 0);
        // A whole day has passed in one go, so a mail dated at the end of it would equal now and
        // fail.
        EXPECT_LT(mail["date"].number(), server.now - day / 2) << "the time at which it happened";
        if (summary) EXPECT_EQ(writeJson(mail["preview2"]), summary);
    }
}

TEST_F(MarchLetters, LossesAreThoseOfTheHospital) {
    empty();
    // Taken before the march, since the hospital may already have wounded.
    const std::int64_t hurt = server.soldiers()["hurt"].whole();
    ASSERT_TRUE(server.march(MarchKind::Attack, gruff, 200));
    server.pass(day);
    const Data report = onlyReport()["content_arr"];
    EXPECT_GT(report["1"]["total"]["hurt"].whole(), 0);
    EXPECT_EQ(report["1"]["total"]["hurt"].whole(), server.soldiers()["hurt"].whole() - hurt);
    // Side 1 is the player and side 2 the enemy: what the enemy's first row of soldiers has struck
    // down equals the player's wounded.
    EXPECT_EQ(report["2"]["soldier_info"][1]["kill_total"]["kill"], report["1"]["total"]["hurt"]);
}

TEST_F(MarchLetters, BonusesAreThoseThatTheFightHasCounted) {
    empty();
    // Bonuses from two sources: values kept in the state, and a boost that runs for an hour.
    server.state()["more"]["late"].set("update_buff", Data::map({{"1_atk_p", 0.04}, {"2_hp", 0.1}}));
    server.state()["more"]["boosts"].set("ATK_M2", Data::map({{"endTime", server.now + 3600}}));
    ASSERT_TRUE(server.march(MarchKind::Attack, gruff, 200));
    // The boost has ended by the time this returns, yet the report must show it, as it counted
    // during the fight.
    server.pass(day);
    const Data bonuses = onlyReport()["content_arr"]["1"]["buff"];
    // Of 0.54, 0.04 is the value set above, which leaves 0.5 from elsewhere. In the report the
    // keys have a 3 in front: 1_atk_p becomes 31_atk_p and 2_hp becomes 32_hp.
    EXPECT_NEAR(bonuses["31_atk_p"].number(), 0.54, 1e-9);
    EXPECT_EQ(bonuses["32_hp"], 0.1);
}

TEST_F(MarchLetters, OneMailTellsOfAllLoads) {
    empty();
    server.joinRavens();
    // The number of the round is also the number of loads the mail must hold. The list is not
    // emptied in between, so onlyReport() fails if the second load makes a mail of its own.
    for (const int loads : {1, 2}) {
        const Place field = server.nearest(CellKind::Field, 1);
        ASSERT_TRUE(server.march(MarchKind::Gather, field, 100));
        server.pass(day);
        Data mail = onlyReport();
        EXPECT_EQ(mail["tp"], 8);
        ASSERT_EQ(mail["content_arr"].size(), std::size_t(loads));
        EXPECT_EQ(placeOf(mail["content_arr"][1]["pos"]), field) << "the newest comes first";
        EXPECT_EQ(mail["content_arr"][1]["item_list"]["R"], 800);
        EXPECT_EQ(mail["fn"], 0);
        // Marks the stored mail as read, because mail shares its contents with the box; the next
        // load must make it unread again.
        mail.set("fn", 1);
    }
    ASSERT_TRUE(server.march(MarchKind::Transport, ysolde, 0, R"(, "resources": {"R": 500})"));
    server.pass(day);
    // The transport does not join the gathering mail but adds a second one.
    EXPECT_EQ(reports().size(), 2u);
}
