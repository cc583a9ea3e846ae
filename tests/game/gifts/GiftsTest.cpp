// The gifts for logging in and for buying diamonds, played against the local server.

#include "game/gifts/GiftMgr.h"

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/gifts/FloatTipMessages.h"
#include "game/gifts/OfferMessages.h"
#include "game/hero/HeroMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/ChargeMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

// Drives the windows by taps and reads the results from the managers. The waits are game time,
// which moves only when a test passes it.
class Gifts : public testing::Test {
protected:
    void tap(const char* part) {
        game.tap(part);
        game.pass(1s);
    }
    void look(const char* name) { expectSoundScreen(game, name); }
    // Sits through the showing of a hero: two seconds until the card can be tapped away at the
    // corner, three more until the reward window stands. The second window comes only in some
    // cases, so it is closed only if it is there.
    void closeHeroCard(const char* name) {
        game.pass(2s);
        engine().touches().tap({20, 20});
        game.pass(3s);
        look(name);
        if (game.has("btnClose")) tap("btnClose");  // of the soul stones
        tap("btnOk");
    }
    void buy(const char* product, double diamonds) {
        gChargeMgr->buyItem(product, diamonds);
        game.pass(4s);
    }
    // Starts the client anew, so that what is checked afterwards has come with the login and is
    // not left over from the last session.
    void logInAgain(const char* guest = "guest") {
        game.restart();
        game.login(guest);
    }
    // The cast is to a reference, so a part that is no QVButton throws and fails the test instead
    // of counting as disabled.
    bool isEnabled(const char* button) { return dynamic_cast<QVButton&>(game.part(button)).isEnabled(); }
    static double have(const char* item) { return gItemMgr->getItemById(item); }
    static bool hasHero(const char* id) { return gHeroMgr->store.find(id) != nullptr; }

    TestGame game;
};

}  // namespace

TEST_F(Gifts, ANewcomerTakesOneForEachDayOfLogin) {
    game.login();
    // The amounts before the gift; the checks below compare with these and don't depend on what a
    // newcomer owns.
    const double diamonds = gUser->getItem("D"), hams = have("PW2");
    tap("ACTIVITY_GATHER");
    look("newcomer");
    game.tap("btnClaim");
    game.pass(4s);
    EXPECT_FALSE(isEnabled("btnClaim"));
    look("newcomerTaken");
    // Run right after the claim and again after a new login, to show that the server has kept the
    // same result.
    const auto expectGifts = [&] {
        EXPECT_EQ(gUser->getItem("D"), diamonds + 1000);
        EXPECT_EQ(have("PW2"), hams + 2);
        EXPECT_EQ(gRedTips->welfare.newPlayerGift.get(), 0);
    };
    expectGifts();
    // The third day is not reached yet, so its gift can be looked at but not claimed.
    tap("day3");
    EXPECT_FALSE(isEnabled("btnClaim"));
    // Asks for the first day again past the disabled button, so that it is the server that has to
    // refuse.
    gGiftMgr->getNewLoginReward(1);
    game.pass(1s);
    EXPECT_EQ(game.text("prompt"), "This can't be done now.");
    logInAgain();
    expectGifts();

    // 86400 seconds are one day. The login after it counts as the second, and its gift waits with
    // a red tip.
    game.clock.pass(86400);
    logInAgain();
    EXPECT_EQ(gGiftMgr->noviceDays(), 2);
    EXPECT_EQ(gRedTips->welfare.noviceDays.at("2").get(), 1);
    EXPECT_EQ(gRedTips->welfare.newPlayerGift.get(), 1);

    // With noobView emptied, the window has the tab LODIN in place of LOGINNOVICE.
    gUser->getModuleData("actorInfo").set("noobView", {});
    gSceneMgr->getScene().openView(ActivitySets{});
    game.pass(1s);
    EXPECT_TRUE(game.has("tabLODIN"));
    EXPECT_FALSE(game.has("tabLOGINNOVICE"));
}

TEST_F(Gifts, TheFirstPurchaseBringsAHero) {
    game.login();
    tap("GIFT");
    look("firstPayment");
    tap("btnAct");  // into the button, and on to the payment screen
    EXPECT_FALSE(game.has("btnAct"));
    EXPECT_TRUE(game.has("package_1001"));
    tap("btnClose");
    buy("android_reroruduzur_payment_1", 100);
    EXPECT_TRUE(game.has("GIFT.redTip"));

    // Read after the purchase, so that the 1000 diamonds expected below are those of the gift
    // alone.
    const double diamonds = gUser->getItem("D"), hams = have("PW2");
    tap("GIFT");
    look("firstPaymentPaid");
    tap("btnAct");
    closeHeroCard("firstPaymentHero");
    const auto expectGift = [&] {
        EXPECT_TRUE(hasHero("H7"));
        EXPECT_EQ(gUser->getItem("D"), diamonds + 1000);
        EXPECT_EQ(have("PW2"), hams + 10);
        // The entry leaves the screen with the gift, and must stay away after the next login, too.
        EXPECT_FALSE(game.has("GIFT"));
    };
    expectGift();
    // A second request must change nothing; expectGift runs once more after the login to prove it.
    gGiftMgr->requestGetFirstPayReward();
    game.pass(1s);
    EXPECT_EQ(game.text("prompt"), "This can't be done now.");
    logInAgain();
    expectGift();
}

