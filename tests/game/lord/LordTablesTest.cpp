/*
 * Holds the lord's config tables to the numbers in assets/config: levels, equipment, suits,
 * achievements, prestige, star effects and talents. The fixture makes the edition and the tables
 * before a test asks for anything, because the lookups take neither as an argument. Two tests go
 * on to change what the lookups see, one by overlaying a level and one by switching the edition.
 * The talent tree is also read from a small folder written on the spot, to see which rows it
 * refuses.
 */
#include "game/lord/LordTables.h"

#include "base/Files.h"
#include "base/LoggedErrors.h"
#include "base/Tables.h"
#include "base/TemporaryFolder.h"
#include "core/Edition.h"
#include "game/lord/equip/EquipTables.h"
#include "game/lord/fashion/FashionTables.h"
#include "game/lord/peerage/PrestigeTables.h"
#include "game/lord/suit/SuitTables.h"
#include "game/lord/talent/TalentTable.h"
#include "game/lord/title/AchievementTable.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

namespace {

// GoogleTest builds this anew for each test, so an edition that one test has switched does not
// outlive it.
class LordTables : public testing::Test {
protected:
    LordTables() {
        services.make<Edition>();
        services.make<Tables>(std::vector<std::string>{"assets/config"});
    }
    Services services;
};

TEST_F(LordTables, LevelsFollowFromExperience) {
    for (const auto& [level, need] :
         {std::pair{1, 0}, {15, 686}, {16, 860}, {30, 5710}, {58, 27270}, {80, 99870}})
        EXPECT_EQ(lordExp::getNeedExp(level), need) << level;
    EXPECT_EQ(lordExp::getMaxLv(), 90);
    EXPECT_FALSE(lordExp::getNeedExp(91));

    // Level 3 begins at 26: one less stops at level 2.
    EXPECT_EQ(lordExp::levelsGained(1, 25), 1);
    EXPECT_EQ(lordExp::levelsGained(1, 26), 2);
    // Level 90 is the top, so even nine million bring a single level from 89.
    EXPECT_EQ(lordExp::levelsGained(89, 9'000'000), 1);
    // Level 15 begins at 686 and level 16 at 860, so 700 lies 14 into a span of 174.
    const auto [into, span] = lordExp::getCurrentLevelExp(15, 700);
    EXPECT_EQ(std::pair(into, span), (std::pair<std::int64_t, std::int64_t>(14, 174)));
    // The top level has no next one to measure against: the span is 0, and the rate has to be a
    // full 1 and not a division by zero.
    EXPECT_EQ(lordExp::getCurrentLevelExp(90, 262870).span, 0);
    EXPECT_EQ(lordExp::getCurrentLevelExp(90, 262870).rate(), 1);

    // Level 4 now needs nothing, so the count stops at level 3, two above the start, although 5000
    // would otherwise lead past level 16, which begins at 860.
    lordLevels.overlay("lordlv_4", {.exp_need = 0});
    EXPECT_EQ(lordExp::levelsGained(1, 5000), 2) << "a level that needs nothing ends the count";
}

TEST_F(LordTables, AStepCostsWhatItsGoalSaysAndEveryPieceReachesItsLimit) {
    // A step is asked for by the level the piece has now, here 3, and lists the materials for
    // reaching the next.
    EXPECT_THAT(nextStrengthenStep("EQ2_5", 3)->need_item, ElementsAre(Pair("FS1", 24)));
    EXPECT_EQ(getStrengthenBonus("EQ2_5", 3), 30);
    EXPECT_EQ(getStrengthenBonus("EQ2_5", 0), 0);
    EXPECT_THAT(nextStrengthenStep("EQ7_1", 7)->need_item, ElementsAre(Pair("BM1", 46), Pair("SP1", 45)));
    EXPECT_EQ(getStrengthenBonus("EQ7_1", 2, "wisdom"), 10);
    EXPECT_EQ(getStrengthenBonus("EQ7_1", 2, "def"), 0);
    for (const char* best : {"EQ6_1", "EQ7_3"}) {
        // The last step starts one below the limit; at the limit itself there is none.
        EXPECT_TRUE(nextStrengthenStep(best, getLordLimitById(best) - 1)) << best;
        EXPECT_FALSE(nextStrengthenStep(best, getLordLimitById(best))) << best;
        EXPECT_EQ(equipAdvances[best].lord_lv, -1) << best;
    }
    EXPECT_EQ(formatPosByEquipId("EQ7_2").quality, 2);
    EXPECT_EQ(formatPosByEquipId("EQ7_2").position, 7);
}

TEST_F(LordTables, EachEditionHasItsOwnSuits) {
    EXPECT_THAT(fashion::getNormalSuits(), ElementsAre(1, 2, 3, 4, 5, 8));
    EXPECT_THAT(fashion::getSpecialSuit(), ElementsAre(6, 7));
    EXPECT_EQ(fashions[1008].start_time, "2016-12-22 00:00:00");
    EXPECT_EQ(fashion::getSuitFashion(9, 2, fashionSite::weapon), 0);

    // The edition changes after the tables have been used, so the lookups must go by the edition
    // of the moment and not keep their first answer.
    gEdition->GAME_CHANNEL = "Russia";
    EXPECT_THAT(fashion::getSuits(), ElementsAre(1, 2, 3, 4));
    EXPECT_THAT(fashion::getSpecialSuit(), IsEmpty());
    // This edition ends at suit 4, so asking from suit 5 falls back to 4.
    EXPECT_EQ(fashion::getNextNormalSuit(5), 4);
    EXPECT_EQ(fashions[1008].start_time, "2016-12-21 00:00:00");
    EXPECT_EQ(fashion::getSuitFashion(9, 2, fashionSite::weapon), 2112);
}

TEST_F(LordTables, AchievementsAndPrestigeGoByLevels) {
    EXPECT_EQ(achievement::getByIdAndLv("ACH1", 4)->params.num, 20);
    EXPECT_THAT(achievement::getByIdAndLv("ACH5", 5)->reward, ElementsAre(Pair("D", 1000)));
    for (const auto& [id, level] : {std::pair{"ACH1", 0}, {"ACH1", 6}, {"ACH0", 1}})
        EXPECT_FALSE(achievement::getByIdAndLv(id, level)) << id << " " << level;

    // The start is left out and the end counts: 1790 to 1800 reaches 5, but 1800 to 1810 reaches
    // nothing. Where several are passed at once, the lowest is told: 90 to 400 includes the
    // stretch that reaches 3, yet gives 2.
    const struct {
        double before, after;
        std::optional<int> reached;
    } gains[] = {{250, 350, 3}, {1790, 1800, 5}, {1800, 1810, {}}, {90, 400, 2}, {539799, 9'000'000, 14}};
    for (const auto& [before, after, reached] : gains)
        EXPECT_EQ(prestige::reachedBetween(before, after), reached) << after;
    EXPECT_EQ(prestigeGoods[20].god_type, "G");
}

TEST_F(LordTables, APartTellsWhatAStarAddsAndASuitTheWhole) {
    const auto gains = suitPart::getEffectByIdStar("1001", 2);
    ASSERT_EQ(gains.size(), 1u);
    EXPECT_EQ(gains[0].name, "def_p");
    EXPECT_DOUBLE_EQ(gains[0].num, 0.015);
    EXPECT_THAT(suitPart::getEffectByIdStar("1001", 6), IsEmpty());

    // Pairs of name and number let one matcher compare all lines together with their order.
    Amounts<double> whole;
    for (const SuitEffect& line : suitStar::getEffectByIdStar("suit_1", 5))
        whole.emplace_back(line.name, line.num);
    EXPECT_THAT(whole, ElementsAre(Pair("10_spd_build", 0.34), Pair("1_atk_p", 0.102), Pair("2_hp", 0.102)));

    EXPECT_EQ(suitPart::getConfigBySuitId("suit_20").back().id, "20006");
    EXPECT_THAT(suitPart::getPriceByIdStar("1002", 3)->need_item,
                ElementsAre(Pair("SUIT1_2", 16), Pair("SUIT1_3", 20), Pair("SUIT1_4", 20)));
}

TEST_F(LordTables, TalentsHaveEffectsAndLevelsBringPoints) {
    EXPECT_DOUBLE_EQ(talents::getTotalEffectByIdLv("G1", 3), 0.06);
    EXPECT_EQ(talents::getConfigByIdLv("G1", 6).effect(), 0);
    EXPECT_EQ(TalentRow{.buff_effect = Data::map({{"1_hp", ""}})}.effect(), 0);
    // Level 91 lies past the top and brings no points instead of failing.
    for (const auto& [level, points] : {std::pair{1, 0}, {19, 1}, {20, 2}, {91, 0}})
        EXPECT_EQ(talents::getLordLvUpPoint(level), points) << level;
}

// Each of the three refused talents has one fault: wide stands at x 5, bare has no row 0, and
// needy asks for wide, which is itself left out. Each fault is logged once, and good stays.
TEST(TalentTable, LeavesOutWhatTheTreeCannotShow) {
    const TemporaryFolder folder;
    const std::string row = R"({"name_key": "n", "describe_key": "d", "pic_key": "p"})";
    const std::string needy =
        R"({"name_key": "n", "describe_key": "d", "pic_key": "p", "need_tech": {"wide": 1}})";
    files::write(
        folder / "brannock_genius.json",
        R"({"geniusPos": {"good": {"x": 1, "y": 1}, "wide": {"x": 5, "y": 1}, "bare": {"x": 1, "y": 2},
                     "needy": {"x": 1, "y": 3}}, "geniusLv": {}, "sourceData": {"good": {"0": )" +
            row + R"(}, "wide": {"0": )" + row + R"(}, "bare": {"1": )" + row + R"(}, "needy": {"0": )" +
            needy + "}}}");
    Services services;
    services.make<Tables>(std::vector<std::string>{folder.path()});
    // Has to exist before the talents are asked for, since that is when the faults are logged.
    LoggedErrors errors;
    EXPECT_THAT(talents::getAllConfigs(), ElementsAre(Pair("good", testing::_)));
    EXPECT_THAT(errors.take(), testing::UnorderedElementsAre(testing::HasSubstr("row wide, x"),
                                                             testing::HasSubstr("row bare, 0"),
                                                             testing::HasSubstr("row needy, 0, need_tech")));
}

}  // namespace
