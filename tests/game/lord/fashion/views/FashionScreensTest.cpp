// The two screens of the lord's fashions, played by taps. Both show one wardrobe.

#include "core/Edition.h"
#include "core/ServerClock.h"
#include "core/language/TimeTexts.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/ItemAccessMessages.h"
#include "game/lord/FineryMessages.h"
#include "game/lord/LordGame.h"
#include "game/lord/views/FashionCell.h"
#include "game/platform/PlatformMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

/// A lord of level 20 with a robe and a sword of the second suit.
class FashionScreens : public testing::Test {
protected:
    // The state is changed on the server, so the client has to log in again before it sees any of
    // it. The amounts matter to the tests: 125 stones pay for two levels and leave 5, and 900
    // cloth pays for one piece of 850 and leaves 50.
    FashionScreens() {
        game.onServer([](Data state) {
            state["lord"].set("lv", 20);
            state["lord"]["dress"].set("7", Data::map({{"1103", Data::map({{"strength", 0}})}}));
            state["bagView"]["item_list"].set("FS2", 125);
            state["bagView"]["item_list"].set("FS4", 900);
            Data stages = Data::map();
            for (const char* id : {"BR1_1", "BR1_2", "BR1_3", "BR1_4", "BR2_1"}) stages.set(id, 3);
            state["more"]["campaign"]["dungeon"].set("no_", stages);
        });
        game.loginAgain();
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    /// Closes the open tip.
    void tapBeside() {
        engine().touches().tap({480, 5});
        game.pass(0.5s);
    }
    /// From the open list of an item's sources, and back.
    void visitStage() {
        tap("stageWay");
        gSceneMgr->getScene().closeAllOpenView();
        game.pass(0.5s);
        gLordMgr->openAllRelevantView();
        game.pass(1s);
    }
    // The cast to a reference throws if the named part is no button, so a wrong name fails the
    // test instead of reading a false state.
    bool isEnabled(const char* button) { return dynamic_cast<QVButton&>(game.part(button)).isEnabled(); }
    // The wardrobe and the lord's own screen both hold a part of this name, so the result
    // describes whichever of them is open at the time of the call.
    const FashionOptions& figure() {
        return dynamic_cast<FashionCell&>(game.part("fashionCell")).getOptions();
    }

    LordGame game;
};

}  // namespace

TEST_F(FashionScreens, ASwordOfTheWardrobeIsTriedBoughtSavedAndSeenOnTheLordsScreen) {
    tap("LORD");
    tap("HeroMainView_icon_fashion_");
    EXPECT_FALSE(isEnabled("btn_buy"));
    EXPECT_TRUE(game.has("piece_1003.worn"));

    tap("piece_1102");
    EXPECT_EQ(game.text("suit_name"), "Wanderer Sword");
    expectSoundScreen(game);
    tapBeside();
    EXPECT_EQ(figure().dressSword, 1102);
    EXPECT_EQ(game.text("need_diamond_num"), "100");
    tap("btn_buy");
    EXPECT_EQ(game.text("has_diamond_num"), "500");
    EXPECT_EQ(game.text("suit_1.title"), "Wanderer (1/3)");
    EXPECT_TRUE(game.has("piece_1102.worn")) << "he still tries it on";
    EXPECT_FALSE(isEnabled("btn_buy"));

    // The robe is already worn, so tapping it takes it off, and the figure falls back to the
    // clothes 1001.
    tap("piece_1003");
    tapBeside();
    EXPECT_EQ(figure().dressClothes, 1001);
    tap("btn_save");
    tap("all_attr");
    // Both owned swords count although he wears just one: 1103 from the fixture and 1102 bought
    // above, 1.5 + 1 = 2.5.
    EXPECT_NE(game.tree().find("+2.5%"), std::string::npos) << "two swords, 1.5 and 1 %";
    expectSoundScreen(game);
    tapBeside();
    tapBeside();
    tap("LORD");
    EXPECT_EQ(figure().dressSword, 1102);
    EXPECT_EQ(figure().dressClothes, 1001);
}

