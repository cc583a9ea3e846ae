// The older home of the guild, and the screens behind its buttons.

#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "game/hud/JumpEntryMgr.h"

#include <gtest/gtest.h>

namespace {

// Each test starts on the open home. Joining has to come before open(), because for a player
// without a guild the same jump leads to the list of guilds.
class OldGuildMain : public testing::Test {
protected:
    OldGuildMain() {
        game.login();
        joinGuild(game);
        open();
    }
    void open() {
        gJumpEntryMgr->goTo("guild");
        game.pass(1s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }

    TestGame game;
};

/// A part of each screen that a button of the home opens.
constexpr std::pair<const char*, const char*> ways[] = {
    {"message", "board"}, {"member", "grade_R5"}, {"request", "btnAgree"},  {"giftlevel", "btnErase"},
    {"shop", "btnAdd"},   {"rank", "rank_1"},     {"function", "Button2_4"}};

}  // namespace

TEST_F(OldGuildMain, EachButtonOpensAScreenThatClosesWithTheGuild) {
    EXPECT_EQ(game.text("members"), "Members: 6/30");
    // Every round begins with a fresh home: the screen is opened, the player is put out of the
    // guild, and then he joins again. The part named in the table must vanish together with the
    // home beneath it.
    for (const auto& [button, part] : ways) {
        tap(button);
        EXPECT_TRUE(game.has(part)) << button;
        expectSoundScreen(game);
        _GPHC<HGuildCommand>()->beKicked();
        game.pass(1s);
        EXPECT_FALSE(game.has(part) || game.has("oldGuildMain")) << button;
        // Being put out leaves a dialog, which has to be answered before the next round can use
        // the home.
        tap("btn1");
        joinGuild(game);
        open();
    }
    tap("mail");
    EXPECT_TRUE(game.has("titleInput"));
}

TEST_F(OldGuildMain, ItFollowsWhatIsChangedElsewhere) {
    // Both requests go straight to the proxy without a tap on this screen, so its labels can only
    // be right if they follow the data. Expelling u6 takes the count from 6 to 5.
    const auto& proxy = *_GPHP<HGuildProxy>();
    proxy.requestChangeName("Night Owls", GuildNameKind::Full);
    proxy.requestDoKick("u6");
    game.pass(0.5s);
    EXPECT_EQ(game.text("oldGuildMain.name"), "[Night Owls]Aldous");
    EXPECT_EQ(game.text("members"), "Members: 5/30");
}

TEST_F(OldGuildMain, ItsTabsShowSampleRalliesAndTheWaysToHelp) {
    tap("tab2");
    EXPECT_EQ(game.text("war.left"), "Ally who rallies");
    expectSoundScreen(game);
    tap("attack");
    EXPECT_EQ(game.text("war.left"), "Enemy as target");
    tap("tab3");
    expectSoundScreen(game);
    tap("reinforce");
    tap("grade_R4");
    // Opened from here, the list offers help on a member's row.
    EXPECT_TRUE(game.has("member_u2.btnHelp"));
}
