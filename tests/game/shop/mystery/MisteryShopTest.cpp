/*
 * Plays the mystery store through its buttons against the local server and measures the outcome by
 * the server's own list. A good is found by its currency, and its place gives the name of its
 * button. Places count from 0 but entries of the list from 1, so place 2 is good2.btnBuy on the
 * screen and entry 3 on the server. The last test needs no screen and reads a list made by hand.
 */
#include "core/language/LangManager.h"
#include "game/shop/mystery/MysteryRecords.h"
#include "game/shop/stores/StoreGame.h"

#include <gmock/gmock.h>

class MisteryShop : public StoreGame {
protected:
    // Fetched afresh at each call, so a list kept from an earlier call stays as it was and can be
    // compared with a later one.
    Data goods() { return server()["more"]["mysteryStore"]["list"]; }
    /// The place on the server of the first good that is paid so.
    int offered(const std::string& currency) {
        int place = 0;
        for (const Data& good : goods().values()) {
            if (good["res_type"].text() == currency) return place;
            ++place;
        }
        throw std::runtime_error("nothing for " + currency);
    }
    static std::string button(int place) { return "good" + std::to_string(place) + ".btnBuy"; }
};

TEST_F(MisteryShop, SellsEachGoodOnceAndRefreshesForMoreEachTime) {
    open(4);
    const int dear = offered("G"), good = offered("D");
    tap(button(good));
    tap("btn1");
    EXPECT_FALSE(isEnabled(button(good)));
    EXPECT_EQ(gUser->getItem("D"), 20000 - goods()[good + 1]["price"].number());
    expectSoundScreen(game);

    game.drag("goods", {0, 120});
    // Ten are too few and end in a prompt. With enough, the sale goes through without the btn1
    // that the good for "D" needed.
    own("G", 10);
    tap(button(dear));
    EXPECT_EQ(game.text("prompt"), _T("msg_code_3").text);
    own("G", 500000);
    tap(button(dear));
    EXPECT_FALSE(isEnabled(button(dear))) << "gold goes without a question";

    // The two texts are joined to check both at once: the count in brackets falls from 10 to 9
    // while the price rises from 10 to 12.
    EXPECT_EQ(game.text("btnRefresh") + game.text("refreshPrice"), _T("word_refresh").text + " (10)10");
    tap("btnRefresh");
    tap("btn1");
    EXPECT_EQ(game.text("btnRefresh") + game.text("refreshPrice"), _T("word_refresh").text + " (9)12");
    EXPECT_TRUE(isEnabled(button(good)));
}

TEST_F(MisteryShop, RenewsItselfAtItsTimeAsTheOthersDo) {
    open(4);
    tap("tabDAILYSTORE");
    tap("tabSTONESTORE");
    tap("tabHEROSTORE");
    const Data before = goods();
    game.clock.pass(8 * 3600);
    game.pass(3s);
    for (const char* store : {"FeedAction.mysStore", "ShopAction.soulStoneView", "ShopAction.heroStoreView",
                              "ShopAction.dailyDealView"})
        EXPECT_EQ(game.server.received(store).size(), 2u) << store;
    EXPECT_FALSE(goods() == before);

    tap("tabMESTERYSTORE");
    // The question is left open on purpose. When the goods change under it, it has to go, or a
    // late yes would throw away the new goods.
    tap("btnRefresh");
    game.clock.pass(8 * 3600);
    game.pass(3s);
    EXPECT_FALSE(game.has("btn1")) << "it asked about the goods before";
}

TEST_F(MisteryShop, FillsTheBagAlsoWhenTheStoreHasBeenClosed) {
    open(4);
    const Data good = goods()[offered("D") + 1];
    const double before = gItemMgr->getItemById(good["item"].text());
    game.server.upset("FeedAction.buyMys", {.late = 1});
    tap(button(offered("D")));
    // Not the fixture's tap, which lets a second pass: the answer could then arrive before the
    // store is removed.
    game.tap("btn1");
    gSceneMgr->getScene().removeView<Store>();
    game.pass(2s);
    EXPECT_EQ(gItemMgr->getItemById(good["item"].text()), before + good["num"].number());
}

TEST_F(MisteryShop, LeavesOutUnknownGoodsAndKeepsTheNumbersOfTheOthers) {
    const auto good = [](const char* item) { return Data::map({{"item", item}, {"price", 5}}); };
    const Data sold = good("SF"), open = good("PW2");
    Data list = Data::list({good("NONE"), sold, open});
    // Entry 2 is "SF" and entry 3 is "PW2". A number 0 in "fn" marks a good as bought, while false
    // leaves it for sale, so the two must not be read alike. "NONE" is dropped, yet "SF" keeps
    // index 1, its place in the full list.
    list[2].set("fn", 0);
    list[3].set("fn", false);
    const MysteryStore store = MysteryStore::read(Data::map({{"list", list}}));
    ASSERT_EQ(store.list.size(), 2u);
    EXPECT_EQ(store.list[0].index, 1);
    EXPECT_TRUE(store.list[0].isBought());
    EXPECT_FALSE(store.list[1].isBought());
}
