/*
 * Covers the hero shop: purchases, refreshes paid by cards or coins, the month card and the tips
 * on soul stones. The goods are looked up in the server's own list, as they differ from game to
 * game, and their prices come from the table. Balances are then compared with the expected cost.
 */
#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "game/hero/HeroTable.h"
#include "game/shop/heroes/HeroShopMgr.h"
#include "game/shop/heroes/HeroShopTables.h"
#include "game/shop/soulstones/views/SoulStoneProgress.h"
#include "game/shop/stores/StoreGame.h"

#include <gmock/gmock.h>

#include <algorithm>

class HeroShop : public StoreGame {
protected:
    /// The first good on offer that is paid so.
    std::string offered(const std::string& currency) {
        // The server's list names the goods on offer; the table tells what they are paid with.
        for (const Data& good : server()["more"]["heroStore"]["list"].values())
            if (heroShop[good.text()].currency() == currency) return good.text();
        throw std::runtime_error("nothing for " + currency);
    }
};

TEST_F(HeroShop, TakesCoinsForGoodsAndCardsBeforeCoinsForARefresh) {
    open(2);
    const std::string good = offered("SF");
    const double before = gItemMgr->getItemById(heroShop[good].item);
    tap("good" + good + ".btnBuy");
    tap("btn1");
    EXPECT_FALSE(isEnabled("good" + good + ".btnBuy"));
    EXPECT_EQ(gItemMgr->getItemById(heroShop[good].item), before + heroShop[good].num);
    EXPECT_EQ(gItemMgr->getItemById("SF"), 2000 - heroShop[good].price);
    expectSoundScreen(game);

    // The refusal holds for one request: the first tap leaves the card, the second spends it, and
    // the third costs 50 coins.
    game.server.upset("ShopAction.heroStoreRefresh", {.refusal = "word_notAllowed"});
    tap("btnRefresh");
    EXPECT_EQ(game.text("countFCARD"), "1") << "a refusal costs nothing";
    tap("btnRefresh");
    EXPECT_EQ(game.text("countFCARD") + " " + game.text("refreshPrice"), "0 50");
    tap("btnRefresh");
    EXPECT_EQ(gItemMgr->getItemById("SF"), 1950 - heroShop[good].price);
    // Cards and coins draw on one total of 30, so one refresh of either kind leaves 28.
    EXPECT_EQ(game.text("btnRefresh"), _T("word_refresh").text + " (28)");

    own("SF", 10);
    // Looked up again, since the refreshes have replaced the goods.
    tap("good" + offered("SF") + ".btnBuy");
    EXPECT_EQ(game.text("labelTitle"), _T("bk_access").text);
}

TEST_F(HeroShop, CountsTheRefreshesOfCardsAndOfCoinsApart) {
    const HeroShopOffer offer{.firstRefreshes = 3, .secondRefreshes = 7};
    EXPECT_EQ(offer.refreshPrice(), (Amounts<double>{{"FCARD", 1}}));
    own("FCARD", 0);
    // Without a card the coin price applies, which after seven coin refreshes has risen from 50 to
    // 100.
    EXPECT_EQ(offer.refreshPrice(), (Amounts<double>{{"SF", 100}}));
    // 30 less 3 and 7 leaves 20; below, 30 less 11 and 19 leaves 0.
    EXPECT_EQ(offer.refreshesLeft(), 20);
    EXPECT_EQ((HeroShopOffer{.firstRefreshes = 11, .secondRefreshes = 19}.refreshesLeft()), 0);
}

TEST_F(HeroShop, TakesThePriceOfTheServerWhenTheGoodsHaveChangedMeanwhile) {
    own("FCARD", 0);
    open(2);
    // There are no cards, so these six are paid with coins and raise the price.
    for (int refresh = 1; refresh <= 6; ++refresh) tap("btnRefresh");
    game.clock.pass(8 * 3600);
    tap("btnRefresh");
    // Read after the first tap that follows the eight hours, so the difference is the price of the
    // last tap alone.
    const double before = gItemMgr->getItemById("SF");
    tap("btnRefresh");
    EXPECT_EQ(gItemMgr->getItemById("SF"), before - 50) << "the first one of the new goods";
}

TEST_F(HeroShop, PaysTheOwnerOfAMonthCardOnceADay) {
    game.server.with([](localserver::World& world) {
        // Set before the shop opens. The card ends five seconds after three full days, so it is
        // still valid while the reward is taken.
        const Data card = Data::map({{"end_time", getServerTime() + 3 * 86400 + 5}});
        world.accounts.begin()->second.state["more"].set("welfare", Data::map({{"1001", card}}));
    });
    open(2);
    expectSoundScreen(game);
    game.server.upset("FeedAction.getAccumulateReward", {.refusal = "word_notAllowed"});
    // The first tap is refused and the caption stays; the second brings the reward and changes it.
    for (const char* caption : {"word_receive", "word_aReceive"}) {
        tap("btnMonthCard");
        EXPECT_EQ(game.text("btnMonthCard"), _T(caption).text);
    }
    EXPECT_FALSE(isEnabled("btnMonthCard"));
    // Three days use up the card but for the five spare seconds, which the game time run before
    // and after takes away.
    game.clock.pass(3 * 86400);
    game.pass(3s);
    EXPECT_FALSE(game.has("validity"));
}

TEST_F(HeroShop, TellsHowManySoulStonesAHeroNeeds) {
    open(2);
    const std::string good = offered("SF"), stone = heroShop[good].item;
    const SoulStoneProgress hero(hero::getHeroIDBySoulId(stone));
    // Once with 3 stones and once with 3 more than needed. For a need of 10 the tip says 7 are
    // missing, then 0 and not -3.
    for (const double held : {3.0, hero.need + 3}) {
        own(stone, held);
        tap("good" + good + ".btnTips");
        EXPECT_THAT(game.tree(),
                    testing::HasSubstr(text::of(_TC("hero_shop_tips6"), " ", held, "\n",
                                                _TC(hero.own ? "hero_shop_tips8" : "hero_shop_tips7"), " ",
                                                std::max(0.0, hero.need - held))));
    }
}
