/*
 * Opens the exchange shop without a guild and expects the button of the union store to lead to the
 * guild list.
 */
#include "core/language/LangManager.h"
#include "game/guild/GuildMessages.h"
#include "game/shop/stores/StoreGame.h"

using ExchangeShopView = StoreGame;

TEST_F(ExchangeShopView, LeadsWhoHasNoGuildToTheList) {
    gSceneMgr->getScene().openView(ExchangeShop{});
    game.pass(1s);
    EXPECT_EQ(game.text("shop_UNIONSTORE.name"), _T("panel_key_5").text);
    tap("btnGo");
    EXPECT_TRUE(gSceneMgr->getScene().getView<GuildScroll>());
}
