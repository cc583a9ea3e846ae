// The talent tree and its dialogs, played by taps.

#include "engine/text/Label.h"
#include "game/SoundScreen.h"
#include "game/buffs/BuffMgr.h"
#include "game/lord/LordGame.h"
#include "game/lord/talent/TalentMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

class LordTalentTree : public testing::Test {
protected:
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    /// What the server holds; the tree asks for it when it is shown.
    void setTalents(const char* json) {
        game.onServer([json](Data state) { state["more"].set("talents", readJson(json).data); });
        _GSN(REMOVE_LORDTALENTVIEW{});
        _GSN(SHOW_LORDTALENTVIEW{});
        game.pass(0.7s);
    }
    double building() { return gBuffMgr->getCommonBuffById("10_spd_build"); }

    LordGame game;
};

}  // namespace

TEST_F(LordTalentTree, BothPointsAreSpentAndTheDotGoesOut) {
    const double before = building();
    tap("LORD");
    EXPECT_TRUE(game.has("HeroMainView_icon_skill_.dot"));
    tap("HeroMainView_icon_skill_");
    EXPECT_EQ(game.text("pointNum"), "2");
    EXPECT_TRUE(game.has("G6.lock") && !game.has("G3.lock"));
    tap("tree.G5");
    EXPECT_EQ(game.text("geniusIcon.numLabel"), "1/5");
    EXPECT_EQ(game.text("nowEffectLabel"), "Now: 1%");
    EXPECT_EQ(game.text("needNumLabel"), "2");
    tap("lvUpBtn");
    EXPECT_EQ(game.text("nowEffectLabel"), "Now: 2%");
    EXPECT_FALSE(game.has("G6.lock")) << "the tree beneath follows";
    tap("btnInfo");
    EXPECT_TRUE(game.has("level2.choose") && !game.has("level1.choose"));
    expectSoundScreen(game);
    _GSN(REMOVE_TIPSEXPLAINTALENTVIEW{});
    tap("lvUpMaxBtn");
    EXPECT_EQ(game.text("geniusIcon.numLabel"), "3/5");
    EXPECT_NEAR(building(), before + 0.02, 1e-9);
    tap("lvUpBtn");
    EXPECT_EQ(game.text("prompt"), "You have too few talent points.");
    EXPECT_EQ(game.server.received("Study_Talent").size(), 2u);
    _GSN(REMOVE_LEVELUPTALENTVIEW{});
    _GSN(REMOVE_LORDTALENTVIEW{});
    tap("LORD");
    EXPECT_FALSE(game.has("HeroMainView_icon_skill_.dot.redTip"));
}

TEST_F(LordTalentTree, ALockedTalentNamesItsPriceAndOpensForIt) {
    setTalents(R"({"genius": {"G1": 1, "G2": 0}, "genius_point": 1})");
    game.drag("tree", {0, 250}, 1s);
    game.pass(1s);
    tap("tree.G4");
    EXPECT_EQ(game.text("unlockLable"), "Needed：Lv.4\nSharp blades");
    tap("unlockBtn");
    EXPECT_EQ(game.text("prompt"), "Other talents come first. Raise those that this one builds on.");
    expectSoundScreen(game);
    _GSN(REMOVE_LEVELUPTALENTVIEW{});
    tap("tree.G3");
    const auto colour = [&] { return dynamic_cast<Label&>(game.part("unlockLable")).options().color; };
    EXPECT_EQ(colour(), (Color{228, 182, 1}));
    tap("unlockBtn");
    EXPECT_TRUE(game.has("lvUpBtn") && !game.has("unlockBtn")) << "it is open now, at level 0";
    EXPECT_EQ(game.text("geniusIcon.numLabel"), "0/5");
}

TEST_F(LordTalentTree, AResetCostsAnItemOrDiamondsAndGivesAllBack) {
    setTalents(R"({"genius": {"G1": 5}, "genius_point": 0})");
    tap("tree.G1");
    EXPECT_TRUE(game.has("maxLabel") && !game.has("lvUpBtn"));
    expectSoundScreen(game);
    _GSN(REMOVE_LEVELUPTALENTVIEW{});
    tap("resetBtn");
    EXPECT_EQ(game.text("priceLabel"), "1300");
    expectSoundScreen(game);
    tap("useBtn");
    EXPECT_EQ(game.text("prompt"), "You have too little for this.") << "the server decides";
    game.give("SR1", 1);
    tap("resetBtn");
    EXPECT_FALSE(game.has("priceLabel"));
    tap("useBtn");
    EXPECT_EQ(game.text("pointNum"), "5");
    EXPECT_EQ(game.text("G1.numLabel"), "0/5");
    game.loginAgain();
    EXPECT_NEAR(gBuffMgr->getCommonBuffById("10_spd_train"), 0.01, 1e-9);
    tap("LORD");
    tap("HeroMainView_icon_skill_");
    tap("pointIcon");
    EXPECT_TRUE(game.has("content"));
    tap("content");
    EXPECT_FALSE(game.has("content"));
}
