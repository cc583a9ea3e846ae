/*
 * Receives items twice in quick succession and checks that both gains are booked at once, while
 * their views are shown one after the other.
 */
#include "game/items/ReceivedItems.h"

#include "game/items/TestBag.h"
#include "ui/rewards/RewardMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

TEST(ReceivedItems, OfQuickPurchasesAreAllShown) {
    TestBag game;
    const double before = gItemMgr->getItemById("PW2");
    receiveItems(Data::map({{"PW2", 1}}));
    receiveItems(Data::map({{"PW2", 2}}));
    EXPECT_EQ(gItemMgr->getItemById("PW2"), before + 3);

    const auto shown = [] { return Weak<BaseView>(gSceneMgr->getScene().getView<GainReward>()); };
    // A weak reference tells the first view's end apart from the second one's arrival.
    const Weak<BaseView> first = shown();
    ASSERT_TRUE(first);
    game.pass(1.8s);
    EXPECT_FALSE(first);
    EXPECT_TRUE(shown());
    game.pass(1.8s);
    EXPECT_FALSE(shown());
}
