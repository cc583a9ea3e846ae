// Other lords' profiles, played by taps.

#include "game/SoundScreen.h"
#include "game/chat/InteractMessages.h"
#include "game/guild/HGuildCommand.h"
#include "game/lord/LordGame.h"
#include "game/lord/profile/ProfileMessages.h"
#include "game/lord/profile/views/older/OlderPages.h"
#include "game/mail/SendMailMessages.h"
#include "net/ProxyManager.h"
#include "ui/dialogs/QVCommonFrame.h"
#include "ui/screens/NotificationCenter.h"
#include "ui/tips/QVIconTips.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::HasSubstr;

namespace {

class LordProfileScreen : public testing::Test {
protected:
    // A profile that is still open is removed first, so that several lords can be looked at in
    // turn within one test and each is asked for anew.
    void open(const std::string& key) {
        gLordMgr->removeView<CheckLord>();
        gLordMgr->openView(CheckLord{key});
        game.pass(1s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.5s);
    }
    // Changes the server's shared record of another lord, not the player's own account. It shows
    // only in profiles opened afterwards.
    void changeLord(const char* key, const std::function<void(Data lord)>& change) {
        game.server.with([&](localserver::World& world) { change(world.shared["lords"][key]); });
    }

    LordGame game;
};

}  // namespace

TEST_F(LordProfileScreen, OffersTheTabsAndButtonsThatALordHas) {
    struct Case {
        const char* key;
        bool heroes, mount, guild, title;
    };
    // The three lords cover different mixtures: u1 has everything, u4 lacks heroes and title, and
    // u12 has heroes only.
    for (const Case& lord : {Case{"u1", true, true, true, true}, Case{"u4", false, true, true, false},
                             Case{"u12", true, false, false, false}}) {
        // Names the lord in the message of a failing check, which the loop would otherwise hide.
        SCOPED_TRACE(lord.key);
        open(lord.key);
        EXPECT_EQ(game.has("word_HERO"), lord.heroes);
        EXPECT_EQ(game.has("function_desc_MOUNT"), lord.mount);
        EXPECT_EQ(game.has("btnGuild"), lord.guild);
        EXPECT_EQ(game.has("titlePlate"), lord.title);
        expectSoundScreen(game);
        if (!lord.mount) continue;
        tap("function_desc_MOUNT");
        // The mount page takes the place of the first one, so the first page's mail button must be
        // gone.
        EXPECT_TRUE(game.has("totals") && !game.has("btnMail"));
        expectSoundScreen(game);
    }
}

TEST_F(LordProfileScreen, ARefusedOrBrokenAnswerLeavesTheFrameEmpty) {
    // A refusal shows its prompt, but the frame itself stays open without content.
    open("nobody");
    EXPECT_EQ(game.text("prompt"), "There is no such lord.");
    EXPECT_FALSE(game.has("nodeContent.word_LORD"));

    // An empty power makes the record unreadable. The error is announced before the profile is
    // opened, since opening it is what logs the error.
    changeLord("u2", [](Data lord) { lord.set("sword", {}); });
    game.expectError("sword");
    open("u2");
    EXPECT_FALSE(game.has("nodeContent.word_LORD"));
    // The empty frame can still be closed by its own button.
    tap("btnClose");
    EXPECT_FALSE(gLordMgr->getView<CheckLord>());
}

TEST_F(LordProfileScreen, OnlyOfficersOfHisGuildSeeWhereALordLives) {
    open("u1");
    EXPECT_EQ(game.text("labelPlace"), "");
    // Status 6 and 7 stand on both sides of the limit: with 6 the place stays blank, with 7 it is
    // shown.
    for (const auto& [status, place] : {std::pair{6, ""}, {7, "K:1 X:110 Y:230"}}) {
        game.server.with([&](localserver::World& world) {
            // The guild is cloned, so the new status reaches only the client's own membership and
            // the server's shared guild stays as it was.
            Data guild = world.shared["guilds"]["1"].clone();
            guild.set("status", status);
            _GPHC<HGuildCommand>()->enter(readOwnGuild(guild));
        });
        open("u1");
        EXPECT_EQ(game.text("labelPlace"), place);
    }
    // The viewer still has status 7 from the last round, so the blank place is due to u5 and not
    // to the viewer's rank.
    open("u5");
    EXPECT_EQ(game.text("labelPlace"), "");
}

