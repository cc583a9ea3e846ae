// The older dialogs in which leaders change their guild.

#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildOlderMessages.h"
#include "game/guild/settings/views/older/GuildManageView.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"
#include "ui/widgets/QVButton.h"

#include <gtest/gtest.h>

namespace {

// Logs in and joins the guild before each test. Views are opened straight through the scene,
// without going through the menus that lead to them.
class OldGuildSettings : public testing::Test {
protected:
    OldGuildSettings() {
        game.login();
        joinGuild(game);
    }
    // Returns the opened view so that a test can call its handlers. The pointer is dereferenced
    // unchecked, so the arguments must belong to a view the scene can open.
    BaseView& open(const ViewArguments& view) {
        BaseView* opened = gSceneMgr->getScene().openView(view);
        game.pass(1s);
        return *opened;
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }
    const GuildRankDataStruct& own() { return *_GPHC<HGuildCommand>()->selfGuild().data; }

    TestGame game;
};

}  // namespace

TEST_F(OldGuildSettings, TheyChangeTheGuildOnTheServer) {
    open(GuildFlagManage{});
    tap("BAN2");
    tap("btnModify");
    EXPECT_EQ(own().guildFlag, "BAN2");
    gSceneMgr->getScene().removeView<GuildFlagManage>();
    open(GuildSelectLang{});
    tap("language_pl");
    tap("btnConfirm");
    EXPECT_EQ(own().lang, "pl");

    // Remembered rather than written as a number, so the test depends only on one advert being
    // used up.
    const int adverts = own().recruit_num.value();
    open(GuildRecruit{});
    tap("btnSend");
    EXPECT_EQ(own().recruit_num, adverts - 1);
    EXPECT_FALSE(game.has("btnSend"));
    constexpr double day = 86400;
    // Moves the clock on by 86400 seconds; the next opening must show the full number of adverts
    // again.
    game.clock.pass(day);
    open(GuildRecruit{});
    EXPECT_EQ(own().recruit_num, adverts);
}

TEST_F(OldGuildSettings, LeavingAndDissolvingAreConfirmed) {
    // The cast is unchecked and holds only because these arguments open a GuildManageView.
    auto& menu = static_cast<GuildManageView&>(open(GuildManage{}));
    tap("btnInfo");
    EXPECT_TRUE(game.has("rights"));
    gSceneMgr->getScene().removeView<GuildMemberLimit>();
    // Called on the view itself; the box must be ticked before the button of the confirmation
    // works.
    menu.refundHandler();
    game.pass(1s);
    EXPECT_FALSE(static_cast<QVButton&>(game.part("btn1")).isEnabled()) << "he hasn't ticked the box";
    tap("tick");
    tap("btn1");
    // Even a confirmed departure is refused to the leader, so the guild is still there for the
    // dissolution that follows.
    EXPECT_TRUE(_GPHC<HGuildCommand>()->hasGuild()) << "the president can't leave";
    menu.dissolveHandler();
    game.pass(1s);
    tap("input");
    game.type("YES");
    tap("btnOk");
    EXPECT_FALSE(_GPHC<HGuildCommand>()->hasGuild());
    // The menu must close along with the guild it managed.
    EXPECT_FALSE(game.has("manage"));
}