TEST_F(FashionScreens, TheLastPieceOfASuitIsBoughtForClothAndBringsTheNextSuit) {
    gJumpEntryMgr->goTo("fashion");
    game.pass(1s);
    EXPECT_FALSE(isEnabled("btnBuy"));
    EXPECT_FALSE(isEnabled("btnSave"));
    tap("btnAttributes");
    // The tip's text must reach the screen with its colour markup resolved; a literal tag in the
    // tree would mean it was printed as it stands.
    EXPECT_EQ(game.tree().find("<color"), std::string::npos);
    gTips->close();
    tap("piece_1203");
    EXPECT_TRUE(isEnabled("btnBuy"));
    EXPECT_FALSE(isEnabled("btnSave")) << "he doesn't own it";
    EXPECT_EQ(game.text("cloths"), "850");
    tap("btnBuy");
    expectSoundScreen(game);
    tap("btnConfirm");
    EXPECT_EQ(game.text("held"), "50");
    // The suit consists of the robe 1003, the sword 1103 from the fixture and the wings just
    // bought, so this purchase is the one that completes it.
    EXPECT_EQ(game.text("suit_2.title"), "Sage (3/3)");
    EXPECT_TRUE(game.has("suit_3")) << "earned by the complete suit";
    EXPECT_FALSE(isEnabled("btnBuy"));

    tap("piece_1103");
    EXPECT_TRUE(isEnabled("btnSave"));
    // The refusal applies to one request. The first save shows the server's reason and leaves the
    // button usable, so the same tap repeated goes through and then disables it.
    game.server.upset("LordAction.setLordFashion", {.refusal = "word_notAllowed"});
    tap("btnSave");
    EXPECT_EQ(game.text("prompt"), _T("word_notAllowed").text);
    tap("btnSave");
    EXPECT_FALSE(isEnabled("btnSave"));
    EXPECT_EQ(lordInfo()["dressOn"]["7"].whole(), 1103);
    EXPECT_EQ(lordInfo()["dressOn"]["9"].whole(), 1203) << "worn since it was bought";

    // With 50 cloth left the purchase fails after the confirmation, and the list of the item's
    // sources opens along with the prompt.
    tap("piece_1204");
    tap("btnBuy");
    tap("btnConfirm");
    EXPECT_EQ(game.text("prompt"), "You do not have enough of this item.");
    EXPECT_TRUE(gLordMgr->getView<ItemAccess>());
    gLordMgr->removeView<ItemAccess>();
    gLordMgr->removeView<LordFashion>();

    // Both views were removed above, so this one is built anew and has to take the complete suit
    // and the worn wings from the lord's record.
    _GSN(SHOW_LORDFASHIONVIEW{});
    game.pass(0.7s);
    EXPECT_EQ(game.text("suit_2.title"), "Sage (3/3)");
    EXPECT_TRUE(game.has("piece_1203.worn"));
}

TEST_F(FashionScreens, StrengtheningCostsStonesUpToWhatTheLordsLevelAllows) {
    gLordMgr->openView(LordFashion{});
    game.pass(1s);
    tap("tabStrengthen");
    EXPECT_TRUE(game.has("piece_1103.select")) << "the weapon comes first";
    tap("piece_1003");
    tap("btnAdd");
    visitStage();
    EXPECT_TRUE(game.has("piece_1003.select")) << "the way back from a stage";
    // The two texts are joined without a space: "0" now and "5" after the next level read as "05".
    EXPECT_EQ(game.text("boss_attack.now") + game.text("boss_attack.next"), "05");
    tap("btnStrengthen");
    tap("btnStrengthen");
    EXPECT_EQ(game.text("boss_attack.now"), "15");
    // Two levels cost 120 of the 125 stones. The third is barred by the lord's level, 20 where 40
    // is needed, and the lock names that reason.
    EXPECT_EQ(game.text("cost.held"), "5");
    EXPECT_EQ(game.text("lock"), "Needed : Lord level 40");
    EXPECT_FALSE(isEnabled("btnStrengthen"));
    expectSoundScreen(game);
    tap("tabCollection");
    EXPECT_EQ(game.part("piece_1003.stars").children().size(), 2u);
    tap("tabStrengthen");

    tap("piece_1103");
    EXPECT_TRUE(game.has("lack")) << "40 stones";
    // A piece he doesn't own shows the missing ownership as its reason, not the missing stones,
    // though the 5 left wouldn't pay for a level either.
    tap("piece_1102");
    EXPECT_FALSE(game.has("lack"));
    EXPECT_FALSE(isEnabled("btnStrengthen"));
    EXPECT_EQ(game.text("lock"), _T("fashion_notOwned").text);
    game.onServer([](Data state) { state["lord"]["dress"]["8"]["1003"].set("strength", 10); });
    game.loginAgain();
    // The arguments open the strengthening tab with this piece chosen. At strength 10 a note takes
    // the place of the cost.
    gLordMgr->openView(LordFashion{2, "1003"});
    game.pass(1s);
    EXPECT_EQ(game.text("note"), "This piece has reached its highest level.");
    EXPECT_FALSE(game.has("cost"));
}

