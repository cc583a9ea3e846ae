/*
 * Tests the arithmetic behind the hero screens: attributes, gains at a higher rank, experience and
 * the legion skills on show. Most of it works on hero records built on the spot, without a server.
 * What depends on the lord is asked through questions, so a test answers them itself to fix his
 * attributes or level.
 */
#include "game/hero/HeroAttributes.h"

#include "core/TestCore.h"
#include "game/lord/LordAttMessages.h"
#include "game/lord/LordMessages.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// The answers given to questions are tied to the scope, so each test gets its own lord.
struct HeroAttributesTest : testing::Test {
    TestCore core;
    Scope scope;
};

/// "id value+add" of each line.
std::vector<std::string> shown(const HeroAttributeList& lines) {
    std::vector<std::string> texts;
    for (const HeroAttribute& line : lines)
        texts.push_back(text::of(line.id, " ", line.value, "+", line.add));
    return texts;
}

}  // namespace

TEST_F(HeroAttributesTest, ComeFromLevelRankLordAndWornItems) {
    // The lord's share goes into the second number of a line: 75 from the staff and these 9 make
    // the 84 of atk_m, and hp gets the 4 alone.
    gQuestions->answer<LordAtt>(scope, [](const auto&) { return LordAtt::Answer{{"atk_m", 9}, {"hp", 4}}; });
    HeroRecord elenor{.id = "H1", .lv = 3, .military_lv = 2};
    elenor.military.put(1);  // a staff of 75 magic attack
    // Three levels make 6.9 intellect, 3.9 toughness and 4.5 physique, which are rounded only at the end.
    const auto [grow, arb] = hero::initProperties(elenor);
    // These are the gains for one level; three times 2.3 is 6.9, which appears as 7 in the list
    // below.
    EXPECT_THAT(shown(grow),
                testing::ElementsAre("str 0+0", "inte 2.3+0", "def 1.3+0", "con 1.5+0", "cmd 0+0"));
    EXPECT_THAT(shown(arb),
                testing::ElementsAre("str 0+0", "int 7+0", "def 4+0", "con 5+0", "cmd 0+0", "atk_p 0+0",
                                     "def_p 103+0", "atk_m 248+84", "def_m 166+0", "hp 527+4", "crit 186+0",
                                     "crit_r 120+0", "aegis 150+0", "aegis_r 100+0", "hit_r 100+0",
                                     "hit 80+0", "spd_m 3+0", "ran_h 22+0"));
    // A name that still begins this way would be a text key without its translation.
    for (const HeroAttribute& line : arb) EXPECT_FALSE(line.name.starts_with("word_")) << line.name;

    const auto [before, after] = hero::getRankUpLines(elenor);
    // Only the differences between the two ranks are shown, not the values themselves.
    EXPECT_THAT(shown(hero::setFlutterAtt(before, after)),
                testing::ElementsAre("atk_p 30+0", "def_p 49+0", "atk_m 120+0", "def_m 69+0", "hp 141+0",
                                     "crit 66+0", "crit_r 40+0"));
    EXPECT_EQ(before.size(), 7u);
}

TEST_F(HeroAttributesTest, SmallGainsReadAsShares) {
    // With the flag set, 0.05 reads as a share and 3 as a plain number; without it, 3 becomes
    // 300%.
    EXPECT_EQ(hero::getFlutterText({.name = "Attack", .value = 0.05}, true).text, "Attack + 5%");
    EXPECT_EQ(hero::getFlutterText({.name = "Attack", .value = 3}, true).text, "Attack + 3");
    EXPECT_EQ(hero::getFlutterText({.name = "Attack", .value = 3}, false).text, "Attack + 300%");
}

TEST_F(HeroAttributesTest, ExperienceItemsFillUpToTheLordsCap) {
    gQuestions->answer<LordLevel>(scope, [](const auto&) { return 10; });  // the cap is 1879
    const HeroRecord young{.id = "H1", .lv = 8, .exp = 910}, capped{.lv = 10, .exp = 1879},
        beyond{.lv = 12, .exp = 2400};
    // From 910 to the cap 969 points are missing. One item gives 300, so three fall short and the
    // fourth is still allowed, though part of it is lost.
    EXPECT_EQ(hero::getCapCount(young, "EXPH2"), 4);
    EXPECT_EQ(hero::getCapCount(capped, "EXPH2"), 0);
    EXPECT_EQ(hero::getCapCount(beyond, "EXPH2"), 0);
    EXPECT_EQ(hero::getCapCount(young, "H1S"), 0);
    EXPECT_EQ(hero::previewExp(young, "EXPH2", 1), (HeroLevel{9, 1210}));
    // However many items are passed, the preview stops at the cap.
    EXPECT_EQ(hero::previewExp(young, "EXPH4", 1'000'000), (HeroLevel{10, 1879}));
    // A hero already above the cap keeps his level and experience; he is not pulled down to it.
    EXPECT_EQ(hero::previewExp(beyond, "EXPH2", 1), (HeroLevel{12, 2400}));
    // The cap lies one point short of the next level: level 10 begins at 1470, and 409 of its 410
    // points are reached.
    EXPECT_THAT(hero::getLvExpRate(capped), testing::FieldsAre(409, 410));
    EXPECT_EQ(hero::getLvExpRate({.lv = 90, .exp = 1706017079}).fraction(), 1);
}

TEST_F(HeroAttributesTest, TheLegionWindowMovesOnWithEachStar) {
    // The window is five wide and ends at the current step, counting five stars to a quality.
    // Quality 2 with three stars is step 8 and shows 4 to 8; below step 5 it stays at 1 to 5.
    for (const auto& [quality, star, first, last] :
         {std::array{1, 1, 1, 5}, {1, 5, 1, 5}, {2, 3, 4, 8}, {4, 1, 12, 16}, {4, 5, 16, 20}})
        EXPECT_THAT(hero::getHeroCurrentLegSkillsPos({.id = "H1", .star = star, .quality = quality}),
                    testing::FieldsAre(first, last));

    constexpr int rareWithThreeStars = 13;
    EXPECT_FALSE(hero::checkLegSikillIsUnlock({.star = 2, .quality = 2}, rareWithThreeStars));
    EXPECT_TRUE(hero::checkLegSikillIsUnlock({.star = 3, .quality = 2}, rareWithThreeStars));
    // Quality counts before stars, so one star of quality 3 is enough where quality 2 needs three.
    EXPECT_TRUE(hero::checkLegSikillIsUnlock({.star = 1, .quality = 3}, rareWithThreeStars));
    EXPECT_FALSE(hero::checkLegSikillIsUnlock(hero::notionalHero("H1"), 6));
}
