// The older list of guilds, in which the player applies, withdraws, joins and founds.

#include "core/LocalData.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/GuildMgr.h"
#include "game/hud/JumpEntryMgr.h"
#include "game/lord/UserLordMgr.h"
#include "game/task/daily/DailyTaskTables.h"
#include "game/task/daily/views/DailyTaskWays.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

// The account can be chosen because what the list shows first depends on the lord. Membership is
// left to the tests, as most of them begin without a guild.
class OldGuildList : public testing::Test {
protected:
    explicit OldGuildList(const std::string& account = "guest") {
        game.login(account);
        // A lord below 11 is lifted to it, while a higher one keeps his level: 3 becomes 11 and 20
        // stays 20.
        gLordMgr->setLordLv(std::max(11, gLordMgr->getLordLv()));  // guilds are open to him
    }
    /// The list opens behind what a guild is good for, and the hint that founding one is free.
    void open() {
        gJumpEntryMgr->goTo("guild");
        game.pass(1.5s);
        tap("btnJoin");
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }
    void search(const std::string& text) {
        tap("text_search");
        game.type(text);
        tap("btnSearch");
    }
    HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }

    TestGame game;
};

class OldGuildListOfAHighLord : public OldGuildList {
protected:
    OldGuildListOfAHighLord() : OldGuildList("veteran") {}
};

}  // namespace

TEST_F(OldGuildListOfAHighLord, HeIsToldThatFoundingAGuildIsFree) {
    open();
    expectSoundScreen(game);
    // Noted before the founding and compared afterwards, since only an unchanged amount shows that
    // it cost nothing.
    const double diamonds = gUser->getItem("D");
    tap("btnCreate");
    tap("name");
    game.type("Night Owls");
    tap("btnCreate");
    tap("btn1");
    EXPECT_EQ(guild().getGuildName(), "Night Owls");
    EXPECT_EQ(gUser->getItem("D"), diamonds);
    EXPECT_FALSE(game.has("guildScroll")) << "the list is for who has none";
}

TEST_F(OldGuildList, AnApplicationIsFiledWithdrawnAndAccepted) {
    open();
    expectSoundScreen(game);
    EXPECT_EQ(game.text("guildScroll.name"), "Ravens of the Pass") << "the first one is chosen";
    EXPECT_EQ(game.text("btnAct"), "Join");
    tap("guild_2");
    // Each word is what the button offers after the tap. guild_2 is applied to, withdrawn from and
    // applied to again, so one application is left for the steps below.
    for (const char* next : {"Withdraw", "Apply", "Withdraw"}) {
        tap("btnAct");
        EXPECT_EQ(game.text("btnAct"), next);
    }
    // The list is built anew, so the state of the button can't come from the closed view.
    gSceneMgr->getScene().removeView<GuildScroll>();
    open();
    tap("guild_2");
    EXPECT_EQ(game.text("btnAct"), "Withdraw") << "the server knows it too";

    // The guild accepts him meanwhile, but the open list hasn't changed. A tap on the stale button
    // must prompt instead of withdrawing an application that no longer exists.
    game.pass(70s);
    ASSERT_TRUE(guild().isAgreed());
    tap("btnAct");
    EXPECT_EQ(game.text("prompt"), "A guild has let you in already.");
    gSceneMgr->getScene().removeView<GuildScroll>();
    goToDailyTask({.sort = 1, .type = int(DailyType::GuildBoss)});
    game.pass(1.5s);
    EXPECT_TRUE(game.has("oldGuildMain"));
    // Answers the welcome, which must not come back when the home is opened again.
    tap("btn1");
    gJumpEntryMgr->goTo("guild");
    game.pass(1s);
    EXPECT_FALSE(game.has("btn1")) << "he is welcomed once";
}

TEST_F(OldGuildList, ItGrowsByPagesAndKeepsASearchApart) {
    game.server.with([](localserver::World& world) {
        Data guilds = world.shared["guilds"];
        // Adds three guilds as copies of guild 3. Each needs its own clone, or setting the gid
        // would change the original as well. A wait of 0 lets a player in at once, which the end
        // of the test relies on when he joins guild 8.
        for (const char* gid : {"7", "8", "9"}) {
            Data last = guilds["3"].clone();
            last.set("gid", gid);
            last.set("wait", 0);
            guilds.set(gid, last);
        }
    });
    open();
    EXPECT_TRUE(game.has("guild_8")) << "as many pages as the list has room for";
    EXPECT_FALSE(game.has("guild_9"));
    // Dragging adds the next page below what is already there.
    game.drag("guildScroll.list", {0, 250}, 0.5s);
    game.pass(1.5s);
    EXPECT_TRUE(game.has("guild_9"));
    search("Last");
    EXPECT_TRUE(game.has("guild_5"));
    EXPECT_FALSE(game.has("guild_1"));
    tap("guild_5");
    EXPECT_EQ(game.text("btnAct"), "Join");
    EXPECT_FALSE(static_cast<QVButton&>(game.part("btnAct")).isEnabled()) << "it is full";
    expectSoundScreen(game);
    // Clearing the search brings back the whole list without another tap on btnSearch.
    tap("btnClear");
    EXPECT_TRUE(game.has("guild_6"));
    tap("guild_8");
    tap("btnAct");
    EXPECT_TRUE(game.has("oldGuildMain"));
    EXPECT_EQ(guild().getGid(), "8");
}

TEST_F(OldGuildList, TheTaskToHelpFirstShowsWhatAGuildIsGoodFor) {
    goToDailyTask({.sort = 1, .type = int(DailyType::GuildHelp)});
    game.pass(1.5s);
    tap("btnJoin");
    EXPECT_TRUE(game.has("guildList")) << "the newer list";
    // The same task is followed twice: without a guild it leads to the list, and for a member
    // straight to the helps.
    joinGuild(game);
    goToDailyTask({.sort = 1, .type = int(DailyType::GuildHelp)});
    game.pass(1s);
    EXPECT_TRUE(game.has("btnHelpAll"));
}

TEST_F(OldGuildList, AnAccountLooksForAGuildForTheFirstTimeOnceADay) {
    const auto& membership = gGuildMgr->membership;
    // The question changes what it asks about: the first call stores the day and the account, so
    // the second is answered with no.
    EXPECT_TRUE(membership.judgeIsFirst());
    EXPECT_FALSE(membership.judgeIsFirst());
    for (const char* key : {"OPEN_DATE", "OPEN_ACCOUNT"}) {
        // One stored value is spoilt at a time. The call in the check stores both afresh, so the
        // second round differs in the account alone.
        gLocal->writeData(key, "another");
        EXPECT_TRUE(membership.judgeIsFirst()) << key;
    }
}

TEST_F(OldGuildList, MembersLookAtOtherGuilds) {
    joinGuild(game);
    // Opened for others, the list is there for somebody who has a guild already, and its second
    // button leads to the members of the chosen one.
    gSceneMgr->getScene().openView(GuildScroll{GuildScroll::Others});
    game.pass(1s);
    tap("guild_2");
    expectSoundScreen(game);
    tap("btnSecond");
    tap("grade_R5");
    EXPECT_TRUE(game.has("member_u7"));
}
