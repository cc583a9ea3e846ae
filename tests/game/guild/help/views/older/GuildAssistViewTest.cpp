/*
 * Plays the older help screen of a guild by taps and server pushes and checks which requests stay
 * listed. The fixture logs in, joins a guild and opens the screen, and each tap is followed by a
 * second of game time so that the answer can arrive. Where the client must be wrong about
 * something, a test changes the server's world behind its back. Requests and the goddess's level
 * are read from HGuildCommand, so the checks don't depend on the screen alone.
 */
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/help/GuildHelpMessages.h"
#include "game/vip/VipMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

class OldGuildHelp : public testing::Test {
protected:
    void login(const std::string& account = "guest") {
        game.login(account);
        joinGuild(game);
        gSceneMgr->getScene().openView(GuildAssist{});
        game.pass(1s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }

    TestGame game;
};

}  // namespace

TEST_F(OldGuildHelp, RequestsLeaveTheListWithTheHelp) {
    login();
    Scope scope;
    int allHelped = 0;
    gEvent->addTaskListener<HAVEHELPALL>(scope, [&](const auto&) { ++allHelped; });
    expectSoundScreen(game);
    tap("help_u2_1_71.btnHelp");
    EXPECT_FALSE(game.has("help_u2_1_71"));
    EXPECT_TRUE(game.has("help_u3_2_TC1"));
    EXPECT_EQ(allHelped, 0);
    tap("btnHelpAll");
    EXPECT_FALSE(game.has("help_u3_2_TC1"));
    EXPECT_GE(allHelped, 1) << "each help is also pushed, before or after the answer";
    // With the list empty, the same button only prompts.
    tap("btnHelpAll");
    EXPECT_EQ(game.text("prompt"), "Nobody needs help now.");
    _GSN(SHOW_GUILD_GOD_HELP_VIEW{});
    game.pass(1s);
    EXPECT_FALSE(game.has("help_u3_2_TC1")) << "both screens show one list";
}

TEST_F(OldGuildHelp, ARefusedHelpChangesNothingAndWhoHasAllHelpsLeavesTheList) {
    login();
    game.server.with([](localserver::World& world) {
        // The client still lists the request, so the tap is answered by a refusal. The button must
        // be usable again afterwards.
        world.shared["guilds"]["1"].set("helps", Data::map());  // the work has ended meanwhile
    });
    tap("help_u2_1_71.btnHelp");
    EXPECT_TRUE(static_cast<QVButton&>(game.part("help_u2_1_71.btnHelp")).isEnabled());

    // This is a copy because the pushes below change the list, and the last one removes this very
    // entry.
    const GuildHelpDataStruct asked = _GPHC<HGuildCommand>()->getHelpList().at("u2_1_71");
    // Each push counts as one help. If 2 of 5 were given, three pushes follow: the request must be
    // there before each of them and gone after the third.
    for (int helps = asked.beHelpedCount; helps < asked.max; ++helps) {
        EXPECT_TRUE(game.has("help_u2_1_71"));
        game.server.pushSide("GUILD_ASSIST",
                             Data::map({{"info", Data::map({{"fid", "u2"}, {"type", 1}, {"idu", "71"}})}}));
        game.pass(0.5s);
    }
    EXPECT_FALSE(game.has("help_u2_1_71"));
}

TEST_F(OldGuildHelp, TheRecordNamesEveryResearch) {
    login();
    game.server.with([](localserver::World& world) {
        const Data help = Data::map({{"type", 2}, {"name", "Corwin"}, {"tech_id", "TCD1"}, {"tech_lv", 2}});
        for (auto& [token, account] : world.accounts)
            account.state["more"]["guild"].set("log", Data::list({help}));
    });
    tap("btnRecord");
    EXPECT_THAT(game.text("work"), testing::EndsWith(": " + _T("technology_name_TCD1").text));
}

TEST_F(OldGuildHelp, OnlyLeadersOfAHighVipLevelRaiseTheGoddess) {
    login();
    Data player = gUser->getUserInfo();
    const int lv = _GPHC<HGuildCommand>()->getGodLv();
    // Client and server must agree on the level, so it is set on both sides. Level 4 is the last
    // that is turned down and 5 the first that is enough.
    const auto setVip = [&](int level) {
        player.set("vip_lv", level);
        gVipMgr->refreshVipTime(3600);
        game.server.with([&](localserver::World& world) {
            for (auto& [token, account] : world.accounts) account.state["user_info"].set("vip_lv", level);
        });
    };
    setVip(4);
    tap("btnLevelUp");
    tap("btn1");
    EXPECT_EQ(_GPHC<HGuildCommand>()->getGodLv(), lv);
    setVip(5);
    tap("btnLevelUp");
    tap("btn1");
    EXPECT_EQ(_GPHC<HGuildCommand>()->getGodLv(), lv + 1);
    EXPECT_NE(game.text("btnLevelUp"), "Upgrade") << "she rests";
    // The clock is moved on first; the two seconds of play then let the button catch up with it.
    game.clock.pass(600);
    game.pass(2s);
    EXPECT_EQ(game.text("btnLevelUp"), "Upgrade");
}
