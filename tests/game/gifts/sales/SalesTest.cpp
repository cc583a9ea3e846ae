// The flash sale and the random chests, bought in the test store of a desktop.

#include "core/messages/GlobalEvent.h"
#include "core/player/User.h"
#include "engine/TestDisplay.h"
#include "game/Finger.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/gifts/sales/RandomBoxMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/platform/TestStore.h"
#include "game/shop/ShopMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::StartsWith;

namespace {

// Each test begins logged in, on a display that draws no pixels. The display is declared before
// the game, so it exists while the game is built and outlives it.
class Sales : public testing::Test {
protected:
    Sales() { game.login(); }

    // The second of game time after the tap gives a view time to open or close before the next
    // check.
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    // Takes the buy button as the sign of an open offer, so it answers for the flash sale and the
    // chests alike.
    bool isOpen() { return game.has("offer.btnBuy"); }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

std::vector<std::string> chestsOnOffer() {
    std::vector<std::string> keys;
    for (const SalePackage& package : gRandomBoxMgr->getItemData()) keys.push_back(package.key);
    return keys;
}

}  // namespace

TEST_F(Sales, TheFlashSaleIsSoldOnceAndItsButtonStaysAway) {
    tap("FLASH_SALE");
    EXPECT_EQ(game.text("worth"), "780 diamonds and more, worth 9240 in all");
    EXPECT_EQ(game.text("oldPrice"), "$50");
    // Hours and minutes only, because the seconds depend on how long the login and the tap have
    // taken.
    EXPECT_THAT(game.text("timeLeft"), StartsWith("03:59:"));
    expectSoundScreen(game);

    gEvent->dispatchTaskEvent(PAYMENT_SUCCESS{"android_reroruduzur_payment_1"});
    game.pass(1s);
    ASSERT_TRUE(isOpen()) << "the player has bought something else";

    // Read just before the purchase, so that the check below measures what the sale alone adds:
    // the 780 diamonds its text promises.
    const double diamonds = gUser->getItem("D");
    tap("offer.btnBuy");
    game.pass(2s);
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(game.has("FLASH_SALE"));
    EXPECT_EQ(gUser->getItem("D"), diamonds + 780);
    EXPECT_EQ(gItemMgr->getItemById("SPD6"), 6);
    // The button must be missing after a new login too, so the purchase has to be kept beyond the
    // running client.
    game.restart();
    game.login();
    EXPECT_FALSE(game.has("FLASH_SALE"));
    EXPECT_TRUE(game.has("RANDOM_CHEST"));
}

TEST_F(Sales, ChestsAreSoldOneByOneUntilTheirButtonGoes) {
    tap("RANDOM_CHEST");
    ASSERT_THAT(chestsOnOffer(), ElementsAre("611", "612", "613"));
    // Three taps reach the first of three chests from wherever the view opens, and those left over
    // must change nothing.
    for (int i = 0; i < 3; ++i) game.tap("btnPrevious");
    EXPECT_EQ(game.text("position"), "1/3");
    // From 1/3 two taps reach 3/3; the third must stay there and not come round to 1/3.
    for (int i = 0; i < 3; ++i) game.tap("btnNext2");
    EXPECT_EQ(game.text("position"), "3/3");
    EXPECT_EQ(game.text("offer.btnBuy"), "$9.99");
    expectSoundScreen(game);

    // Both taps go to the same spot and must buy a single chest: 613, shown at 3/3, goes, while
    // 611 and 612 stay.
    const Vec2 button = game.box("offer.btnBuy").centre();
    for (int taps = 0; taps < 2; ++taps) fingerTap(game, button, 0.6s);  // the next chest has just come
    game.pass(2s);
    EXPECT_EQ(gItemMgr->getItemById("GEM_BOX1"), 5);
    EXPECT_THAT(chestsOnOffer(), ElementsAre("611", "612"));
    // The total shrinks with each purchase, so the position must end in /2 and then in /1.
    for (int left = 2; left > 0; --left) {
        ASSERT_TRUE(isOpen()) << left;
        EXPECT_THAT(game.text("position"), testing::EndsWith(text::of("/", left)));
        tap("offer.btnBuy");
        game.pass(2s);
    }
    EXPECT_FALSE(isOpen() || game.has("RANDOM_CHEST"));
    game.restart();
    game.login();
    EXPECT_FALSE(game.has("RANDOM_CHEST"));
}

TEST_F(Sales, ANewDayOffersTheChestsBehindItsVipPopUp) {
    // The clock moves on by one day before each restart, so that each login of this account falls
    // on a day of its own.
    game.clock.pass(86400);
    game.restart();
    game.login("patron");
    game.clock.pass(86400);
    game.restart();
    game.login("patron");
    game.pass(1s);
    ASSERT_TRUE(gSceneMgr->getScene().getView<VipLoginReward>());
    gSceneMgr->getScene().removeView<VipLoginReward>();
    game.pass(1s);
    EXPECT_TRUE(isOpen());
    EXPECT_TRUE(gSceneMgr->getScene().getView<RandomBox>());
}

TEST_F(Sales, ARefusalOrAnOfferThatIsOverLeavesNothingToBuy) {
    game.server.upset("IndexAction.run", {.refusal = "word_notAllowed"});
    // The refusal is set before the view opens, and the view must be gone within the second.
    gSceneMgr->getScene().openView(LimitSale{});
    game.pass(1s);
    EXPECT_FALSE(gSceneMgr->getScene().getView<LimitSale>());
    tap("RANDOM_CHEST");
    game.clock.pass(4 * 86400);
    game.pass(2s);
    EXPECT_FALSE(isOpen()) << "its time has run out";
    EXPECT_FALSE(game.has("RANDOM_CHEST"));
    // This button still takes a tap after the time has run out. The tap brings the message, and
    // only then must the button be gone.
    tap("FLASH_SALE");
    EXPECT_EQ(game.text("prompt"), "This offer is over.");
    EXPECT_FALSE(gSceneMgr->getScene().getView<LimitSale>() || game.has("FLASH_SALE"));
}

TEST(SaleOnAPhone, WhoCancelsInTheStoreKeepsTheOffer) {
    TestStore game("ZintGooglePlay");
    game.login();
    gSceneMgr->getScene().openView(LimitSale{});
    game.pass(1s);
    game.tap("offer.btnBuy");
    game.tap("btnClose");
    game.pass(1s);
    // Without a product id the event can't be matched to this offer, yet it must not take the
    // offer away after a cancelled purchase.
    gEvent->dispatchTaskEvent(PAYMENT_SUCCESS{});  // something else, from a store that names no product
    game.pass(1s);
    EXPECT_TRUE(game.has("FLASH_SALE"));
}

TEST(SaleOnAPhone, ADoubleTapBuysOnce) {
    TestStore game("ZintGooglePlay");
    game.login();
    gSceneMgr->getScene().openView(LimitSale{});
    game.pass(1s);
    // The place is noted once, so the second tap is made there whatever the first has done to the
    // button.
    const Vec2 button = game.box("offer.btnBuy").centre();
    for (int taps = 0; taps < 2; ++taps) fingerTap(game, button, 0.1s);
    EXPECT_EQ(game.calls("launchPurchaseFlow").size(), 1u);
}
