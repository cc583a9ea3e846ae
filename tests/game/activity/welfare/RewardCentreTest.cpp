// The reward centre, played by taps against the local server.

#include "core/messages/Questions.h"
#include "core/player/FunctionUnlock.h"
#include "core/player/User.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/activity/ActivityMgr.h"
#include "game/activity/welfare/PaymentRankRecords.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "game/shop/payment/ChargeMgr.h"
#include "game/task/daily/DailyTaskMgr.h"
#include "game/task/daily/DailyTaskTables.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

using namespace std::string_literals;

namespace {

// Plays the centre with the real login of an account, so a test's balances are read before its
// first tap and compared as differences.
class RewardCentre : public testing::Test {
protected:
    void tap(const std::string& part) {
        game.tap(part);
        game.pass(1s);
    }
    /// Pages the strip until the tab is in sight.
    void tapTab(const std::string& key) {
        while (game.box("tab" + key).right() > game.box("btnRight").x) tap("btnRight");
        tap("tab" + key + ".button");
    }
    /// Takes a reward and waits until it has flown to its place.
    void take(const std::string& part) {
        game.tap(part);
        game.pass(5s);
    }
    void look(const char* name) { expectSoundScreen(game, name); }
    bool isEnabled(const char* button) {
        return dynamic_cast<const QVButton&>(game.part(button)).isEnabled();
    }
    // Looks the task up by its type, so the test doesn't depend on its id. Gives an empty text
    // when no such task exists.
    static std::string onlineTask() {
        for (const auto& [id, task] : task_daily)
            if (DailyType(task.type) == DailyType::OnlineReward) return id;
        return "";
    }
    static double have(const char* item) { return gItemMgr->getItemById(item); }

    TestGame game;
    // Declared after the game and so destroyed before it: questions tied to this scope end while
    // the game still stands.
    Scope scope;
    WelfareTips& tips() { return gRedTips->welfare; }
};

}  // namespace

TEST_F(RewardCentre, ItOpensWhereSomethingWaitsAndEachRewardComesOnce) {
    game.login();
    // Read before anything is taken, as the sums below cover the gifts for the level, the login
    // and the time online together.
    const double diamonds = gUser->getItem("D"), stamina = have("PW2"), tickets = have("BS1"),
                 ore = have("MT2");
    tap("ACTIVITY_GATHER");
    EXPECT_EQ(game.text("labelTitle"), "New Player");
    tap("tabLEVEL_GIFT.button");
    look("growth");
    take("level10.button");
    EXPECT_EQ(tips().levelGift.get(), 0);

    tap("tabLODIN.name");
    take("day1.claim.button");
    EXPECT_EQ(tips().rewardLogin.get(), 0);
    look("login");
    EXPECT_EQ(tips().rewardOnline.get(), 0);
    // The online reward falls due while the player waits on the page, and its tip has to light
    // without a new request.
    game.pass(90s);
    EXPECT_EQ(tips().rewardOnline.get(), 1) << "it is due";
    take("online1.claim.button");
    EXPECT_EQ(tips().rewardLogins.get(), 0);
    look("online");

    tap("tabTASK_DAILY.button");
    look("daily");
    tapTab("VIPGIFT");
    look("vip");
    EXPECT_FALSE(game.has("tabPAYMENT_RANKING")) << "for super-VIPs";

    // Used twice: first for what the client has booked by itself, then after a restart for what
    // the server has kept.
    const auto expectRewards = [&] {
        EXPECT_EQ(gUser->getItem("D"), diamonds + 100);
        EXPECT_EQ(have("PW2"), stamina + 2);
        EXPECT_EQ(have("BS1"), tickets + 20);
        EXPECT_EQ(have("MT2"), ore + 200);
    };
    expectRewards();
    // Claiming the online reward counts for the daily task of that type as well.
    EXPECT_EQ(gDailyTaskMgr->progressOf(onlineTask()).count, 1);
    game.restart();
    game.login();
    expectRewards();
    // After a new login a taken reward is reported as Waiting, so this state must not be read as
    // one still to come.
    EXPECT_EQ(gActivityMgr->getGroupRewardState(10), WelfareState::Waiting) << "taken, as the server says it";
}