TEST_F(FashionScreens, ALimitedSuitIsListedAndSoldWhileItsTimeLasts) {
    // 90061 seconds are 86400 + 3600 + 60 + 1, that is one day, one hour, one minute and one
    // second before the end. Just the first six characters are compared below, so the running
    // minutes and seconds don't disturb the check.
    gServerClock->resetServerTime(double(changeTimeToSec("2017-01-05 00:00:00")) - 90061);
    gJumpEntryMgr->goTo("fashion");
    game.pass(1s);
    EXPECT_EQ(game.text("suit_6.timeLeft").substr(0, 6), "1d 01:");
    expectSoundScreen(game);

    auto& touches = engine().touches();
    // A finger held for 0.4 s opens the tip, and lifting it afterwards must not count as a tap
    // that selects the piece.
    const int finger = touches.press(game.box("piece_1108").centre());
    game.pass(0.4s);
    EXPECT_TRUE(gTips->shown()) << "a resting finger asks";
    touches.release(finger);
    gTips->close();
    game.pass(0.2s);
    EXPECT_FALSE(game.has("piece_1108.select"));

    tap("piece_1108");
    // 90100 seconds are more than the 90061 that were left, so the sale ends while the piece is
    // still chosen on the open screen. The purchase itself has to notice it.
    gServerClock->resetServerTime(getServerTime() + 90100);
    tap("btnBuy");
    EXPECT_EQ(game.text("prompt"), "It is not on sale now.");
}

TEST_F(FashionScreens, StonesAndClothLeadFromTheBagToTheirTabs) {
    const auto use = [this](const char* item) {
        // The old view goes first, so that the buttons checked afterwards belong to the one the
        // item has opened.
        gLordMgr->removeView<LordFashion>();
        gItemMgr->useItem(item, 1);
        game.pass(1s);
    };
    use("FS2");
    EXPECT_TRUE(game.has("btnStrengthen"));
    use("FS4");
    ASSERT_TRUE(game.has("btnSave"));
    tap("piece_1203");
    tap("btnAdd");
    visitStage();
    EXPECT_TRUE(game.has("btnSave")) << "cloth is spent there";

    // Without any piece the stones can't lead to their own tab, so they open the collection,
    // recognised by its save button.
    game.onServer([](Data state) { state["lord"].set("dress", Data::map()); });
    game.loginAgain();
    use("FS2");
    EXPECT_TRUE(game.has("btnSave")) << "there is nothing to strengthen";
    game.onServer([](Data state) { state["lord"].set("lv", 10); });
    game.loginAgain();
    use("FS4");
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 16");
}

TEST_F(FashionScreens, WithoutTheFullPackageHeTriesOnNothingButTheFirstWings) {
    // The flag is set before the view opens, because even the worn robe must be missing from the
    // first display.
    gEdition->IS_SMALL_PKG = true;
    gLordMgr->openView(LordFashion{});
    game.pass(1s);
    EXPECT_FALSE(game.has("piece_1003.worn"));
    tap("piece_1202");
    EXPECT_TRUE(game.has("piece_1202.worn"));
    tap("piece_1103");
    EXPECT_TRUE(gLordMgr->getView<BigPackageMain>());
    EXPECT_FALSE(game.has("piece_1103.worn"));
}
