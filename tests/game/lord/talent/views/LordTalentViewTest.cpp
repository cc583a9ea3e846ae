// The talent tree and its dialogs, played by taps.

#include "engine/text/Label.h"
#include "game/SoundScreen.h"
#include "game/buffs/BuffMgr.h"
#include "game/city/BuildingMessages.h"
#include "game/lord/LordGame.h"
#include "game/lord/talent/TalentMessages.h"
#include "game/redtips/RedTips.h"
#include "game/task/TestTasks.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

class LordTalentTree : public testing::Test {
protected:
    /// What the server holds; the tree asks for it when it is shown.
    void setTalents(const char* json) {
        // The server is changed first and the tree closed and shown after that, because showing it
        // is what fetches the new talents.
        game.onServer([json](Data state) { state["more"].set("talents", readJson(json).data); });
        _GSN(REMOVE_LORDTALENTVIEW{});
        _GSN(SHOW_LORDTALENTVIEW{});
        game.pass(0.7s);
    }
    // Reads the castle's building time as displayed. The dialog is removed again, so each call
    // reads a newly built one with the buffs of that moment.
    std::string castleTime() {
        gLordMgr->openView(BuildLvUpCommon{.build_idu = 1});
        game.pass(0.7s);
        const std::string time = game.text("buffedTime");
        gLordMgr->removeView<BuildLvUpCommon>();
        return time;
    }
    // A fraction, not a percentage: 0.02 stands for 2%.
    double building() { return gBuffMgr->getCommonBuffById("10_spd_build"); }

    LordGame game;
};

}  // namespace

TEST_F(LordTalentTree, BothPointsAreSpentAndTheDotGoesOut) {
    // Both values are read before any point is spent, as the base for the comparisons at the end.
    const double before = building();
    const std::string slow = castleTime();
    game.press("LORD");
    EXPECT_EQ(gRedTips->lord.talentData.get(), 1);
    game.press("HeroMainView_icon_skill_");
    EXPECT_EQ(game.text("pointNum"), "2");
    EXPECT_TRUE(game.has("G6.lock") && !game.has("G3.lock"));
    game.press("tree.G5");
    EXPECT_EQ(game.text("geniusIcon.numLabel"), "1/5");
    EXPECT_EQ(game.text("nowEffectLabel"), "Now: 1%");
    EXPECT_EQ(game.text("needNumLabel"), "2");
    game.press("lvUpBtn");
    EXPECT_EQ(game.text("nowEffectLabel"), "Now: 2%");
    // G6 builds on G5 and opens as soon as G5 is at level 2.
    EXPECT_FALSE(game.has("G6.lock")) << "the tree beneath follows";
    game.press("btnInfo");
    EXPECT_TRUE(game.has("level2.choose") && !game.has("level1.choose"));
    expectSoundScreen(game);
    _GSN(REMOVE_TIPSEXPLAINTALENTVIEW{});
    // Spends all that is left, here the second of the two points: level 2 becomes 3.
    game.press("lvUpMaxBtn");
    EXPECT_EQ(game.text("geniusIcon.numLabel"), "3/5");
    // G5 went from 1% to 3%, so the building speed rises by 0.02.
    EXPECT_NEAR(building(), before + 0.02, 1e-9);
    game.press("lvUpBtn");
    EXPECT_EQ(game.text("prompt"), "You have too few talent points.");
    // One request for each button that spent a point. The last tap was refused by the client
    // without asking the server.
    EXPECT_EQ(game.server.received("Study_Talent").size(), 2u);
    _GSN(REMOVE_LEVELUPTALENTVIEW{});
    _GSN(REMOVE_LORDTALENTVIEW{});
    game.press("LORD");
    EXPECT_EQ(gRedTips->lord.talentData.get(), 0);
    // The lord's screen was opened only to refresh the dot and is removed before the castle's
    // dialog comes up.
    gLordMgr->removeView<LordMain>();
    EXPECT_LT(castleTime(), slow);
    gLordMgr->experience.lordLvUpToServer("EXPL2", 2);
    game.pass(1s);
    EXPECT_EQ(gRedTips->lord.talentData.get(), 1) << "a new level brings points";
}

TEST_F(LordTalentTree, ALongTableOfLevelsOpensAtThePresentOne) {
    _GSN(SHOW_TIPSEXPLAINTALENTVIEW{"G2", 20});
    game.pass(0.7s);
    // The centre of row 20 must lie within the visible list, which is so only if the list has
    // scrolled there on opening.
    EXPECT_TRUE(game.box("levels").contains(game.box("level20").centre()));
}

