/*
 * Picks equipment and materials in the resolve view, by single taps or by the quality boxes, and
 * checks the promised reward against what is booked. The bag is shared by the view and the
 * server's answer, which is why two tests end by comparing both sides with expectInStep.
 */
#include "game/items/resolve/views/ResolveActionView.h"

#include "core/language/LangManager.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/items/ItemsMessages.h"
#include "game/items/TestBag.h"
#include "ui/widgets/QVButton.h"

namespace {

class ResolveTest : public testing::Test {
protected:
    // The cast relies on ResolveAction opening this very view; the pause lets it finish appearing.
    ResolveActionView& open() {
        BaseView* view = gItemMgr->openView(ResolveAction{});
        game.pass(0.7s);
        return static_cast<ResolveActionView&>(*view);
    }
    bool isEnabled(const char* button) { return static_cast<QVButton&>(game.part(button)).isEnabled(); }

    // Declared before the game, so that it is built first and destroyed last.
    TestDisplay display{1334, 750};
    TestBag game;
};

}  // namespace

TEST_F(ResolveTest, PicksByTapAndByQuality) {
    gItemMgr->openView(Bag{});
    game.tap("tab5");
    game.press("btnSell");
    EXPECT_FALSE(gItemMgr->getView<Bag>());
    EXPECT_FALSE(isEnabled("resolveBtn"));

    game.tap("MR2_15");
    EXPECT_FALSE(isEnabled("picked_MR2_15.btnPlus"));
    // A tap has picked both pieces held. Two steps down reach 0, where btnMinus goes off, and one
    // step up makes 1, worth 400.
    game.tap("picked_MR2_15.btnMinus");
    game.tap("picked_MR2_15.btnMinus");
    EXPECT_FALSE(isEnabled("picked_MR2_15.btnMinus"));
    game.tap("picked_MR2_15.btnPlus");
    EXPECT_EQ(game.text("rewardLabel"), "400");

    game.tap("box2");
    game.tap("MR3_16");
    EXPECT_EQ(game.text("rewardLabel"), "1.6k") << "the box picks whole counts anew";
    EXPECT_LT(game.box("picked_MR2_15").y, game.box("picked_MR3_16").y);
    expectSoundScreen(game);
    game.tap("box2");
    EXPECT_FALSE(game.has("MR2_15.mark"));
    game.tap("picked_MR3_16.btnRemove");
    EXPECT_FALSE(isEnabled("resolveBtn"));

    // The tile follows the bag while the view is open.
    game.give("MR3_16", 0);
    EXPECT_FALSE(game.has("MR3_16"));
}

TEST_F(ResolveTest, ASaleIsBookedAlsoWhenItsScreenHasGone) {
    const double gold = gUser->getItem("G");
    open();
    game.tap("MR2_15");
    game.tap("picked_MR2_15.btnMinus");
    game.press("resolveBtn");
    // The answer comes a second late, which leaves time to remove the view before the sale is
    // booked. The wait of 1.2 seconds below then covers the delay.
    game.server.upset("ItemAction.resolveEquip", {.late = 1});
    game.tap("btn1");
    EXPECT_FALSE(game.has("MR2_15")) << "although one stays in the bag";
    gItemMgr->removeView<ResolveAction>();
    game.pass(1.2s);
    EXPECT_EQ(game.text("prompt"), _T("equipment_split_tip4").text);
    EXPECT_EQ(gItemMgr->getItemById("MR2_15"), 1);
    EXPECT_EQ(gUser->getItem("G"), gold + 400);
    game.expectInStep();
}

TEST_F(ResolveTest, TheSecondPageBreaksMaterialsIntoDust) {
    game.give("EQIT1", 3);
    open().createTabView(ResolveActionView::lordEquip);
    EXPECT_FALSE(game.has("MR2_15"));
    game.tap("EQIT1");
    // Copied before the resolve, because the label changes with the selection. Three pieces at 2
    // dust each promise 6.
    const std::string promised = game.text("rewardLabel");
    game.press("resolveBtn");
    game.press("btn1");
    EXPECT_EQ(promised, "6");
    EXPECT_EQ(gItemMgr->getItemById("DSC"), 6);
    game.expectInStep();
}
