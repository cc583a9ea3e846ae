// The lord's screens to which no tap leads.

#include "game/SoundScreen.h"
#include "game/lord/LordGame.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/lord/views/older/LordFigures.h"

#include <gtest/gtest.h>

#include <map>

namespace {

// The time passed after the tap lets what it started play out before the next check.
void press(TestGame& game, const std::string& name) {
    game.tap(name);
    game.pass(0.7s);
}

// Flattens the city groups and the lord's own lines into one map by label. emplace keeps the first
// value if a label comes twice. Looking up a label that is missing yields an empty string, so the
// comparison fails instead of throwing.
std::map<std::string, std::string> figuresOf(const Data& statistics) {
    std::map<std::string, std::string> figures;
    auto groups = lordFigures::ofCity(statistics);
    groups.push_back({"", lordFigures::ofLord(statistics)});
    for (const auto& group : groups)
        for (const auto& [label, value] : group.lines) figures.emplace(label.text, value);
    return figures;
}

}  // namespace

TEST(OlderLordViews, StatisticsAreWorkedOutAndMissingOnesAreZero) {
    LordGame game;
    auto figures = figuresOf(Data::map());
    EXPECT_EQ(figures["Win rate"], "0%");
    EXPECT_EQ(figures["Achievements"], "0/17");
    EXPECT_EQ(figures["Infantry attack"], "0%");

    // Two wins in three fights give 66.67%, and the rate 0.125 is shown as 12.50%.
    figures =
        figuresOf(Data::map({{"base", Data::map({{"win", 2}, {"lose", 1}})},
                             {"group", Data::map({{"build_rate", 0.125}, {"help_time", 60}})},
                             {"island", Data::map({{"W", Data::map({{"produce", 40}, {"num", 2}})}})}}));
    EXPECT_EQ(figures["Win rate"], "66.67%");
    EXPECT_EQ(figures["Building speed"], "12.50%");
    EXPECT_EQ(figures["Time saved by each help"], "60s");
    EXPECT_EQ(figures["Wood islands held"], "2");
}

TEST(OlderLordViews, TheStatisticsScreenFollowsTheWornTitle) {
    LordGame game("veteran");
    gLordMgr->openView(LordDetail{Data::map()});
    game.pass(1s);
    EXPECT_TRUE(game.has("titlePlate"));
    // Without a key the request leaves no title worn. The wait lets the answer reach the screen,
    // which stays open throughout.
    gLordMgr->titles.requestSwearTitle();
    game.wait();
    EXPECT_TRUE(game.has("labelNoTitle") && !game.has("titlePlate"));
    gLordMgr->titles.requestSwearTitle("TT1");
    game.wait();
    EXPECT_TRUE(game.has("titlePlate"));
}

TEST(OlderLordViews, TheSampleTalentTreeRisesUnlocksAndResets) {
    LordGame game;
    gLordMgr->openView(LordGenius{});
    game.pass(1s);
    EXPECT_TRUE(game.has("G2.lock"));
    // A link must overlap its talent sideways, which takes the first two comparisons, and must end
    // above the talent's y, or it would not reach it.
    for (const auto& [link, needed] : {std::pair{"G2.toG1", "G1"}, {"G4.toG3", "G3"}, {"G6.toG5", "G5"}}) {
        const Rect line = game.box(link), talent = game.box(std::string("trees.") + needed);
        EXPECT_TRUE(line.x < talent.right() && talent.x < line.right() && line.top() > talent.y) << link;
    }
    press(game, "trees.G1");
    press(game, "lvUpBtn");
    press(game, "lvUpBtn");
    // Two levels of G1 are enough to unlock G2.
    EXPECT_FALSE(game.has("G2.lock"));
    EXPECT_EQ(game.text("nowEffectLabel"), "Now: training speed +3%");
    expectSoundScreen(game);

    // G1 stands at level 2, so that row carries the mark and row 1 does not. There is no row for
    // level 0.
    press(game, "btnInfo");
    EXPECT_TRUE(game.has("level2.choose"));
    EXPECT_FALSE(game.has("level0") || game.has("level1.choose"));
    EXPECT_EQ(game.text("level5.labelEffect"), "5%");
    gLordMgr->removeView<GeniusEffect>();
    // Levels 3 to 5 complete G1, and the button gives way to the label.
    for (int level = 3; level <= 5; ++level) press(game, "lvUpBtn");
    EXPECT_TRUE(game.has("maxLabel") && !game.has("lvUpBtn"));

    gLordMgr->removeView<LordGenius>();
    gLordMgr->openView(LordGenius{});
    game.pass(1s);
    EXPECT_EQ(game.text("GE1.numLabel"), "5/10");
    // The reset waits for useBtn. After it GE1 falls from 5 to 0 and the points read 100.
    press(game, "resetBtn");
    expectSoundScreen(game);
    press(game, "useBtn");
    EXPECT_EQ(game.text("pointNum"), "100");
    EXPECT_EQ(game.text("GE1.numLabel"), "0/10");
}
