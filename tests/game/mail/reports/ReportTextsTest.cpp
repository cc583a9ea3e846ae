/*
 * Checks how battles and scouting are put into words, on structs filled by hand and without
 * opening a window. Outcomes, bonus cards and scouting sections are each built by one free
 * function and compared as text. The fixture's part is to hold a running TestGame around them.
 */
#include "game/TestGame.h"
#include "game/mail/reports/BattleTexts.h"
#include "game/mail/reports/ScoutingTexts.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

// Joins the lines as "caption=value ", so that one comparison covers their number, order and
// wording. An empty list gives an empty string.
std::string shown(const std::vector<ReportLine>& lines) {
    std::string all;
    for (const ReportLine& line : lines) all += line.caption.text() + "=" + line.value.text() + " ";
    return all;
}

struct ReportTexts : testing::Test {
    TestGame game;
};

}  // namespace

TEST_F(ReportTexts, TheOutcomeIsThePlayersOwn) {
    const auto outcome = [](int win, int side) {
        const BattleOutcome text = outcomeOf({.win = win, .side = side});
        return text.title.text() + " " + text.result.text();
    };
    // The title depends on both winner and side, but the result just on whether they are equal:
    // 1,1 and 2,2 share one result text, 1,2 and 2,1 the other.
    EXPECT_EQ(outcome(1, 1), "mail_function_233 mail_function_68");
    EXPECT_EQ(outcome(1, 2), "mail_function_117 mail_function_118");
    EXPECT_EQ(outcome(2, 2), "mail_function_234 mail_function_68");
    EXPECT_EQ(outcome(2, 1), "mail_function_116 mail_function_118");
    // With no winner both texts are empty, and the space that joins them is left.
    EXPECT_EQ(outcome(0, 1), " ");
}

TEST_F(ReportTexts, OnlyADefenderHasTheBonusesOfTheCastle) {
    BattleSide side;
    side.buff = {{"29_hp", 0.15}, {"31_atk_p", 0.2}};
    const auto own = buffCard(side, false).lines, castles = buffCard(side, true).lines;
    EXPECT_EQ(own.size() + 3, castles.size());
    EXPECT_EQ(own.front().value.text(), "+20%");
    EXPECT_EQ(castles.back().value.text(), "+15%") << "below those that both sides have";
}

TEST_F(ReportTexts, ScoutsShowWhatTheyGuess) {
    ScoutingReport report;
    report.wall_hp_e = 3000;
    report.soldier_num = 500;
    report.soldier_num_e = 600;
    report.soldier = {{"S1", 0}, {"S2", 120}};
    report.soldier_e = {{"S3", 7}};
    report.trap_e = {{"T1", 80}};
    const auto sections = sectionsOf(report);
    const auto section = [&](const char* title) {
        return *std::ranges::find(sections, std::string_view(title), &ScoutingSection::title);
    };
    EXPECT_EQ(shown(section("mail_function_139").lines), "mail_function_83=~3000 ");
    EXPECT_EQ(shown(section("mail_function_140").lines), "Rolling Stones=~80 ");
    // The estimate of 600 is the total, though an exact 500 is given too. For the lines it is the
    // other way round: S1 and S2 come from the exact list, S3 with its guessed 7 is left out, and
    // a count of 0 is written as "-".
    EXPECT_EQ(section("mail_function_142").total, "~600");
    EXPECT_EQ(section("mail_function_142").lines.size(), 2u) << "the exact list wins";
    EXPECT_EQ(section("mail_function_142").lines[0].value.text(), "-");
    EXPECT_EQ(section("mail_function_142").lines[1].value.text(), "120");
    // A section without any data still has one line, with a dash as its caption and no value.
    EXPECT_EQ(shown(section("mail_function_150").lines), "-= ");
}
