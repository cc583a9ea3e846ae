/*
 * Buys soul stones from the cards of their store, follows the arrow to the hero and pays for
 * resets of the stock. Hero and prices are read from the screen and the tables, so that the tests
 * hold for whichever heroes are on sale.
 */
#include "game/hero/HeroMgr.h"
#include "game/hero/HeroViewMessages.h"
#include "game/shop/soulstones/SoulStoneMgr.h"
#include "game/shop/soulstones/SoulStoneTables.h"
#include "game/shop/soulstones/views/SoulStoneProgress.h"
#include "game/shop/stores/StoreGame.h"

using SoulStoneStoreGame = StoreGame;

TEST_F(SoulStoneStoreGame, SellsStonesUntilTheyAreEnoughAndLeadsToTheHero) {
    open(3);
    // The part after "card_" is the hero's id: "card_H6" gives "H6".
    const std::string card = game.part("cards").children().front()->name(), hero = card.substr(5);
    const SoulStoneProgress before(hero);
    // Six stones short: after one purchase some are still lacking and the plus stays, after the
    // second it goes.
    own(heroes[hero].soulstone, before.need - 6);
    const std::string price = game.text(card + ".price_D");

    tap(card + ".btnBuy");
    // The tick spares the question from now on, which is why the second purchase below needs no
    // btn1.
    tap("tick");
    tap("btn1");
    EXPECT_EQ(game.text(card + ".price_D"), price) << "prices rise with every second purchase";
    EXPECT_TRUE(game.has(card + ".plus"));
    tap(card + ".btnBuy");
    EXPECT_NE(game.text(card + ".price_D"), price);
    EXPECT_FALSE(game.has(card + ".plus"));
    expectSoundScreen(game);

    tap(card + ".btnArrow");
    BaseScene& scene = gSceneMgr->getScene();
    EXPECT_FALSE(scene.getView<Store>());
    // Decided by the state before the purchases: a hero already owned leads to his stars, another
    // to the list of heroes.
    EXPECT_TRUE(before.own ? scene.getView<HeroStarLvUp>() : scene.getView<HeroBrowse>());
}

TEST_F(SoulStoneStoreGame, ACardShowsTheQualityThatThePlayersHeroHasReached) {
    open(3);
    tap("btnClose");
    game.server.with([](localserver::World& world) {
        // Changed while the store is closed, so the card has to come from what the server holds at
        // the next opening.
        world.accounts.begin()->second.state["more"]["soulStoneStore"]["list"].set(1, "30");
    });
    open(3);
    EXPECT_EQ(game.text("card_H6.quality"), "Rare") << "he began as a common one";
}

TEST_F(SoulStoneStoreGame, AResetCostsMoreEachTime) {
    open(3);
    for (const int reset : {1, 2}) {
        // Read anew in each round, so that every reset is held against its own price and not
        // against the sum.
        const double before = gUser->getItem("D");
        gSoulStoneMgr->refreshSoulStone({});
        game.pass(1s);
        EXPECT_EQ(gUser->getItem("D"), before - soulStoneResetPrice(reset).value());
    }
    // Resets are numbered from 1, and the eleventh has no price at all.
    EXPECT_FALSE(soulStoneResetPrice(11));
}
