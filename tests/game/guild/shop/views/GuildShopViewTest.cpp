/*
 * Opens the guild's shop from its main view and buys one item twice, first without enough gold and
 * then after helping everyone has brought some.
 */
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

TEST(GuildShop, SellsForTheGoldThatHelpsHaveBrought) {
    TestGame game;
    game.login();
    joinGuild(game);
    _GSN(SHOW_GUILD_VIEW{});
    game.pass(1s);
    const auto tap = [&](const char* name) {
        game.tap(name);
        game.pass(1s);
    };
    tap("guildShop");
    expectSoundScreen(game);
    tap("accelerateBtn");
    expectSoundScreen(game);
    tap("goods_SPD1.btnBuy");
    // Nothing has been earned yet, so the purchase ends in a message about the guild's gold.
    EXPECT_EQ(game.text("prompt"), _T("union_group_gold").text);

    _GPHP<HGuildProxy>()->requestHelpAll();
    game.pass(1s);
    EXPECT_EQ(game.text("gold"), "300");
    const double before = gUser->getItem("SPD1");
    tap("goods_SPD1.btnBuy");
    // The item costs 40, which takes the gold from 300 to 260.
    EXPECT_EQ(game.text("gold"), "260");
    EXPECT_EQ(gUser->getItem("SPD1"), before + 1);
    EXPECT_EQ(game.text("goods_SPD1.owned"), _TC("hero_shop_tips6").text + " " + _N(before + 1).text);
}
