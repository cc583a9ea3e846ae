/*
 * Checks the VIP rules through the game's managers, without touching a screen. Each test logs in,
 * acts through gItemMgr, gVipMgr or gLordMgr, lets time pass so that the server's answer arrives,
 * and then reads the client's state. The order matters: a check made before game.pass would still
 * see the old state. game.clock.pass moves the clock forward by seconds, which is how the tests
 * reach the end of an effect or another day.
 */
#include "game/vip/VipMgr.h"

#include "core/messages/Questions.h"
#include "game/TestGame.h"
#include "game/items/UserItemMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/redtips/RedTips.h"
#include "game/shop/ShopMessages.h"
#include "net/http/GameNetwork.h"

#include <gtest/gtest.h>

namespace {

/// Of a building work that has 400 seconds left.
struct FinishForFree {
    static constexpr auto action = "BuildingAction.freeBuild";
    Data fields() const { return Data::map({{"queue", 1}}); }
    struct Answer {};
};
// Gives the server's answer to one request, or an empty text if none came within the second. The
// 400 seconds lie between the 300 that are free without VIP and the 420 with it, so the same call
// is refused before the item is used and granted after.
std::string finishForFree(TestGame& game) {
    game.server.with([&](localserver::World& world) {
        // The end is set anew on each call, because it counts from the present time of the clock.
        for (auto& [token, account] : world.accounts)
            account.state["maincity"]["queue"]["1"].set("time", game.clock.now() + 400);
    });
    std::string answer;
    gNetwork->request(gVipMgr->scope(), FinishForFree{},
                      [&](const Reply<FinishForFree>& reply) { answer = reply.msg; });
    // The callback writes into a local variable, so the answer has to arrive before the function
    // returns.
    game.pass(1s);
    return answer;
}

double playerHas(const char* name) { return gUser->getUserInfo()[name].number(); }

}  // namespace

TEST(VipMgr, AnItemOfTheBagTurnsVipOnUntilItsTimeIsOver) {
    TestGame game;
    game.login();
    EXPECT_EQ(ask(VipEffect{"free_time"}), 300) << "that of level 0";

    EXPECT_EQ(finishForFree(game), "word_notAllowed");

    gItemMgr->useItem("VIPA1", 1);
    game.pass(1s);
    EXPECT_EQ(gItemMgr->getItemById("VIPA1"), 1);
    EXPECT_TRUE(gVipMgr->checkVipEnabled());
    EXPECT_EQ(ask(VipEffect{"free_time"}), 420);
    EXPECT_EQ(ask(VipEffect{"power_time"}), 8);
    EXPECT_EQ(finishForFree(game), "success");

    game.clock.pass(3600);
    game.pass(1s);
    EXPECT_FALSE(gVipMgr->checkVipEnabled());
    EXPECT_EQ(playerHas("vip_time"), 0) << "though no page is open";
    EXPECT_EQ(ask(VipEffect{"free_time"}), 300);
}

TEST(VipMgr, PointsRaiseTheLevelWhoseGiftThenWaits) {
    TestGame game;
    game.login();
    EXPECT_EQ(gVipMgr->vipGift(3).fn, VIP_RWD_STATE::NON);
    gItemMgr->useItem("VIPC3", 1);
    game.pass(1s);
    EXPECT_EQ(playerHas("vip_lv"), 3);
    EXPECT_EQ(playerHas("vip_score"), 1700);
    EXPECT_EQ(playerHas("vip_time"), 8 * 3600) << "comes with the level";
    // These are the points that the next day's login brings, not those missing to level 4; compare
    // 700 + 170 = 870 in TheNextDaysLoginBringsPoints.
    EXPECT_EQ(playerHas("vip_next_score"), 230);

    for (const int level : {1, 2, 3}) {
        // The tip stays at 1 with three, two or one gift waiting: it tells that there is a gift,
        // not how many.
        EXPECT_EQ(gRedTips->welfare.vip_reward.get(), 1);
        EXPECT_EQ(gVipMgr->vipGift(level).fn, VIP_RWD_STATE::NOR);
        gVipMgr->getVipGift(level);
        game.pass(1s);
        EXPECT_EQ(gVipMgr->vipGift(level).fn, VIP_RWD_STATE::GOT);
    }
    EXPECT_EQ(gRedTips->welfare.vip_reward.get(), 0);
    EXPECT_EQ(gItemMgr->getItemById("TRANSFER_RANDOM"), 2);
    // A second login shows that the server also counts the gifts as taken and doesn't hand them
    // out again.
    game.login();
    EXPECT_EQ(gItemMgr->getItemById("TRANSFER_RANDOM"), 2);
    EXPECT_EQ(gVipMgr->vipGift(3).fn, VIP_RWD_STATE::GOT);
}

