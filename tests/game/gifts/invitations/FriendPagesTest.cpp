// The pages of invited friends, against the local server.

#include "core/player/User.h"
#include "engine/TestDisplay.h"
#include "engine/widgets/ListView.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMessages.h"
#include "game/gifts/invitations/InvitationMessages.h"
#include "game/gifts/newserver/newServerActivityMgr.h"
#include "game/shop/payment/ChargeMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

/// A player who has three friends, of levels 14, 13 and 12.
class FriendPages : public testing::Test {
protected:
    // The first login under the default name; later logins without a name come back to this
    // account.
    FriendPages() { game.login(); }

    void tap(const std::string& part) {
        game.tap(part);
        game.pass(3s);  // until the reward has flown away
    }
    // Throws if the part is no QVButton, so a wrong name can't pass as a disabled button.
    bool isEnabled(const std::string& button) {
        return dynamic_cast<QVButton&>(game.part(button)).isEnabled();
    }
    void openPage() {
        gSceneMgr->getScene().openView(NewSvrActMain{});
        game.pass(1s);
        // The tab of the invitations stands far down the list and has to be scrolled into reach
        // before the tap.
        game.drag("entries", {0, 300});
        game.pass(1s);
        tap("tab_Invitation_tips4");
    }

    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(FriendPages, BringDiamondsForNumberLevelsAndPurchasesOnce) {
    openPage();
    EXPECT_EQ(game.text("invited.value"), "+3");
    EXPECT_EQ(game.text("rate.value"), "20% of their diamonds");
    EXPECT_EQ(game.text("week.value"), "1200/40000");
    expectSoundScreen(game);

    // Read before the first claim, so that the sum at the end covers the three rewards together.
    const double diamonds = gUser->getItem("D");
    tap("number1.btnTake");
    // The first reward is used up while the second, also reached, stays open: the steps are
    // claimed one by one.
    EXPECT_FALSE(isEnabled("number1.btnTake"));
    EXPECT_TRUE(isEnabled("number2.btnTake"));
    tap("btnRebate");
    EXPECT_FALSE(isEnabled("btnRebate"));
    // The 1200 diamonds of the rebate now count towards the total.
    EXPECT_EQ(game.text("total.value"), "1200/200000");
    game.drag("scroll", {0, 150}, 1s);
    game.pass(1s);
    tap("reward.btnTake");
    EXPECT_EQ(game.text("reward.taken"), "Received");
    // The second level is neither claimable nor taken, so its page shows no more than the goal.
    tap("level2");
    EXPECT_FALSE(isEnabled("reward.btnTake") || game.has("reward.taken"));
    expectSoundScreen(game);
    // 200 for the number of friends, 1200 of rebate and 500 for a level make 1900.
    EXPECT_EQ(gUser->getItem("D"), diamonds + 200 + 1200 + 500);

    game.restart();
    game.login();
    EXPECT_EQ(gUser->getItem("D"), diamonds + 200 + 1200 + 500);
    // The same page in the reward centre must show the claims made in the event window.
    gSceneMgr->getScene().openView(ActivitySets{.tabIndex = "INVITE"});
    game.pass(2s);
    expectSoundScreen(game);
    EXPECT_FALSE(isEnabled("number1.btnTake") || isEnabled("btnRebate"));
}

TEST_F(FriendPages, AFriendGetsOneMailADayAndWhoBindsTheCodeIsAFriendWhosePurchasesCount) {
    // The code comes with the record, which is there only after the server's answer.
    gNewServerActivityMgr->invitations.getFriendView();
    game.pass(1s);
    // Kept as a string of its own, because the restarts below end the session that holds the
    // record.
    const std::string code = gNewServerActivityMgr->invitations.record()->invite_code;
    for (const char* newcomer : {"first", "second", "one too many"}) {
        game.restart();
        game.login(newcomer);
        // Each newcomer buys first and binds the code afterwards, so the earlier purchase has to
        // count, too.
        gChargeMgr->buyItem("android_reroruduzur_month_1001", 350);
        game.pass(3s);
        gNewServerActivityMgr->invitations.bindFriend(code);
        game.pass(1s);
    }
    EXPECT_EQ(game.text("prompt"), "This code has been used as often as it can be.");
    game.restart();
    game.login();
    gNewServerActivityMgr->invitations.getFriendView();
    game.pass(1s);
    // A fifth of 350 is 70, and two newcomers make 140, so 1340 can be claimed. The third was
    // refused and adds nothing.
    EXPECT_EQ(gNewServerActivityMgr->invitations.record()->can_get, 1200 + 2 * 70)
        << "a fifth of what both have bought";
    gSceneMgr->getScene().openView(CheckFriends{});
    game.pass(1s);
    auto& list = dynamic_cast<ListView&>(game.part("list"));
    // The three friends from the beginning and the two who have bound the code.
    ASSERT_EQ(list.rowCount(), 5);
    EXPECT_EQ(list.row(1).name(), "friend_u1") << "the highest level stands first";
    expectSoundScreen(game);
    tap("friend_u1.btnMail");
    EXPECT_EQ(game.text("friend_u1.sent"), "Sent today");
    // Opened anew, so that the mail is known from the kept state and not from the old row.
    gSceneMgr->getScene().removeView<CheckFriends>();
    gSceneMgr->getScene().openView(CheckFriends{});
    game.pass(1s);
    EXPECT_FALSE(game.has("friend_u1.btnMail"));
    EXPECT_TRUE(game.has("friend_u2.btnMail"));
}
