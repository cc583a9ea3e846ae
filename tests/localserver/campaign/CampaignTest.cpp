/*
 * Plays the campaign and the surprise boxes through the server's actions and compares what the
 * player has before and after. Stages are really fought: the server offers a record, it is played
 * under auto-fight and the statistics are reported. Sweeps skip the battle and pay at once. Boxes
 * follow the clock, which the tests move by hand, and are settled when they are looked at.
 */
#include "localserver/campaign/CampaignServer.h"
#include "localserver/stage/Camps.h"

#include <gtest/gtest.h>

using namespace localserver;

namespace {

constexpr auto preInfo = "AttackAction.attackPreInfo", sweep = "AttackAction.rushDungeon",
               reset = "AttackAction.resetDungeon", starBox = "AttackAction.getDungeonReward",
               bossBox = "AttackAction.getBossReward", viewBoxes = "FeedAction.viewSurpriseBox",
               help = "FeedAction.helpSurpriseBox";

}  // namespace

TEST(ServerCampaign, TheNewPlayerClearsTwoChaptersAsHeIsAndLosesInTheFifth) {
    CampaignServer server("guest");
    for (const char* stage :
         {"BR1_1", "BR1_2", "BR1_3", "BR1_4", "BR2_1", "BR2_2", "BR2_3", "BR2_4", "BR3_1", "BR3_2"})
        ASSERT_EQ(server.fight(stage)["win"], 1) << stage;
    // The stars are kept by stage under "no_", the group of normal stages.
    const Data stars = server.campaign()["dungeon"]["no_"];
    EXPECT_EQ(stars["BR1_1"], 3);
    EXPECT_LT(stars["BR3_2"].whole(), 3) << "heroes fall there";

    // Marks BR4_4 as won, so that BR5_1 can be offered without fighting the stages between.
    server.state()["more"]["campaign"]["dungeon"]["no_"].set("BR4_4", 1);
    // The state is shared, not copied, when it is read. Without clone() the lord and the bag would
    // change along with the fight and the comparisons below would prove nothing.
    const Data before = server.campaign(), lord = server.lord().clone(), bag = server.bag().clone();
    const Data verdict = server.fight("BR5_1");
    EXPECT_EQ(verdict["win"], 2);
    // A defeat costs 2 stamina where a win costs 6. It pays no experience, counts no attempt and
    // leaves stars and bag as they were.
    EXPECT_EQ(verdict["stamina"], lord["power"].whole() - 2);
    EXPECT_EQ(verdict["lord_exp"], lord["exp"]);
    EXPECT_EQ(server.campaign()["dungeon"], before["dungeon"]);
    EXPECT_EQ(server.campaign()["dayoff"]["no_"]["BR5_1"]["num"].whole(), 0);
    EXPECT_EQ(server.bag(), bag);
}

TEST(ServerCampaign, AWinCostsStaminaAndAnAttemptAndPaysWhatTheEnemyCarried) {
    CampaignServer server("guest");
    const Data lord = server.lord().clone(), heroes = server.state()["heroView"]["had"].clone();
    const Data verdict = server.fight("BR1_1");
    EXPECT_EQ(verdict["stamina"], lord["power"].whole() - 6);
    EXPECT_EQ(verdict["lord_exp"], lord["exp"].whole() + 6);
    EXPECT_EQ(verdict["hero_list"]["H1"]["exp"], heroes["H1"]["exp"].whole() + 20);
    EXPECT_EQ(server.state()["heroView"]["had"]["H3"], heroes["H3"]) << "he has not fought";
    // Side 2 of the record is the enemy, and the drops are already fixed in the record that is
    // offered. The verdict has to pay exactly these.
    EXPECT_EQ(verdict["item_list"], dropsOf(server.offered["campList"][2]));
    EXPECT_EQ(verdict["item_list"]["G"], 120);
    EXPECT_EQ(verdict["surpriseBox"], false);
    EXPECT_FALSE(verdict.has("syncItem"));
    EXPECT_EQ(server.campaign()["dayoff"]["no_"]["BR1_1"]["num"], 1);
    // The attempts are counted by day, so the next day the whole list is empty.
    server.now += 86400;
    EXPECT_EQ(server.campaign()["dayoff"].size(), 0u);
}

TEST(ServerCampaign, ALordWithABoostLearnsMore) {
    CampaignServer server("guest");
    server.state()["more"]["boosts"].set("LEXPS1", Data::map({{"endTime", server.now + 3600}}));
    const std::int64_t before = server.lord()["exp"].whole();
    // 6 * 1.2 is 7.2, of which 7 whole points are paid.
    EXPECT_EQ(server.fight("BR1_1")["lord_exp"], before + 7) << "a fifth more than 6";
}

TEST(ServerCampaign, ALordFarFromTheServersLevelLearnsMoreInBattle) {
    // The extra experience starts between levels 50 and 51: 50 still brings the usual 6, 51 brings
    // 8. A new server for each level keeps the stage and the enemy the same.
    for (const auto& [lv, exp] : {std::pair(10, 6), {50, 6}, {51, 8}}) {
        CampaignServer server("guest");
        server.lord().set("lv", lv);
        const std::int64_t before = server.lord()["exp"].whole();
        EXPECT_EQ(server.fight("BR1_1")["lord_exp"].whole(), before + exp) << lv;
    }
}