TEST(VipMgr, AnExpiredGiftStaysExpiredWhenVipIsTurnedOn) {
    TestGame game;
    game.login();
    game.clock.pass(5 * 86400);
    game.restart();
    game.login();
    const int level = gVipMgr->getVipLv();
    // NON stands for an expired gift as well as for a level not reached yet, so turning VIP on
    // must not be taken as a reason to offer it.
    EXPECT_EQ(gVipMgr->vipGift(level).fn, VIP_RWD_STATE::NON);
    gItemMgr->useItem("VIPA1", 1);
    game.pass(1s);
    EXPECT_EQ(gVipMgr->vipGift(level).fn, VIP_RWD_STATE::NON);
}

TEST(VipMgr, APatronHasNoCoolDownsAndTakesEachSuperVipRewardOnce) {
    TestGame game;
    game.login("patron");
    EXPECT_EQ(gVipMgr->getSvipLv(), 3);
    EXPECT_EQ(gVipMgr->getVipEffect("non_skill_upgrade_cool_time"), 1);
    EXPECT_EQ(ask(VipEffect{"non_eq_intensify_cool_time"}), 1);
    EXPECT_EQ(gVipMgr->getStaticEffect("dungeon_num"), 2);

    // The forge is locked for anybody else who has strengthened as much.
    gLordMgr->forge.doForging("e5", ForgeType::Strengthen);
    game.pass(1s);
    EXPECT_EQ(gLordMgr->equipment.getEquipStrengByIdu("e5"), 1);
    EXPECT_EQ(gLordMgr->forge.getForgingStCd().time, 0);

    // Read after the forging, so that the difference below holds nothing but the two rewards.
    const double coins = gItemMgr->getItemById("SF");
    for (const int level : {2, 3}) {
        EXPECT_TRUE(gVipMgr->bolCanGetSvipReward());
        gVipMgr->getSVipReward(level);
        game.pass(1s);
    }
    EXPECT_FALSE(gVipMgr->bolCanGetSvipReward());
    EXPECT_EQ(gItemMgr->getItemById("SF"), coins + 3500);
}

TEST(VipMgr, TheNextDaysLoginBringsPoints) {
    TestGame game;
    game.login();
    EXPECT_EQ(playerHas("vip_next_score"), 170);
    EXPECT_FALSE(gUser->getModuleData("actorInfo")["isFirstLogin"].truth());
    game.clock.pass(86400);
    game.restart();
    game.login();
    EXPECT_EQ(playerHas("vip_login"), 2);
    // The player starts with 700 points and gets the 170 announced the day before.
    EXPECT_EQ(playerHas("vip_score"), 870);
    // Two days leave one without a login. The count of days starts again at 1, and the login
    // brings only 1020 - 870 = 150 points.
    game.clock.pass(2 * 86400);
    game.restart();
    game.login();
    EXPECT_EQ(playerHas("vip_login"), 1) << "after a missed day";
    EXPECT_EQ(playerHas("vip_score"), 1020);
}
