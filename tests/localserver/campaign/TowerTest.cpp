/*
 * Climbs the tower (pk_type 2) floor by floor and checks its rewards, its daily attempts and its
 * refusals. A view with a type opens a run, fightBy() then fights the next floor at a chosen
 * grade, and a plain view reports the stars and the attempts used. The run and the best clears are
 * kept under "more", where the tests set them directly to reach a floor without playing up to it.
 * Each test makes its own server, so nothing carries over between them.
 */
#include "localserver/campaign/CampaignServer.h"
#include "localserver/stage/Camps.h"

using namespace localserver;

namespace {

constexpr auto view = "DnfAction.view", giveUp = "DnfAction.exitDnf", buy = "DnfAction.buyTimes",
               sweep = "DnfAction.rushDnf", preInfo = "AttackAction.attackPreInfo";
constexpr auto first = R"({"type": "DG1"})", second = R"({"type": "DG2"})";

// For example, atGrade(3) gives {"pk_type": 2, "dc_lv": 3}. Grades 1 and 3 are fought with below,
// and 4 is refused.
std::string atGrade(int grade) { return text::of(R"({"pk_type": 2, "dc_lv": )", grade, "}"); }

}  // namespace

TEST(ServerTower, TheVeteranClearsTenFloorsAtTheTopGradeAndKeepsHisBestClears) {
    CampaignServer server("veteran");
    server.trainHeroes(60, 12);
    server.ask(view, first);
    Data verdict;
    // ASSERT stops at the first lost floor, as all that follows counts on ten wins at three stars
    // each, 30 together. The verdict is overwritten each time and ends up as that of floor 10.
    for (int floor = 1; floor <= 10; ++floor)
        ASSERT_EQ((verdict = server.fightBy(atGrade(3)))["win"], 1) << floor;
    EXPECT_EQ(verdict["item_list"], readJson(R"({"DSC": 9, "G": 1400, "DBOX2": 1})").data);
    // The enemy teams of the offer already carried these drops, so the reward is settled before
    // the fight.
    EXPECT_EQ(dropsOf(server.offered["campList"]["2"]), verdict["item_list"]);
    EXPECT_FALSE(verdict.has("syncItem"));
    // The seed identifies this battle later. It must be read now, because the next fight replaces
    // server.offered.
    const Data run = server.ask(view).info, best = server.offered["seed"];
    EXPECT_EQ(run["star_num"], 30);
    EXPECT_EQ(run["rev_num"], 0);
    EXPECT_EQ(run["dnf_info"].size(), 4u);
    EXPECT_EQ(run["dnf_info"]["DG1_10"]["dc_lv"], 3);
    EXPECT_EQ(run["dnf_info"]["DG1_10"]["group"][1]["name"], "Maren");

    // Back to nine cleared floors, so that the tenth is fought again. This win at grade 1 must not
    // replace the clear at grade 3.
    server.state()["more"]["tower"]["run"].set("lv", 9);
    ASSERT_EQ(server.fightBy(atGrade(1))["win"], 1);
    // With the kept battles emptied, the playback can succeed only if the best clear is stored
    // elsewhere.
    server.state()["more"]["battles"].set("kept", Data::map());
    const auto video = R"({"type": 2, "dnf_id": "DG1", "lv": 10, "pk_key": "10"})";
    EXPECT_EQ(server.ask("AttackAction.playBack", video).info["pk_data"]["seed"], best);
    EXPECT_EQ(server.ask(view, R"({"d_view": 1})").info["dnf_list"]["DG1"]["star"], 30);
}

TEST(ServerTower, DefeatsAndLeftBattlesUseTheDaysAttemptsAndThreeMoreAreSold) {
    CampaignServer server("guest");
    // Places the run so high that the guest loses his fight at grade 3.
    server.state()["more"]["tower"].set("run", readJson(R"({"type": "DG2", "lv": 29})").data);
    const Data before = server.owned(), money = server.state()["user_info"]["score"];
    ASSERT_EQ(server.fightBy(atGrade(3))["win"], 2);
    // This battle is offered but not finished. The next view counts it as a used attempt, and the
    // second look shows that it is counted only once.
    EXPECT_EQ(server.ask(preInfo, atGrade(3)).msg, "success");
    for (int look = 0; look < 2; ++look) EXPECT_EQ(server.ask(view).info["rev_num"], 2);
    EXPECT_EQ(server.ask(preInfo, atGrade(1)).msg, "dungeons_noAttempts");
    EXPECT_EQ(server.owned(), before);

    // The number is copied, while money shares the state and shows the new balance after the
    // purchases: 10 + 15 + 20 = 45 less.
    const double diamonds = money["D"].number();
    for (int i = 0; i < 3; ++i) EXPECT_EQ(server.ask(buy).msg, "success");
    EXPECT_EQ(server.ask(buy).msg, "msg_code_804");
    EXPECT_EQ(money["D"].number(), diamonds - (10 + 15 + 20));
    server.fightBy(atGrade(1));

    server.now += 86400;
    const Data run = server.ask(view).info;
    EXPECT_EQ(run["rev_num"].whole() + run["buy_num"].whole(), 0);
    EXPECT_EQ(run["lv"], 29);
}

TEST(ServerTower, RefusesWhatDoesNotFitTheRun) {
    // The steps share one server and depend on their order, since each finds the run as the step
    // before left it.
    const struct {
        const char* action;
        std::string fields;
        const char* msg;
    } steps[] = {
        {preInfo, atGrade(1), "word_notAllowed"},  // no run
        {sweep, first, "word_notAllowed"},
        {giveUp, "{}", "word_notAllowed"},
        {"DnfAction.getReward", first, "word_notAllowed"},
        {view, second, "word_notOpen"},
        {view, R"({"type": "DG13"})", "word_notOpen"},
        {view, first, "success"},
        {view, first, "success"},  // goes on, and costs nothing
        {view, second, "dungeons_otherRun"},
        {sweep, second, "word_notAllowed"},
        {preInfo, atGrade(4), "word_notAllowed"},
        {giveUp, "{}", "success"},
        {view, first, "word_notAllowed"},  // the day's reset is used
    };
    CampaignServer server("veteran");
    // DG1 has been entered once already, so the run opened below takes the day's reset. That is
    // why it cannot be opened again after it is given up.
    server.state()["more"].set("tower", readJson(R"({"difficulties": {"DG1": {"attack": 1}}})").data);
    const Data money = server.state()["user_info"]["score"];
    const double diamonds = money["D"].number();
    for (const auto& [action, fields, msg] : steps)
        EXPECT_EQ(server.ask(action, fields).msg, msg) << action << fields;
    EXPECT_EQ(money["D"].number(), diamonds - 50);
    EXPECT_EQ(CampaignServer("guest").ask(view, first).msg, "word_notOpen") << "below lord level 18";
}