TEST_F(RewardCentre, AMonthCardIsBoughtOnceAndPaysEachDay) {
    game.login();
    const double diamonds = gUser->getItem("D");
    tap("PAYMENT");
    // The package lies far down the list, and only a part in sight can be tapped.
    for (int i = 0; i < 4; ++i) game.drag("list", {0, 420}, 1s);
    take("package_1001.btnBuy");
    // The purchase brings the 350 diamonds paid for and a bonus of 50.
    EXPECT_EQ(gUser->getItem("D"), diamonds + 350 + 50);
    tap("btnClose");

    gSceneMgr->getScene().openView(ChargeMain{});
    game.pass(1s);
    // While the card runs, its offer is disabled, and a purchase that goes round the button must
    // not add diamonds either.
    EXPECT_FALSE(isEnabled("offers.btnBuy"));
    gChargeMgr->buyItem("android_reroruduzur_month_1001", 350);  // refused, too
    game.pass(3s);
    EXPECT_EQ(gUser->getItem("D"), diamonds + 350 + 50);
    gSceneMgr->getScene().removeView<ChargeMain>();
    EXPECT_EQ(tips().ordinary.get(), 1);
    gSceneMgr->getScene().openView(ActivitySets{"LODIN"});
    game.pass(2s);
    // Nine characters leave out the seconds, which depend on how long the steps before have taken.
    EXPECT_EQ(game.text("monthCard.timeLeft").substr(0, 9), "29d 23:59");
    const double stamina = have("PW2");
    EXPECT_EQ(game.text("monthCard.button"), "Claim");
    gActivityMgr->getMonthCardReward(MonthCardKind::Ordinary);
    game.pass(5s);
    EXPECT_EQ(game.text("monthCard.button"), "Received");
    EXPECT_EQ(have("PW2"), stamina + 1);
    EXPECT_EQ(tips().ordinary.get(), 0);
    // Jumps to the moment when the daily reward renews. The open page has to offer it again by
    // itself.
    game.clock.pass(gActivityMgr->getDailyRewardLeft());
    game.pass(2s);
    EXPECT_EQ(game.text("monthCard.button"), "Claim") << "the next day, with the page still open";
    EXPECT_EQ(tips().ordinary.get(), 1);

    // With the jump before, 27 to 28 of the card's 30 days have passed. It can already be renewed
    // but still pays, so both must hold at once.
    game.clock.pass(27 * 86400);
    game.restart();
    game.login();
    EXPECT_TRUE(gActivityMgr->canBuyMonthCard(MonthCardKind::Ordinary));
    EXPECT_EQ(tips().ordinary.get(), 1) << "also in the days in which it can be renewed";
}

TEST_F(RewardCentre, AMonthCardPaidForLateShowsInTheOpenPage) {
    game.login();
    gSceneMgr->getScene().openView(ActivitySets{"LODIN"});
    game.pass(2s);
    EXPECT_EQ(game.text("monthCard.button"), "Buy");
    // Buys behind the open page, which must turn from "Buy" to "Claim" without being opened again.
    gChargeMgr->buyItem("android_reroruduzur_month_1001", 350);
    game.pass(3s);
    EXPECT_EQ(game.text("monthCard.button"), "Claim");
}

TEST_F(RewardCentre, ExperienceBringsTheNextLevelsRewardAndTheWaysToStrength) {
    game.login();
    // At his first level the lord doesn't see the button yet; the experience below takes him to 15
    // or higher.
    EXPECT_FALSE(game.has("STRENGTHEN"));
    tap("LORD");
    gItemMgr->useItem_("EXPL3", 1);
    game.pass(1s);
    gItemMgr->useItem_("EXPL2", 9);
    game.pass(3s);
    EXPECT_GE(gLordMgr->getLordLv(), 15);
    tap("btnClose");
    // Two pop-ups follow one another and lie over the main screen, so each is tapped away before
    // the buttons are used.
    for (int i = 0; i < 2; ++i) {  // the new level, and what it opens
        engine().touches().tap({20, 20});
        game.pass(5s);
    }
    look("risen");
    EXPECT_TRUE(game.has("STRENGTHEN"));

    const double diamonds = gUser->getItem("D");
    tap("ACTIVITY_GATHER");
    tap("tabLEVEL_GIFT.button");
    take("level15.button");
    EXPECT_EQ(gUser->getItem("D"), diamonds + 115);
}

