// The chain of goals on the older main screen, against the local server.

#include "game/gifts/targets/TargetGiftMgr.h"

#include "core/messages/GlobalEvent.h"
#include "game/SoundScreen.h"
#include "game/TestGame.h"
#include "game/activity/ActivityMgr.h"
#include "game/hero/HeroMgr.h"
#include "game/hud/views/older/CommunicateUIMgr.h"
#include "game/hud/views/older/CommunicateUIView.h"
#include "game/lord/LordMessages.h"
#include "game/lord/UserLordMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

// The helpers that reach into the server take the first account of its world, so a test should log
// in to one account only.
class TargetGifts : public testing::Test {
protected:
    /// The chain begins with the next news of the growth rewards.
    void begin(const char* account, int level) {
        game.login(account);
        // Else the reward centre would open over the screen.
        gCommunicateUIMgr->setIsNotFirstInit(true);
        CommunicateUIView::getInstance();
        gLordMgr->setLordLv(level);
        // No goal may show yet; the call that follows brings the news which starts the chain.
        EXPECT_FALSE(game.has("targetGift"));
        gActivityMgr->viewActivity();
        game.pass(1s);
    }
    // The name follows the current goal, such as target6 for goal 6, so each goal is compared with
    // a picture of its own.
    void look() { expectSoundScreen(game, text::of("target", gTargetGiftMgr->currentId())); }
    // Returns a clone, so the result doesn't change when the server's world moves on.
    Data server() {
        Data state;
        game.server.with(
            [&](localserver::World& world) { state = world.accounts.begin()->second.state.clone(); });
        return state;
    }
    // Sets the level in the server's world and in the client's manager, then sends the event.
    // Changed on one side only, the two would disagree on which goals are reached.
    void reachLevel(int level) {
        game.server.with([&](localserver::World& world) {
            world.accounts.begin()->second.state["lord"].set("lv", level);
        });
        gLordMgr->setLordLv(level);
        gEvent->dispatchTaskEvent(LORD_LVUP{});
        game.pass(1s);
    }
    void claim() {
        game.tap("targetGift.button");
        game.pass(5s);
    }
    bool isEnabled() { return dynamic_cast<QVButton&>(game.part("targetGift.button")).isEnabled(); }

    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(TargetGifts, TheChainRunsFromTheGoalLeftLastToItsEnd) {
    begin("veteran", 12);
    EXPECT_EQ(gTargetGiftMgr->currentId(), 5) << "the level's gift isn't taken yet";
    look();
    gActivityMgr->getGrowupReward(10);
    game.pass(5s);
    EXPECT_EQ(gTargetGiftMgr->currentId(), 6);
    // The server keeps the goal left last: 5 while goal 6 is on show, and 9 once the chain is
    // over.
    EXPECT_EQ(server()["target_id"].whole(), 5);
    // The lord is at level 12 and this goal asks for 15, so the button stays off.
    EXPECT_EQ(game.text("targetGift.level"), "Lv.15");
    EXPECT_FALSE(isEnabled());

    const double diamonds = gUser->getItem("D");
    // Level 23 is enough for goals 6 to 9, so each can be claimed as soon as it shows.
    reachLevel(23);
    for (int goal = 6; goal <= 9; ++goal) {
        EXPECT_EQ(gTargetGiftMgr->currentId(), goal);
        look();
        claim();
    }
    EXPECT_FALSE(game.has("targetGift"));
    EXPECT_TRUE(gTargetGiftMgr->bolTargetFinish());
    EXPECT_EQ(server()["target_id"].whole(), 9);
    // A lower bound, so diamonds gained elsewhere don't upset the check.
    EXPECT_GE(gUser->getItem("D"), diamonds + 300);
}

TEST_F(TargetGifts, ANewLordIsShownTheFirstHeroWhomHeLacks) {
    begin("guest", 6);
    EXPECT_EQ(gTargetGiftMgr->currentId(), 1);
    look();
    EXPECT_FALSE(isEnabled());
    // Once both heroes are reported, goals 1 and 2 are left behind without a claim and goal 3
    // comes up.
    for (const char* hero : {"H21", "H16"}) gHeroMgr->refershData(hero);
    EXPECT_EQ(gTargetGiftMgr->currentId(), 3);
    EXPECT_EQ(game.text("targetGift.level"), "Lv.5");
    game.pass(1s);
    look();
    EXPECT_EQ(server()["target_id"].whole(), 2) << "the goal that was left last";
}
