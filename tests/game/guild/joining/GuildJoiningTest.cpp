/*
 * Covers two ways into a guild: the bubble that recommends one, and the older dialog in which the
 * player founds his own. The first depends on the lord's level and on having no guild; the second
 * refuses unfit names and reports its result through a callback.
 */
#include "core/language/LangManager.h"
#include "engine/TestDisplay.h"
#include "game/SoundScreen.h"
#include "game/guild/boss/BossGame.h"
#include "game/guild/joining/GuildJoiningMessages.h"
#include "game/guild/joining/views/GuildRecommendView.h"

#include <gtest/gtest.h>

namespace {

class GuildJoining : public testing::Test {
protected:
    // Declared before the game, so it exists when the game starts and outlives it.
    TestDisplay display{960, 640, TestDisplay::Pixels::NotDrawn};
    TestGame game;
};

}  // namespace

TEST_F(GuildJoining, TheBubbleRecommendsAGuildUntilThePlayerIsAMember) {
    game.login();
    EXPECT_FALSE(game.has("btnJoin")) << "guilds open at level 11";
    game.server.with([](localserver::World& world) {
        // The level is raised on the server, so the client only learns of it by logging in again.
        for (auto& [token, account] : world.accounts) account.state["lord"].set("lv", 11);
    });
    game.restart();
    game.login();
    ASSERT_TRUE(game.has("btnJoin"));
    EXPECT_EQ(game.text("leader"), "President: Aldous");
    game.pass(1s);
    expectSoundScreen(game, "bubble");
    game.tap("btnJoin");
    game.pass(1s);
    EXPECT_FALSE(game.has("flagGround"));
    joinGuild(game);
    EXPECT_FALSE(newGuildRecommendView());
}

TEST_F(GuildJoining, TheOlderDialogFoundsAGuildWithAFittingName) {
    game.login();
    // Counts the callbacks: the refused names must not cause one, only the founding.
    int answers = 0;
    bool founded = false;
    gSceneMgr->getScene().openView(CreateGuild{[&](bool is) { ++answers, founded = is; }});
    game.pass(1s);
    // Used twice on the same field. The guild ends up as "Brave Badgers", so the refused "ab" must
    // not remain in front of it.
    const auto name = [&](const char* name) {
        game.tap("name");
        game.type(name);
        game.tap("btnCreate");
        game.pass(0.5s);
    };
    game.tap("btnCreate");
    game.pass(0.1s);
    EXPECT_EQ(game.text("prompt"), _T("guild_input1").text);
    name("ab");
    EXPECT_EQ(game.text("prompt"), _T("guild_createGuildT").text);
    name("Brave Badgers");
    game.tap("btn1");
    game.pass(1s);
    EXPECT_TRUE(founded && gGuildMgr->isGuildPresident());
    EXPECT_EQ(gGuildMgr->getUnionName(), "Brave Badgers");
    EXPECT_EQ(answers, 1);
    game.pass(2s);
    expectSoundScreen(game);
}
