/*
 * Opens the view that lists where an item can be had and taps its rows to see which views open and
 * which close. The fixture prepares a campaign in which the first three stages are done, so that
 * there is an open stage and a locked one to tap. The last test reads a list of ways directly,
 * without any view.
 */
#include "game/items/views/ItemAccessView.h"

#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/campaign/CampaignMessages.h"
#include "game/campaign/DungeonMgr.h"
#include "game/items/views/ItemWayList.h"
#include "game/lord/LordGame.h"
#include "game/shop/ShopMessages.h"
#include "ui/dialogs/QVCommonVertifyFrame.h"
#include "ui/lists/QVScrollList.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

class ItemAccessViewTest : public testing::Test {
protected:
    ItemAccessViewTest() {
        game.onServer([](Data state) {
            state["more"]["campaign"]["dungeon"].set("no_",
                                                     Data::map({{"BR1_1", 3}, {"BR1_2", 3}, {"BR1_3", 3}}));
        });
        // The campaign was changed on the server, and the game learns of it by logging in again.
        game.loginAgain();
    }

    void open(const ItemAccess& access) {
        view = scene().openView(access);
        game.pass(1s);
    }
    static BaseScene& scene() { return gSceneMgr->getScene(); }
    // Rows are counted from 0 in the order of the list. The point lies inside the row and is
    // converted to the screen, so the row has to be visible.
    void tapRow(int row) {
        const auto& rows = static_cast<QVScrollList&>(game.part("ways")).getAllBindItems();
        engine().touches().tap(rows.at(std::size_t(row)).node->toScreen({200, 40}));
        game.pass(0.5s);
    }

    LordGame game;
    // Becomes empty when the view is closed, which is how the tests notice it.
    Weak<BaseView> view;
};

TEST_F(ItemAccessViewTest, FollowsTheCountInTheBag) {
    for (const int count : {0, 2, 0}) {
        game.give("H1S", count);
        // Opened in the first round only; the counts 2 and 0 after it must reach the view that is
        // already open.
        if (!view) open({.item = "H1S", .isSoul = true});
        EXPECT_EQ(game.text("count"), text::of("You have ", count));
    }
}

TEST_F(ItemAccessViewTest, StagesOpenOverItAndLockedOnesDoNot) {
    open({.item = "H1S", .isSoul = true});  // purchase, BR1_4, BRE1_1, hero shop
    // The locked stage is tapped first, as a detail view opened by the other row would spoil this
    // check.
    tapRow(2);
    EXPECT_FALSE(scene().getViewEx<StageDetail>());
    tapRow(1);
    EXPECT_TRUE(scene().getViewEx<StageDetail>());
    EXPECT_EQ(gDungeonMgr->getCurLeadStageId(), "BR1_4");
    EXPECT_TRUE(view);
    EXPECT_EQ(formatStringWay(*StageId::read("BRE1_1")).text, "Chapter 1【Elite】\nWolves at the Gate");
}

TEST_F(ItemAccessViewTest, RoutesCloseWhatIsInTheirWay) {
    struct {
        int row;
        bool fromShop;
        bool staysOpen;
    } const cases[] = {{0, true, true}, {3, false, true}, {3, true, false}};
    for (const auto& [row, fromShop, staysOpen] : cases) {
        const Weak<BaseView> other = scene().openView(TypedConfirmation{});
        open({.item = "H1S", .isSoul = true, .isClose = fromShop});
        tapRow(row);
        EXPECT_FALSE(view);
        EXPECT_EQ(bool(other), staysOpen) << row << fromShop;
        EXPECT_EQ(bool(scene().getView<Store>()), row == 3);
        // Clears the shop and the surviving view, so that the next case starts from an empty
        // scene.
        scene().closeAllOpenView();
    }
}

TEST(ItemWays, ThatLeadNowhereAreLeftOut) {
    Reading reading("item, row X, get_way");
    std::vector<ItemWay> ways;
    // Three of the six entries are dropped without failing the read, and the order of the others
    // is kept, so the last way is still the last entry.
    EXPECT_TRUE(readValue(ways, Data::list({7, "BRE1_1", "BR1", "x", 0, "BRH2_10"}), reading));
    ASSERT_EQ(ways.size(), 3u);
    EXPECT_EQ(ways[2].stage->text(), "BRH2_10");
    EXPECT_TRUE(reading.isClean()) << "the row is as good without them";
}

}  // namespace
