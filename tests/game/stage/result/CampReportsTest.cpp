/*
 * Builds the inputs of a battle report by hand and checks which of them wins for damage, losses,
 * names and order of the camps. The inputs are the verdict, the last battle with its record and
 * end data, and the statistics of the last run. Every question builds the reports anew, so a test
 * can add one source at a time and see the answer change.
 */
#include "game/stage/result/CampReports.h"

#include "base/Json.h"
#include "base/Tables.h"

#include <gtest/gtest.h>

namespace {

class CampReportsTest : public testing::Test {
protected:
    CampReportsTest() {
        // One team for each camp: a hero at place 5 with more stars than are shown, and soldiers
        // without a hero at place 2.
        last.data->record.campList = {{{{.heroid = "H1", .team_pos = 5, .star = 9, .soldier = {"S4", 12}}},
                                       {{.team_pos = 2, .soldier = {"C1", 15}}}}};
    }
    CampReports reports() const { return getCampReports(verdict, last, lastRun); }
    // Camps are numbered from 1 here, as in the output maps, but the list of reports counts from
    // 0.
    TeamReport team(int camp) const { return reports().camps[camp - 1].teams.at(0); }

    Tables tables{{"assets/config"}};
    BattleResult verdict;
    // Holds data from the start, since the constructor writes the record into it.
    UserBattleMgr::LastBattle last{.data = BattleData{}};
    battle::Statistics lastRun;
};

TEST_F(CampReportsTest, DamageComesFromTheFirstSourceThatHasAnyAndHoldsTheSoldiersPart) {
    // The soldiers' part alone counts for nothing: as long as no source gives a total, it is held
    // at 0.
    lastRun.team(1, 5)->soldier = 250.4;
    EXPECT_EQ(team(1).s_damage, 0);

    last.endData.emplace().team(1, 5)->output = 300;
    EXPECT_EQ(team(1).h_damage, 300);
    EXPECT_EQ(team(1).s_damage, 250);
    // Takes precedence over the end data. 199.6 is rounded to 200, and the soldiers' 250.4 is cut
    // to the same 200.
    last.data->given.output[1][5] = 199.6;
    EXPECT_EQ(team(1).h_damage, 200);
    EXPECT_EQ(team(1).s_damage, 200) << "the hero's part is never negative";
    // The verdict comes before both others, and for both camps at once: it names no damage for
    // camp 1, which therefore gets 0 and not the 200 of before.
    verdict.output[2][2] = 900;
    EXPECT_EQ(team(1).h_damage, 0);
    EXPECT_EQ(reports().h_total_damage, 900);
}

TEST_F(CampReportsTest, ATeamWithoutLossesOrWithoutAHeroIsToldByItsRecord) {
    verdict.soldier_dead_array[1][5] = {.dead = 3, .hurt = 4, .num = 10};
    // The losses bring their own number, 10, which replaces the 12 of the record. Nine stars are
    // shown as 5.
    EXPECT_EQ(std::tuple(team(1).dead, team(1).hurt, team(1).num, team(1).star), std::tuple(3, 4, 10, 5));
    EXPECT_EQ(std::tuple(team(2).dead, team(2).hurt, team(2).num), std::tuple(0, 0, 15));
    EXPECT_TRUE(team(2).bSoldierLeader);
    // Without a hero, the id of the soldiers takes his place.
    EXPECT_EQ(team(2).heroid, "C1");
}

TEST_F(CampReportsTest, ThePlayerStandsFirstInABattleInWhichHeWasAttacked) {
    // Turns the camps round in the report. The keys below still count as in the record: names[1]
    // is the attacker, who appears second, and win = 2 means the player won.
    last.data->record.self_pos = 2;
    verdict.win = 2;
    verdict.names[1] = "Brenna";
    last.endData.emplace().team(2, 2)->output = 700;
    EXPECT_EQ(team(1).heroid, "C1");
    EXPECT_EQ(team(1).h_damage, 700);
    // No name was given for his own camp, so a general word stands in.
    EXPECT_EQ(reports().camps[0].name.text(), "word_ourIn");
    EXPECT_EQ(reports().camps[1].name.text(), "Brenna");
    EXPECT_TRUE(reports().camps[0].won);
}

TEST_F(CampReportsTest, NamesAreFinishedTextButARobotOfTheArenaIsNamedByItsRank) {
    // Both lords have a rank, but only the second has an npc_id, which makes him a robot; his
    // given name "Ulric" is then passed over.
    last.data->given.info =
        readJson(R"({"lord": {"1": {"rank": 7}, "2": {"npc_id": 4, "rank": "120"}}})").data;
    verdict.names = {{1, "word_ok"}, {2, "Ulric"}};
    // A given name must not be looked up as a text key, even if it looks like one.
    EXPECT_TRUE(reports().camps[0].name.isFinished());
    EXPECT_EQ(reports().camps[0].name.text(), "word_ok");
    EXPECT_EQ(reports().camps[1].name.text(), "Arena_NPC_2");
}

}  // namespace
