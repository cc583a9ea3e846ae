// The members and the applicants of a guild in the older frames.

#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "game/guild/HGuildCommand.h"
#include "net/ProxyManager.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gtest/gtest.h>

namespace {

// Every test starts logged in and inside the guild. The helpers let game time run after each step,
// because views and server answers need it before the next name can be looked up.
class OldGuildScreens : public testing::Test {
protected:
    OldGuildScreens() {
        game.login();
        joinGuild(game);
    }
    void open(const ViewArguments& view) {
        gSceneMgr->getScene().openView(view);
        game.pass(1.5s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }
    std::string count(const std::string& grade) { return game.text("grade_" + grade + ".memNumber"); }
    /// Holds the member until the grades appear, and lets go over one of them.
    void dragTo(const std::string& member, const std::string& grade) {
        auto& touches = engine().touches();
        const int finger = touches.press(game.box("member_" + member + ".head").centre());
        // The box of the target grade can be read only after this hold, since the grades to drop
        // on appear once the finger has rested long enough.
        game.pass(1.2s);
        const Vec2 target = game.box("drop_" + grade).centre();
        touches.move(finger, target);
        game.pass(0.1s);
        // The finger is still down here, so the screen is examined while the grades to drop on are
        // showing.
        expectSoundScreen(game);
        touches.release(finger);
        game.pass(1s);
    }

    TestGame game;
};

}  // namespace

TEST_F(OldGuildScreens, AMemberIsDraggedToAnotherGrade) {
    open(GuildMember{});
    EXPECT_EQ(count("R5") + " " + count("R4") + " " + count("R3") + " " + count("R1"), "2/1 1/2 1/3 2");
    tap("grade_R1");
    expectSoundScreen(game);
    dragTo("u4", "R3");
    // One member moves, so R3 goes from 1/3 to 2/3 and R1 from 2 to 1.
    EXPECT_EQ(count("R3") + " " + count("R1"), "2/3 1");
    dragTo("u6", "R5");
    EXPECT_EQ(count("R1"), "1") << "the presidency is handed over elsewhere";
}

TEST_F(OldGuildScreens, TheRowMenuExpelsAndHandsOver) {
    open(GuildMember{.openType = GuildMember::OpenType::Check});
    tap("grade_R4");
    tap("member_u2.btnOther");
    expectSoundScreen(game);
    tap("word_remove");
    tap("btn1");
    // The grade held one member of two places, so 1/2 becomes 0/2.
    EXPECT_EQ(count("R4"), "0/2");
    tap("grade_R3");
    tap("member_u3.btnOther");
    tap("word_transfer");
    tap("input");
    // Handing over the presidency needs this word typed before the confirmation; the player is an
    // ordinary member afterwards.
    game.type("YES");
    tap("btnOk");
    EXPECT_FALSE(game.has("grade_R3"));
    EXPECT_EQ(_GPHC<HGuildCommand>()->status(), G_M_Status::Member);
}

TEST_F(OldGuildScreens, AllApplicantsAreMarkedAtOnce) {
    // The second applicant is put into the server's data before the view opens, so that marking
    // all covers more than one row.
    game.server.with([](localserver::World& world) {
        world.shared["guilds"]["1"]["applies"].set("u12", world.shared["guildSeekers"]["u12"].clone());
    });
    open(GuildCheck{});
    tap("selectAll");
    expectSoundScreen(game);
    // Everyone is marked by now, so this tap takes the mark off u12 and the agreement reaches u11
    // alone.
    tap("apply_u12.optionsDiag");
    tap("btnAgree");
    EXPECT_TRUE(game.has("apply_u12") && !game.has("apply_u11"));
    tap("btnRefuse");
    EXPECT_TRUE(game.has("apply_u12")) << "nobody is marked";
    // The same tap now sets the mark again, which is what lets the second refusal take effect.
    tap("apply_u12.optionsDiag");
    tap("btnRefuse");
    EXPECT_FALSE(game.has("apply_u12"));
    tap("btnClose");
    open(GuildCheck{});
    expectSoundScreen(game);
    tap("btnReturn");
    EXPECT_FALSE(game.has("selectAll"));
}

TEST_F(OldGuildScreens, WhoIsPutOutSeesThemNoMore) {
    open(GuildMember{});
    open(GuildCheck{});
    open(GuildGift{});
    open(GuildShopNew{});
    // Four views lie open on top of each other, and one part of each is looked for below, so a
    // view that ignores the expulsion is named in the failure.
    _GPHC<HGuildCommand>()->beKicked();
    game.pass(1s);
    for (const char* part : {"grade_R1", "selectAll", "btnErase", "goods_SP1"})
        EXPECT_FALSE(game.has(part)) << part;
}
