/*
 * Plays the other gift screen in one run: boxes arrive, expire, and are erased singly or together.
 */
#include "core/ServerClock.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

TEST(OldGuildGiftView, ABoxThatArrivesJoinsTheListAndWhatIsOverIsClearedAway) {
    TestGame game;
    game.login();
    joinGuild(game);
    gSceneMgr->getScene().openView(GuildGift{});
    game.pass(1.5s);
    expectSoundScreen(game);
    const auto tap = [&](const char* name) {
        game.tap(name);
        game.pass(1s);
    };
    // Each box is given a second after the last and lives four seconds. After the further five
    // both are over, b8 by about two seconds.
    for (const char* id : {"b7", "b8"})
        giveBox(game, id, Data::map({{"type", 1}, {"item", "UB205"}, {"time", getServerTime() + 4}}));
    EXPECT_TRUE(game.has("gift_b7.btnOpen"));
    game.pass(5s);
    tap("gift_b7.btnErase");
    EXPECT_FALSE(game.has("gift_b7"));
    // Clears all that is over, here b8, but spares n1, which is still unopened.
    tap("btnErase");
    EXPECT_TRUE(game.has("gift_n1") && !game.has("gift_b8"));
    tap("gift_n1.btnOpen");
    game.pass(8s);
    tap("gift_n1.btnErase");
    EXPECT_FALSE(game.has("gift_n1") || game.has("nothing")) << "he has emptied the list himself";
}