TEST_F(RewardCentre, DailyTasksAndVipGiftsAreTakenInTheCentre) {
    game.login();
    // Makes the player a VIP, without which the gifts could not be taken.
    gItemMgr->useItem_("VIPA1", 1);
    game.pass(1s);
    tap("ACTIVITY_GATHER");
    tapTab("VIPGIFT");
    look("vipRunning");
    const double hams = have("PW2");
    take("level1.button");
    EXPECT_EQ(have("PW2"), hams + 5);
    take("level2.button");
    // Both gifts are taken, so nothing is left to point at.
    EXPECT_EQ(tips().vipGift.get(), 0);

    tap("tabTASK_DAILY.button");
    take("DQ_5.btnClaim");
    take("box1.btnOpen");
    EXPECT_EQ(tips().taskDaily.get(), 0);
    look("dailyTaken");
    tap("DQ_20.btnGo");
    EXPECT_EQ(game.text("labelTitle"), "Login Gift");
    // No month card has been bought, so the button doesn't claim but leads on to where one is
    // sold.
    tap("monthCard.button");
    EXPECT_NE(game.text("labelTitle"), "Login Gift") << "it leads to the page of the cards";
}

TEST_F(RewardCentre, ALockedTabTellsItsLevel) {
    game.login();
    gLordMgr->setLordLv(5);
    tap("ACTIVITY_GATHER");
    // Taps the ground of the tab and waits only briefly, so that the prompt is still there to be
    // read. The page must stay the one that was open.
    game.tap("tabTASK_DAILY.ground");
    game.pass(0.2s);
    look("locked");
    // The strip stands at its start, so there is nothing to page back to.
    EXPECT_FALSE(isEnabled("btnLeft"));
    EXPECT_EQ(game.text("prompt"), "Opens at lord level 6");
    EXPECT_EQ(game.text("labelTitle"), "New Player");
}

TEST_F(RewardCentre, ARisingLordIsOfferedTheFirstRewardOnHisWay) {
    game.login();
    // The server's coefficient halves the rewards and drops the fraction: 115 / 2 = 57.5 becomes
    // 57.
    gUser->getModuleData("actorInfo").set("reward_coefficient", 1);
    gActivityMgr->refreshMonthCard();
    game.pass(0.5s);
    EXPECT_EQ(gActivityMgr->getViewData()->lgu_award->list.at(15).reward.front(), std::pair("D"s, 57.0))
        << "half of 115 on this server";
    // Levels 15 and 20 both lie between the 10 and the 22 of the message, but only the nearer one
    // becomes claimable.
    tell(ShowRewardPanel{22, 10});
    EXPECT_EQ(gActivityMgr->getGroupRewardState(15), WelfareState::Claimable);
    EXPECT_EQ(gActivityMgr->getGroupRewardState(20), WelfareState::NotDue);
    EXPECT_EQ(tips().levelGift.get(), 2) << "with that of level 10";
}

TEST_F(RewardCentre, TheNextDayBringsTheNextLoginRewardAndAFreshOnlineList) {
    game.login("veteran");
    gSceneMgr->getScene().openView(ActivitySets{"LODIN"});
    game.pass(2s);
    look("veteranLogin");
    take("day4.claim.button");
    game.pass(90s);
    take("online1.claim.button");
    // The day changes while the login page is open. Day 5 must become claimable there, and the
    // online list starts again with id 0 although its first reward has just been taken.
    game.clock.pass(gActivityMgr->getDailyRewardLeft());
    game.pass(2s);
    EXPECT_EQ(gActivityMgr->getViewData()->seven_day->list.at(5).get, WelfareState::Claimable);
    EXPECT_EQ(gActivityMgr->getViewData()->online_reward->id, 0);
    take("day5.claim.button");
    // Leaves the login page and returns to it, after which the record has to stand at 5.
    tap("tabLEVEL_GIFT.button");
    tap("tabLODIN.button");
    EXPECT_EQ(gActivityMgr->getViewData()->seven_day->id, 5);
}

