// The mount screen, played by taps.

#include "base/Text.h"
#include "game/SoundScreen.h"
#include "game/items/ItemAccessMessages.h"
#include "game/lord/LordGame.h"
#include "game/lord/fashion/HLordFashionCommand.h"
#include "game/lord/mount/Riding.h"
#include "game/redtips/RedTips.h"
#include "net/ProxyManager.h"

#include <gtest/gtest.h>

namespace {

// Each helper lets game time run after its action, so a check sees the state after the server has
// answered and not that at the moment of the tap.
struct MountGame : LordGame {
    using LordGame::LordGame;
    void tapOn(const std::string& name) {
        tap(name);
        pass(0.7s);
    }
    // Goes through the proxy's request instead of opening a view directly, so the screen comes up
    // the way the server's answer brings it.
    void open() {
        _GPHP<HLordFashionProxy>()->lordMountMassage();
        pass(0.7s);
    }
    // Counts the requests of one action that reached the server. A count of 0 after a tap shows
    // that the client held the request back.
    std::size_t asked(const char* action) { return server.received(action).size(); }
};

}  // namespace

TEST(LordMountView, RidesRestsAndAdvancesWithItemsThatAreBoughtOnTheWay) {
    MountGame game;
    // give sets the number in the bag and doesn't add to it. Three are one short of the price of
    // 4, so the first tap on the advance button has to lead to a purchase.
    game.give("MT3", 3);
    game.open();
    EXPECT_EQ(game.text("mount_name"), "Pony (Rank 2)");
    EXPECT_EQ(game.text("btn_riding"), "Rest");
    EXPECT_EQ(game.text("Maincity_108_9_atk_p.value"), "+1.5%");
    EXPECT_EQ(game.text("Maincity_109_9_atk_p.value"), "3.0%");
    expectSoundScreen(game);

    game.tapOn("btn_riding");
    EXPECT_EQ(game.text("btn_riding"), "Ride");
    EXPECT_EQ(gLordMgr->getLordMount(), "");
    game.tapOn("listView_mount.MT1_1");
    // Only the next request is upset: the tap below is refused and the one after it goes through
    // with no further preparation.
    game.server.upset("NowLordMount", {.refusal = "word_notAllowed"});
    game.tapOn("btn_riding");
    EXPECT_EQ(game.text("btn_riding"), "Ride") << "a refusal brings the look back";
    game.tapOn("btn_riding");
    EXPECT_EQ(gLordMgr->getLordMount(), "MT1_1");

    // The lord stands at grade 2, so grade 4 can't be chosen and the choice stays on MT1_1. Grade
    // 3 is the next one and can be looked at, but not ridden yet.
    game.tapOn("listView_mount.MT1_4");
    EXPECT_EQ(game.text("mount_name"), "Donkey (Rank 1)") << "two grades away";
    game.tapOn("listView_mount.MT1_3");
    EXPECT_EQ(game.text("mount_name"), "Grey Horse (Rank 3)");
    EXPECT_FALSE(game.has("btn_riding"));
    game.pass(2s);  // until the prompt is gone
    expectSoundScreen(game);

    EXPECT_FALSE(game.has("btnAdvance.dot"));
    game.tapOn("btnAdvance");
    // The first tap only opens the dialog. The order goes out with btnOk, which brings the bag
    // from 3 to 4 and lights the dot.
    EXPECT_EQ(game.asked("Order"), 0);
    game.tapOn("btnOk");
    EXPECT_EQ(game.text("labelHaveNum"), "4");
    EXPECT_TRUE(game.has("btnAdvance.dot"));
    game.tapOn("btnAdvance");
    EXPECT_EQ(gLordMgr->getLordMount(), "MT1_3");
    EXPECT_EQ(game.text("labelUseNum"), "6") << "the price is that of the grade that is left";
    // 3 given + 1 bought - 4 used = 0, which also puts out the red tip.
    EXPECT_EQ(inBag("MT3"), 0);
    EXPECT_EQ(gRedTips->lord.canLevelUp.get(), 0);

    // A new login reads the server's record, so this shows that the advance was stored and not
    // just displayed.
    game.loginAgain();
    EXPECT_EQ(gLordMgr->getLordMount(), "MT1_3");
    game.open();
    EXPECT_EQ(game.text("mount_name"), "Grey Horse (Rank 3)");
}

TEST(LordMountView, ExchangesASpecialMountForItsShards) {
    MountGame game("veteran");
    game.tapOn("LORD");
    game.tapOn("HeroMainView_icon_title_");
    EXPECT_TRUE(game.has("bar_bg_2.dot"));
    game.tapOn("bar_bg_2");
    EXPECT_EQ(game.text("mount_name"), "Grey Wolf");
    EXPECT_TRUE(game.has("labelNeedHave"));
    EXPECT_FALSE(game.has("btnExchange"));
    game.tapOn("listView_mount.MT2_502");
    EXPECT_FALSE(game.has("btn_riding"));
    expectSoundScreen(game);
    // Read before the exchange, because the check at the end of this block compares the lord's
    // power with it.
    const auto sword = gLordMgr->getLordSword();
    game.tapOn("btnExchange");
    EXPECT_EQ(gLordMgr->getLordMount(), "MT2_502");
    EXPECT_EQ(game.text("btn_riding"), "Rest");
    EXPECT_TRUE(game.has("labelNeedHave"));
    EXPECT_EQ(game.text("word_additionalAttributes_2_atk_p.value"), "+2.5%");
    EXPECT_GT(gLordMgr->getLordSword(), sword);

    game.tapOn("listView_mount.MT2_503");
    game.tapOn("btnAdd");
    EXPECT_TRUE(gLordMgr->getView<ItemAccess>());
    gLordMgr->removeView<ItemAccess>();
    // The shards arrive while the screen is open, and the exchange works without opening it again.
    game.give("MTIT2_503", 30);
    game.tapOn("btnExchange");
    EXPECT_EQ(gLordMgr->getLordMount(), "MT2_503") << "with shards from the shop to which the dialog leads";
    game.tapOn("bar_bg_1");
    EXPECT_EQ(game.text("mount_name"), "Donkey (Rank 1)");
}

TEST(Riding, KeepsToWhatTheTableKnows) {
    LordGame game;
    const auto read = [](int grade, const char* on) {
        return riding::readMounts({grade, on, Data::map({{"MT2_501", 1}, {"MT2_999", 1}})});
    };
    // Grades are held to the range of the table: 0 becomes 1, and 12 becomes 8. An unknown mount
    // counts as not riding, and the unknown MT2_999 is dropped, which leaves one special mount.
    EXPECT_EQ(read(0, "0").grade, 1);
    const LordMountDataStruct top = read(12, "MT9");
    EXPECT_EQ(top.grade, 8);
    EXPECT_FALSE(riding::isRiding(top));
    EXPECT_EQ(top.special.size(), 1u);

    game.give("MT3", 500);
    EXPECT_FALSE(riding::canAdvance(top));
    EXPECT_EQ(riding::totalsOfGrade(9), riding::totalsOfGrade(8));

    game.give("MTIT2_501", 40);
    game.give("MTIT2_502", 40);
    EXPECT_TRUE(riding::canExchangeAny(top)) << "the second one is to be had";
    // The 40 shards of MT2_502 are still in the bag here, yet they don't count for a lord who has
    // no special mount.
    game.give("MTIT2_501", 0);
    EXPECT_FALSE(riding::canExchangeAny({1, "0", {}})) << "without any, only the first one counts";
}
