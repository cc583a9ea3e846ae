/*
 * Earns gold by helping everyone, then opens the older shop directly, buys one item and looks at
 * its tabs.
 */
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

TEST(GuildShopNewView, WhatIsBoughtIsCountedAndCanBeUsed) {
    TestGame game;
    game.login();
    joinGuild(game);
    _GPHP<HGuildProxy>()->requestHelpAll();
    game.pass(1s);
    gSceneMgr->getScene().openView(GuildShopNew{});
    game.pass(1.5s);
    expectSoundScreen(game);
    const auto tap = [&](const char* name) {
        game.tap(name);
        game.pass(1s);
    };
    tap("tab2");
    expectSoundScreen(game);
    const double before = gUser->getItem("RESR1");
    // The purchase leaves 250 gold, and the row must show the bag's new count without the view
    // being opened again.
    tap("goods_RESR1.btnBuy");
    EXPECT_EQ(game.text("gold"), "250");
    EXPECT_EQ(game.text("goods_RESR1.itemNum"), _TC("hero_shop_tips6").text + " " + _N(before + 1).text);

    tap("tab4");
    expectSoundScreen(game);
    // The last tab replaces the goods with activities, so the bought item is no longer found.
    EXPECT_TRUE(game.has("activity1") && !game.has("goods_RESR1"));
}
