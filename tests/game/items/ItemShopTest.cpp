/*
 * Buys through the amount dialog and through the shop's own calls, against one running balance of
 * diamonds. The steps depend on each other: each purchase lowers the balance and raises the day's
 * potion count for the next one, so their order can't be changed without new numbers.
 */
#include "game/items/ItemShop.h"

#include "core/language/LangManager.h"
#include "game/TestGame.h"
#include "game/items/ItemAmountMessages.h"
#include "game/lord/UserLordMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

TEST(ItemShop, TheServerCountsWhatWasBought) {
    TestGame game;
    game.login();
    const auto buy = [&](const char* id) {
        gSceneMgr->getScene().openView(BuyItemAmount{.id = id});
        game.pass(1s);
        game.tap("btnOk");
        game.pass(1s);
        return gUser->getItem("D");
    };
    EXPECT_EQ(buy("IC"), 580);
    EXPECT_EQ(buy("PW2"), 380);
    EXPECT_EQ(buy("PW2"), 80) << "the second potion of a day is dearer";
    EXPECT_EQ(gLordMgr->stamina.boughtToday("PW2"), 2);
    EXPECT_EQ(gLordMgr->stamina.getLordUsePowerPotionNum(), 2)
        << "they count like potions that are drunk at once";

    gItemShop->handleBuyItemInShop("IC", 5);
    game.pass(1s);
    EXPECT_EQ(game.text("prompt"), _T("msg_code_2").text) << "a refusal is shown";

    bool wasBought = true;
    gItemShop->buyItemFormShop("IC", 5, [&](bool bought) { wasBought = bought; });
    game.pass(1s);
    EXPECT_FALSE(wasBought);
    // The refusals before this took nothing, so the order starts from 80 diamonds and its two
    // kinds together take 60.
    ItemShop::Counts bought;
    gItemShop->buyItemFormShopByJson({{"IC", 1}, {"SG", 2}}, [&](const auto& items) { bought = items; });
    game.pass(1s);
    EXPECT_EQ(bought.size(), 2);
    EXPECT_EQ(gUser->getItem("D"), 20);
}