TEST_F(LordProfileScreen, ButtonsReachTheLordAndHisGuild) {
    std::vector<std::string> sent;
    // Both listeners write into one list, which lets the check below compare the order of the
    // notifications as well as their contents.
    gNotificationCenter->addEventListener<SHOW_SENDMAILVIEW>(
        game.scope, [&](const SHOW_SENDMAILVIEW& mail) { sent.push_back(mail.uid + " " + mail.name); });
    gNotificationCenter->addEventListener<SHOW_INTERACT_VIEW>(
        game.scope, [&](const SHOW_INTERACT_VIEW& with) { sent.push_back(with.uid + " " + with.gid); });
    open("u2");
    // The prefix picks the button inside the profile, because other dialogs with buttons of their
    // own open above it.
    tap("nodeContent.btnMail");
    EXPECT_EQ(game.text("recipient"), "Ysolde");
    tap("mailReader.btnClose");
    tap("nodeContent.btnMore");
    EXPECT_THAT(sent, testing::ElementsAre("u2 Ysolde", "u2 1"));
    EXPECT_TRUE(game.has("btnBlock"));
    EXPECT_TRUE(game.has("nodeContent"));
    // Closes only the menu on top. The profile beneath stays, whereas the guild button further
    // down closes it.
    tap("btnClose");
    game.pass(0.5s);
    EXPECT_TRUE(game.has("nodeContent"));
    tap("nodeContent.btnGuild");
    EXPECT_FALSE(gLordMgr->getView<CheckLord>());
    EXPECT_EQ(game.server.received("GET_GUILD_VIEW_INFO").size(), 1u);
}

TEST_F(LordProfileScreen, HeroesStandByLevelPowerAndQuality) {
    // H2 and H3 get the same power, so that only the quality is left to decide between them.
    changeLord("u1", [](Data lord) {
        for (const char* id : {"H2", "H3"}) lord["heroes"][id].set("sword", 900);
        lord["heroes"]["H3"].set("quality", 2);
    });
    open("u1");
    tap("word_HERO");
    EXPECT_TRUE(game.has("hero_H1.light") && game.has("legion"));
    // y grows upwards, so the greater y of H3 means that it stands above H2.
    EXPECT_GT(game.box("hero_H3").y, game.box("hero_H2").y);
    EXPECT_THAT(game.text("legionSkills"), HasSubstr("Field Rations II"));
    expectSoundScreen(game);
    tap("skill1");
    // close reports whether there was a tip to close, so this proves that the tap had opened one.
    EXPECT_TRUE(gTips->close());

    tap("hero_H3");
    EXPECT_TRUE(game.has("hero_H3.light"));
    EXPECT_FALSE(game.has("hero_H1.light"));
    expectSoundScreen(game);
}

// The value adds up the grades, and the remark adds what comes on top of them: training, special
// mounts and their stars.
TEST_F(LordProfileScreen, TheMountPageAddsUpGradesSpecialMountsAndStars) {
    open("u1");
    tap("function_desc_MOUNT");
    EXPECT_EQ(game.text("t_attack.value"), "160");    // 35 + 50 + 75
    EXPECT_EQ(game.text("t_attack.remark"), "+108");  // trained 18, the wolf 60, its first star 30
}

TEST_F(LordProfileScreen, ThePagesWithoutATabShowFashionAndBuildings) {
    // No tab leads to these two pages, so they are put by hand into an empty frame of the usual
    // style.
    auto& frame = showDialog(std::make_unique<QVCommonFrame>(FrameOptions{.style = FRAME_STYLE::eBig}));
    game.pass(1s);
    Node& content = game.part("nodeContent");
    // The reference is kept so that the page can be taken out again before the city page goes into
    // the same content node.
    Node& fashion =
        content.add(checkLord::fashionView({.fashion = 1004, .weapon = 1104, .wing = 1204},
                                           {{1004, 1104, 1204}, {{"t_attack", 40}, {"t_hp", 25}}}));
    EXPECT_EQ(game.text("labelSuit"), "Oak");
    expectSoundScreen(game);
    tap("piece_1204");
    EXPECT_TRUE(gTips->close());
    fashion.remove();

    content.add(checkLord::cityView({.function = {{"B1", 5}, {"B2", 7}}, .resources = {{"B3", 4}}}));
    // B1 with level 5 was passed in first, yet level 7 must come earlier in the text: the higher
    // building leads.
    EXPECT_LT(game.text("function").find("Lv.7"), game.text("function").find("Lv.5"));
    expectSoundScreen(game);
    frame.onClose();
}