TEST(ServerCampaign, RefusesWhatDoesNotFitAndTakesNothing) {
    const struct {
        const char *action, *fields, *refusal;
    } cases[] = {
        {preInfo, R"({"pk_type": 4, "type": 1, "index": "BR9_1"})", "word_notAllowed"},
        {preInfo, R"({"pk_type": 4, "type": 2, "index": "BR1_1"})", "word_notAllowed"},
        {preInfo, R"({"pk_type": 4, "type": 1, "index": "BR6_2"})", "copy_notOpen"},
        {sweep, R"({"type": 1, "index": "BR3_3", "times": 1})", "copy_tips9"},
        {sweep, R"({"type": 1, "index": "BR1_1", "times": -1})", "word_notAllowed"},
        {sweep, R"({"type": 1, "index": "BR1_1", "times": 14})", "copy_noStamina"},
        {sweep, R"({"type": 1, "index": "BR1_1", "times": 6})", "msg_code_2"},
        {sweep, R"({"type": 2, "index": "BRE1_1", "times": 4})", "copy_noAttempts"},
        {reset, R"({"type": 2, "index": "BRE1_1"})", "word_notAllowed"},  // nothing is used
        {starBox, R"({"type": 1, "chapter": "CP1", "star": 6})", "word_notAllowed"},
        {starBox, R"({"type": 1, "chapter": "CP3", "star": 12})", "word_notAllowed"},
        {starBox, R"({"type": 1, "chapter": "CP4", "star": 7})", "word_notAllowed"},
        {bossBox, R"({"index": "BR1_4"})", "word_notAllowed"},
        {bossBox, R"({"index": "BR5_3"})", "word_notAllowed"},
        {bossBox, R"({"index": "BR6_4"})", "word_notAllowed"},
        {"FeedAction.getSurpriseBox", R"({"index": 1500000601})", "M_box_gone"},
        {help, R"({"fid_w": "veteran", "index": 1500000600})", "word_notAllowed"},
    };
    CampaignServer server("veteran");
    server.lord().set("lv", 18);
    // A sweep takes one BS1, so with five of them six sweeps fail for want of it. Fourteen would
    // cost 14 * 6 = 84 stamina and are refused for that, although the BS1 would not suffice
    // either.
    server.bag().set("BS1", 5);
    const Data before = server.owned();
    for (const auto& [action, fields, refusal] : cases)
        EXPECT_EQ(server.ask(action, fields).msg, refusal) << fields;
    // Bag, money and stamina are compared once after all the cases, so a single refusal that takes
    // something fails the test.
    EXPECT_EQ(server.owned(), before);
}

TEST(ServerSurpriseBoxes, ThreeAtATimeAreFoundAndPaidWhenTheirTimeIsOver) {
    CampaignServer server("veteran");
    server.bag().set("BS1", 1000);
    int found = 0;
    for (const char* stage : {"BR1_1", "BR1_2"}) {
        for (int i = 0; i < 10; ++i) {
            // Ten sweeps at 6 stamina use up exactly 60, so it is filled again before each
            // request.
            server.lord().set("power", 60);
            const std::string fields = text::of(R"({"type": 1, "times": 10, "index": ")", stage, "\"}");
            // The field is false when no box was found and a map when there is one, so each find
            // adds 1.
            found += server.ask(sweep, fields).info["surpriseBox"].isMap();
        }
    }
    // With the one from the start this makes three, and the rest of the 200 sweeps find no more.
    EXPECT_EQ(found, 2) << "he has one from the start";
    EXPECT_EQ(server.ask(viewBoxes).info["mine"].size(), 3u);

    const double before = server.bag()["MT2"].number();
    server.now += 610;
    // This look settles the boxes whose time is over: they leave the list, their content goes into
    // the bag, and syncItem reports it. The second look below has no syncItem, as each box is paid
    // once.
    const Data view = server.ask(viewBoxes).info;
    EXPECT_EQ(view["mine"].size(), 0u);
    EXPECT_TRUE(view.has("syncItem"));
    EXPECT_GE(server.bag()["MT2"].number(), before + 3 * 300);
    EXPECT_FALSE(server.ask(viewBoxes).info.has("syncItem"));
}

TEST(ServerSurpriseBoxes, EachBoxTakesOneHelpOfAPlayerWhoHasFiveAndBuysFiveMore) {
    CampaignServer server("veteran");
    // A box is named by its end time, which serves as the index when helping. The value is empty
    // while u2 has no box that can be helped.
    const auto endOfYsoldes = [&] { return server.ask(viewBoxes).info["box"]["u2"][1]["end_time"]; };
    const auto helpYsolde = [&](const Data& end) {
        return server.ask(help, writeJson(Data::map({{"fid_w", "u2"}, {"index", end}}))).msg;
    };
    // The clock moves on by 600 seconds after each round, when a new box is there to be helped.
    for (int i = 0; i < 5; ++i, server.now += 600) {
        const Data end = endOfYsoldes();
        EXPECT_EQ(helpYsolde(end), "success");
        EXPECT_FALSE(endOfYsoldes());
        // Being refused for a box already helped costs none of the five helps, or they would not
        // last for the five rounds.
        EXPECT_EQ(helpYsolde(end), "M_box_helped");
    }
    EXPECT_EQ(helpYsolde(endOfYsoldes()), "M_box_noHelps");

    const Data money = server.state()["user_info"]["score"];
    const double diamonds = money["D"].number();
    for (int i = 1; i <= 5; ++i) EXPECT_EQ(server.ask("FeedAction.buySurpriseHelp").info["buy_num"], i);
    EXPECT_EQ(server.ask("FeedAction.buySurpriseHelp").msg, "M_box_tips19");
    // The price rises by 5 each time, from 10 to 30, which makes 100 in all. The sixth, refused
    // purchase must take nothing.
    EXPECT_EQ(money["D"].number(), diamonds - (10 + 15 + 20 + 25 + 30));
    // The clock has not moved since the refusal above, so this is the same box, now helped with
    // one of the bought helps.
    EXPECT_EQ(helpYsolde(endOfYsoldes()), "success");
}
