// The older mount screen, which only its struct opens.

#include "base/Text.h"
#include "core/messages/Questions.h"
#include "game/SoundScreen.h"
#include "game/lord/LordGame.h"
#include "game/lord/LordMessages.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/mount/MountMessages.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

struct HostGame : LordGame {
    // The veteran account has the special mounts and training items that both tests start from.
    HostGame() : LordGame("veteran") {}
    void tapOn(const std::string& name) {
        tap(name);
        pass(1s);
    }
    // Tab 1 holds the mounts that advance by grade, tab 2 the special ones.
    void open(int tab) {
        gLordMgr->openView(LordMount{tab});
        pass(1s);
    }
    // No answer to the question counts as no, so use this only where the two needn't be told
    // apart.
    bool canAdvance() { return ask(CanMount{CanMount::Advance}).value_or(false); }
};

}  // namespace

TEST(MountHostView, TrainsAndAdvancesTheMountThatTheNewerScreenShows) {
    HostGame game;
    EXPECT_TRUE(game.server.received("RideAction.view").empty());
    // This checks the optional itself: before the mounts have been viewed there is no answer at
    // all, which differs from an answer of false.
    EXPECT_FALSE(ask(CanMount{CanMount::Train})) << "nobody has looked yet";
    // The level changes only on the server, so the login after it is needed for the client to
    // learn of it.
    game.onServer([](Data state) { state["lord"].set("lv", 40); });
    game.loginAgain();
    game.give("MT3", 100);
    game.open(1);
    EXPECT_EQ(game.text("strip.MT1_3.caption"), "Not active");
    EXPECT_EQ(game.text("strip.MT1_4.caption"), "Not open yet");
    EXPECT_EQ(game.text("t_attack.value"), "85");
    expectSoundScreen(game);

    const auto sword = gLordMgr->getLordSword();
    game.tapOn("btnOnce");
    EXPECT_EQ(game.text("blessing"), "1000/20000");
    EXPECT_EQ(inBag("MT4"), 288);
    EXPECT_GT(gLordMgr->getLordSword(), sword);
    game.tapOn("btnRapid");
    // The step is 11000: ten trainings of 1000 each, with one of them doubled, on top of the 1000
    // from before.
    EXPECT_EQ(game.text("blessing"), "12000/20000") << "one of them gave twice as much";
    EXPECT_FALSE(game.canAdvance());
    game.tapOn("btnRapid");
    // 8000 were missing, and the run ends exactly at the limit. Only a full bar allows the
    // advance, as the checks before and after show.
    EXPECT_EQ(game.text("blessing"), "20000/20000");
    EXPECT_TRUE(game.canAdvance());
    expectSoundScreen(game);

    game.tapOn("btnAdvance");
    EXPECT_EQ(gLordMgr->getLordMount(), "MT1_3");
    EXPECT_EQ(game.text("mountName"), "Grey Horse");
    EXPECT_TRUE(game.has("btnRest"));
    EXPECT_EQ(inBag("MT3"), 0);
    game.tapOn("btnClose");
    // The newer screen is opened after the older one is closed, to show that both read the same
    // grade.
    _GPHP<HLordFashionProxy>()->lordMountMassage();
    game.pass(1s);
    EXPECT_EQ(game.text("mount_name"), "Grey Horse (Rank 3)");
}

TEST(MountHostView, SpecialMountsAreExchangedAndGainStars) {
    HostGame game;
    game.open(2);
    EXPECT_EQ(game.text("mountName"), "Grey Wolf");
    game.tapOn("btnRise");
    EXPECT_EQ(inBag("MTIT2_501"), 1000);
    EXPECT_EQ(gLordMgr->getLordMount(), "MT2_501");
    EXPECT_EQ(game.text("boss_attack.remark"), "+30");
    game.tapOn("btnRest");
    EXPECT_EQ(gLordMgr->getLordMount(), "");
    expectSoundScreen(game);

    game.tapOn("strip.MT2_504");
    EXPECT_EQ(game.text("prompt"), "You can't choose this mount yet.") << "the server is too young";
    game.give("MTIT2_507", 1000);
    // The strip is passed by: the dialog is opened by its struct for MT2_507, and the exchange
    // uses up all 1000 shards and mounts the lord at once.
    gLordMgr->openView(MountExchange{"MT2_507"});
    game.pass(1s);
    game.tapOn("btnExchange");
    EXPECT_EQ(gLordMgr->getLordMount(), "MT2_507");
    EXPECT_EQ(game.text("mountName"), "Griffin");
    EXPECT_EQ(inBag("MTIT2_507"), 0);
}