TEST_F(Gifts, AVipLevelSparesTheDaysOfLogin) {
    game.login();
    tap("topLeft.moreRows");
    tap("TOTALLOGIN");
    look("totalLogin");
    // Claiming too early brings a question instead of the gift, and its first button leads to the
    // VIP window.
    tap("btnClaim");
    look("totalLoginTooEarly");
    tap("btn1");
    EXPECT_TRUE(gSceneMgr->getScene().getView<VipEntry>());
    // Closed again so that the window of logins below it is in reach for the next checks.
    gSceneMgr->getScene().removeView<VipEntry>();
    EXPECT_FALSE(game.has("glow"));

    buy("android_reroruduzur_payment_5", 5000);
    EXPECT_TRUE(game.has("glow")) << "the open window follows the VIP level";
    // Counted after the purchase and before the claim, so that the differences are the gift's own.
    const double stones = have("H3S"), scrolls = have("CALL_REEL1");
    look("totalLoginDue");
    tap("btnClaim");
    closeHeroCard("totalLoginHero");
    look("totalLoginNext");
    const auto expectGift = [&] {
        EXPECT_EQ(have("H3S"), stones + 20) << "he has the hero already";
        EXPECT_EQ(have("CALL_REEL1"), scrolls + 5);
        EXPECT_TRUE(gGiftMgr->isTotalLoginTaken(1));
    };
    expectGift();
    // The first gift is asked for twice; the stones must still be 20 more and not 40.
    gGiftMgr->requestGetTotalLoginReward(1);
    game.pass(1s);
    logInAgain();
    expectGift();
    EXPECT_TRUE(game.has("TOTALLOGIN")) << "two are left";
}

TEST_F(Gifts, AWeeksPurchasesAreRewardedByTheirSum) {
    game.login("veteran");
    gSceneMgr->getScene().openView(TotalPayment{});
    game.pass(1s);
    // With nothing bought yet, the button leads to the purchase instead of claiming.
    EXPECT_EQ(game.text("gift1.button"), "Buy diamonds");
    buy("android_reroruduzur_payment_1", 350);
    look("weekPayment");
    const double gold = gUser->getItem("G"), grain = have("MT4");
    game.tap("gift1.button");
    game.pass(4s);
    EXPECT_TRUE(game.has("gift1.received"));
    // y grows upwards, so the larger y of gift2 puts it above the gift already taken.
    EXPECT_GT(game.box("gift2").y, game.box("gift1").y) << "what is taken comes last";
    EXPECT_EQ(gUser->getItem("G"), gold + 20000);
    EXPECT_EQ(have("MT4"), grain + 20);
    logInAgain("veteran");
    // The grain is still 20 more, so the login has not paid the gift a second time.
    EXPECT_EQ(have("MT4"), grain + 20);
    EXPECT_EQ(gGiftMgr->weekGifts().front().state, GiftState::Taken);

    gSceneMgr->getScene().openView(TotalPayment{});
    // Seven days pass while the window is open; the two seconds let it notice the change of week.
    game.clock.pass(7 * 86400);
    game.pass(2s);
    EXPECT_EQ(game.text("total.value"), "0") << "the open window begins the new week";
    tap("btnClose");
    // The same purchase as in the first week. A sum carried over would give 700 instead of 350,
    // and the first gift would still be taken instead of claimable.
    buy("android_reroruduzur_payment_1", 350);
    EXPECT_EQ(gGiftMgr->weekPayment()["total_buy"].whole(), 350) << "those of the new week";
    EXPECT_EQ(gGiftMgr->weekGifts().front().state, GiftState::Claimable);
}

TEST_F(Gifts, NewsSlideInOverTheCityOncePerKind) {
    game.login("veteran");
    const std::string key = FLOAT_MSG_TYPE::LV_GROW_GIFT;
    // Sends the news, waits until the tip has slid in and makes sure that a tip of this kind is
    // up.
    const auto rise = [&] {
        tell(ShowRewardPanel{20, 10});
        game.pass(2s);
        EXPECT_TRUE(ask(OpenFloatMsgTip{key}));
    };
    rise();
    look("growthTip");
    tap("ACTIVITY_GATHER");
    rise();  // in the place of the first
    tap("btnGo");
    game.pass(1s);
    // Following the tip also removes it, so the same kind can rise again below.
    EXPECT_FALSE(ask(OpenFloatMsgTip{key}));
    EXPECT_EQ(game.text("labelTitle"), "Level Gift");
    tap("btnClose");
    tap("ACTIVITY_GATHER");
    rise();  // from a daily task, which stands in the centre, too
    tap("btnGo");
    EXPECT_EQ(game.text("labelTitle"), "Level Gift");
    tap("btnClose");

    rise();
    // Taking a level reward elsewhere must withdraw the tip that is still on the screen.
    gActivityMgr->getGrowupReward(15);
    game.pass(5s);
    EXPECT_FALSE(ask(OpenFloatMsgTip{key})) << "the reward is taken";
    EXPECT_FALSE(game.has("btnGo"));

    tell(ShowFloatMsgTip{.isLabel = true, .text1 = "Interface_Unlock_tips1"});
    game.pass(2s);
    look("labelTip");
}

TEST_F(Gifts, NoNewsDisturbTheFirstTasks) {
    game.login();
    // The same message raises a tip for the veteran above; for a newcomer it must have no effect.
    tell(ShowRewardPanel{20, 10});
    EXPECT_FALSE(ask(OpenFloatMsgTip{FLOAT_MSG_TYPE::LV_GROW_GIFT}));
    EXPECT_FALSE(GiftMgr::isTimeForFloatTips());
}