TEST_F(LordTalentTree, ALockedTalentNamesItsPriceAndOpensForIt) {
    setTalents(R"({"genius": {"G1": 1, "G2": 0}, "genius_point": 1})");
    // Moves the tree until G4 can be tapped. The extra second lets the movement come to rest.
    game.drag("tree", {0, 250}, 1s);
    game.pass(1s);
    game.press("tree.G4");
    EXPECT_EQ(game.text("unlockLable"), "Needed：Lv.2\nSharp blades");
    EXPECT_EQ(game.text("costLabel"), "4");
    game.press("unlockBtn");
    // There is 1 point and the price is 4, so both conditions fail. The missing talent is named
    // ahead of the missing points.
    EXPECT_EQ(game.text("prompt"), "Other talents come first. Raise those that this one builds on.");
    expectSoundScreen(game);
    _GSN(REMOVE_LEVELUPTALENTVIEW{});
    game.press("tree.G3");
    // Looks the label up at each call. The cast to a reference throws if the name belongs to
    // another kind of node.
    const auto colour = [&] { return dynamic_cast<Label&>(game.part("unlockLable")).options().color; };
    EXPECT_EQ(colour(), (Color{228, 182, 1}));
    game.press("unlockBtn");
    EXPECT_TRUE(game.has("lvUpBtn") && !game.has("unlockBtn")) << "it is open now, at level 0";
    EXPECT_EQ(game.text("geniusIcon.numLabel"), "0/5");
}

TEST_F(LordTalentTree, AResetCostsAnItemOrDiamondsAndGivesAllBack) {
    setTalents(R"({"genius": {"G1": 5}, "genius_point": 0})");
    game.press("tree.G1");
    EXPECT_TRUE(game.has("maxLabel") && !game.has("lvUpBtn"));
    expectSoundScreen(game);
    _GSN(REMOVE_LEVELUPTALENTVIEW{});
    game.press("resetBtn");
    EXPECT_EQ(game.text("priceLabel"), "1300");
    expectSoundScreen(game);
    game.press("useBtn");
    // The client sends the request even without enough diamonds, so the refusal comes from the
    // server's own count.
    EXPECT_EQ(game.text("prompt"), "You have too few diamonds.") << "the server decides";
    // No new login is needed: the server pays from its own 1400, and its answer brings the client
    // to 1400 - 1300 = 100.
    game.onServer([](Data state) { state["user_info"]["score"].set("D", 1400); });
    game.press("resetBtn");
    game.press("useBtn");
    EXPECT_EQ(gUser->getItem("D"), 100);
    EXPECT_EQ(game.text("pointNum"), "5");
    EXPECT_EQ(game.text("G1.numLabel"), "0/5");
    // Puts a point back into G1, so that the second reset has something to give back.
    game.press("tree.G1");
    game.press("lvUpBtn");
    _GSN(REMOVE_LEVELUPTALENTVIEW{});
    game.give("SR1", 1);
    game.press("resetBtn");
    // With the item in the bag the dialog asks for no diamonds.
    EXPECT_FALSE(game.has("priceLabel"));
    game.press("useBtn");
    EXPECT_EQ(inBag("SR1"), 0);
    game.loginAgain();
    EXPECT_NEAR(gBuffMgr->getCommonBuffById("10_spd_train"), 0.02, 1e-9);
    game.press("LORD");
    game.press("HeroMainView_icon_skill_");
    game.press("pointIcon");
    EXPECT_TRUE(game.has("content"));
    game.press("content");
    // The explanation is closed by a tap on itself.
    EXPECT_FALSE(game.has("content"));
}

// Choosing the task opens the tree, and the two further choices follow its guidance to the button.
// Raising G1 once is enough to make the reward available.
TEST(LordTalentTask, LeadsToTheTreeAndIsDoneByTheStudy) {
    TestTasks game(R"({"growth": {"first": "GD_560"}})");
    EXPECT_FALSE(gTaskMgr->getTaskGrowCanGetReward());
    game.choose("GD_560");
    game.choose("tree.G1");
    game.choose("lvUpBtn");
    EXPECT_TRUE(gTaskMgr->getTaskGrowCanGetReward());
}