TEST_F(RewardCentre, SuperVipsAreRankedByTheDiamondsThatTheyBuy) {
    game.login("patron");
    gSceneMgr->getScene().openView(ActivitySets{"PAYMENT_RANKING"});
    game.pass(2s);
    EXPECT_EQ(game.text("myRank"), "7");
    look("ranking");
    tap("last");
    look("lastRanking");
    // The list of the last ranking must not cover the button that opens it.
    EXPECT_LE(game.box("lastRanking").right(), game.box("last").x);
    // A tap outside closes that list, which would otherwise lie over the page when btnBuy is
    // tapped.
    engine().touches().tap({5, 5});
    game.pass(0.1s);
    tap("btnBuy");
    EXPECT_FALSE(game.has("myRank"));

    gChargeMgr->buyItem("android_reroruduzur_month_1002", 1200);
    game.pass(3s);
    const double week = 7 * 86400, power = have("PW2");
    // The answer arrives during the pass that follows. That pass has to come before the clock
    // moves, or the question would be answered in the next week.
    gActivityMgr->paymentRanks.requestPaymentRankView({scope, [](const PaymentRanking& now) {
                                                           EXPECT_EQ(now.my_num, 13200);
                                                           // The 1200 just bought are added to the 12000 that
                                                           // the patron had before.
                                                           EXPECT_EQ(now.last_my_rank, 0);
                                                       }});
    game.pass(1s);
    game.clock.pass(week);
    gActivityMgr->paymentRanks.requestPaymentRankView({scope, [](const PaymentRanking& next) {
                                                           // A new week starts from nothing and keeps the rank
                                                           // of the old one as the last.
                                                           EXPECT_EQ(next.my_num, 0);
                                                           EXPECT_EQ(next.last_my_rank, 7);
                                                       }});
    game.pass(1s);
    // The reward isn't booked straight into the bag; the player has to fetch it from his mail.
    EXPECT_EQ(have("PW2"), power) << "the reward lies among the mails";
    EXPECT_GT(gRedTips->mail.systemNums.get(), 0);
}

TEST_F(RewardCentre, EveryPageShowsItselfToANewPlayer) {
    game.login();
    tap("ACTIVITY_GATHER");
    // The keys come from the same source as the tabs, so a new page is covered without a change
    // here.
    for (const std::string& key : functions::getActivtySetsIcon()) {
        SCOPED_TRACE(key);
        if (key == "PAYMENT_RANKING") continue;  // for super-VIPs
        tapTab(key);
        // A page has to set a title of its own and put something into its frame.
        EXPECT_NE(game.text("labelTitle"), "Rewards");
        EXPECT_FALSE(game.part("page").children().empty());
        look(key.c_str());
    }
}

TEST_F(RewardCentre, PagesThatAreLeftAtOnceLeaveNothingBehind) {
    game.login();
    game.tap("ACTIVITY_GATHER");
    game.pass(0.6s);
    // No time passes between these taps, so pages are left before they have finished opening. Only
    // the last one may remain, with no remnant of the others beside it.
    for (const char* tab : {"LODIN", "LEVEL_GIFT", "LOGINNOVICE", "TASK_DAILY", "LODIN", "LEVEL_GIFT"})
        game.tap(text::of("tab", tab, ".button"));
    game.pass(1s);
    EXPECT_EQ(game.part("page").children().size(), 1u);
    EXPECT_EQ(game.text("labelTitle"), "Level Gift");
    game.tap("btnClose");
    // The jump comes while the centre is still closing, and must open it anew on the login page.
    gJumpEntryMgr->goTo("loginReward");  // as a daily task does
    game.pass(1s);
    EXPECT_EQ(game.text("labelTitle"), "Login Gift");
    // A page is chosen and the centre closed at once: what the page still had to do must not bring
    // it back.
    game.tap("tabLODIN.button");
    game.tap("btnClose");
    game.pass(2s);
    EXPECT_FALSE(game.has("page"));
}
