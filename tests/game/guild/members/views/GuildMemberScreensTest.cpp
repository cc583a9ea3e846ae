// The members of a guild, what the player does about them, and those who want to join.

#include "base/TypeName.h"
#include "engine/widgets/CheckBox.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "game/mail/SendMailMessages.h"
#include "game/world/WorldMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

// Only logs in. The tests join by themselves because they need different grades, and one needs a
// player who has no guild.
class GuildMemberScreens : public testing::Test {
protected:
    GuildMemberScreens() { game.login(); }

    template <class Show>
    void open(const Show& show) {
        _GSN(show);
        game.pass(1s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }
    // Listens to all the given messages and keeps the name of the latest in heard. An earlier name
    // is overwritten, so a test must look before it causes the next message.
    template <class... Codes>
    void hear() {
        const auto note = [this]<class Code>(const Code&) { heard = typeName<Code>(); };
        (gNotificationCenter->addEventListener<Codes>(scope, [note](const Codes& code) { note(code); }), ...);
    }

    TestGame game;
    // Declared after the game and therefore destroyed before it, so the listeners are gone when
    // the game ends.
    Scope scope;
    std::string heard;
};

}  // namespace

TEST_F(GuildMemberScreens, ThePresidentChangesAGradeAndExpels) {
    joinGuild(game);
    open(SHOW_GUILD_VIEW{});
    tap("member");
    expectSoundScreen(game);
    EXPECT_FALSE(game.has("member_u2")) << "all groups are folded at first";
    tap("grade_R4");
    tap("member_u2.btnAct");
    expectSoundScreen(game);
    EXPECT_FALSE(game.has("btnTitle")) << "only the king gives titles";
    tap("btnGrade");
    expectSoundScreen(game);
    // Tapped twice on purpose: the second tap must leave the grade chosen, or the change below
    // would have nothing to confirm.
    tap("boxR3");
    tap("boxR3");
    tap("btnConfirm");
    EXPECT_FALSE(game.has("btnConfirm") || game.has("btnExpel"));
    // The two numbers are read as one text: 0 members left in R4 and 2 in R3.
    EXPECT_EQ(game.text("grade_R4.memNumber") + game.text("grade_R3.memNumber"), "02");

    tap("grade_R1");
    EXPECT_FALSE(game.has("member_u2"));
    tap("member_u6.btnAct");
    tap("btnExpel");
    expectSoundScreen(game);
    // A copy, because expelling changes the guild's own data. A reference would compare the new
    // numbers with themselves.
    const GuildRankDataStruct before = *_GPHC<HGuildCommand>()->selfGuild().data;
    tap("btn1");
    EXPECT_FALSE(game.has("member_u6") || game.has("btnExpel"));
    EXPECT_EQ(game.text("grade_R1.memNumber"), "0");
    const GuildRankDataStruct& now = *_GPHC<HGuildCommand>()->selfGuild().data;
    EXPECT_EQ(now.number, before.number - 1);
    EXPECT_LT(now.power, before.power);
}

TEST_F(GuildMemberScreens, APlainMemberReadsThatHeMayNot) {
    joinGuild(game, G_M_Status::Member);
    // The screen is opened directly for u6. It does open for a plain member, but its button
    // answers with a prompt and no choice of grades.
    open(SHOW_GUILD_MANAGER_VIEW{{.uid = "u6", .name = "Tamsin"}});
    tap("btnGrade");
    EXPECT_EQ(game.text("prompt"), _T("msg_code_208").text);
    EXPECT_FALSE(game.has("btnConfirm"));
}

TEST_F(GuildMemberScreens, TheButtonsDoWhatTheListWasOpenedFor) {
    joinGuild(game);
    hear<SHOW_GUILD_MANAGER_VIEW, SHOW_TRANSPORTVIEW, SHOW_CHECK_GUILD_HELP_VIEW, SHOW_ACTIONVIEW,
         SHOW_GUILD_LEADER_TRANSFER_VIEW, SHOW_SENDMAILVIEW>();
    // The player's own row, which is listed like the others but must not have a button.
    const std::string own = "member_" + gUser->getModuleData("lordInfo")["uid"].text();
    struct Case {
        G_M_V_Source source;
        const char* heard;
    };
    // One list serves six purposes. The source it was opened with decides which message the button
    // of a member sends.
    for (const auto& [source, wanted] : {Case{G_M_V_Source::GMV_GuildMain, "SHOW_GUILD_MANAGER_VIEW"},
                                         {G_M_V_Source::GMV_Transport, "SHOW_TRANSPORTVIEW"},
                                         {G_M_V_Source::GMV_Reinforce, "SHOW_CHECK_GUILD_HELP_VIEW"},
                                         {G_M_V_Source::GMV_Stationed, "SHOW_ACTIONVIEW"},
                                         {G_M_V_Source::GMV_Transfer, "SHOW_GUILD_LEADER_TRANSFER_VIEW"},
                                         {G_M_V_Source::GMV_OpenInformation, "SHOW_SENDMAILVIEW"}}) {
        SCOPED_TRACE(wanted);
        open(SHOW_GUILD_MEMBER_VIEW{source});
        tap("grade_R5");
        EXPECT_TRUE(game.has(own) && !game.has(own + ".btnAct"));
        tap("member_u1.btnAct");
        EXPECT_EQ(heard, wanted);
        // Closed after each round so that the next one opens with its own source.
        _GSN(REMOVE_GUILD_MEMBER_VIEW{});
    }
    // The last round left SHOW_SENDMAILVIEW in heard, so the name found here must come from this
    // message. It carries no member, so the list has to remember whom the player touched.
    open(OPEN_HELP_ACTION_VIEW{40});
    EXPECT_EQ(heard, "SHOW_ACTIONVIEW") << "to the member who was touched last";
}

TEST_F(GuildMemberScreens, WhoIsAwayIsSeenToBeSo) {
    joinGuild(game, G_M_Status::Member);
    game.pass(1s);
    // The server's world outlasts the restart, so guest stays a member while bob plays. Three
    // minutes later his row must tell how long he has been away.
    game.restart();
    game.login("bob");
    joinGuild(game, G_M_Status::Member);
    game.pass(3min);
    open(SHOW_GUILD_VIEW{});
    tap("member");
    tap("grade_R1");
    EXPECT_EQ(game.text("member_bob.presence"), _T("word_onLine").text);
    EXPECT_EQ(game.text("member_guest.presence"), "3m ago");
}

TEST_F(GuildMemberScreens, AMemberWithoutAPlaceCannotBeReached) {
    // An x of -1 stands for a member without a place on the map. It is set before the player
    // joins, so that the client gets it with the list.
    game.server.with(
        [](localserver::World& world) { world.shared["guilds"]["1"]["members"]["u1"].set("x", -1); });
    hear<SHOW_TRANSPORTVIEW>();
    joinGuild(game);
    open(SHOW_GUILD_MEMBER_VIEW{G_M_V_Source::GMV_Transport});
    tap("grade_R5");
    tap("member_u1.btnAct");
    EXPECT_EQ(game.text("prompt"), _T("err_code_6").text);
    // The prompt replaces the message: no screen may be asked to open for him.
    EXPECT_EQ(heard, "");
}

TEST_F(GuildMemberScreens, AnybodySeesTheMembersOfAnotherGuild) {
    open(SHOW_GUILD_MEMBER_VIEW{});
    EXPECT_FALSE(game.has("grade_R5")) << "the player has no guild";
    // With the id of a guild the list opens for anybody, but whether its members are present stays
    // blank.
    open(SHOW_GUILD_MEMBER_VIEW{G_M_V_Source::GMV_OpenInformation, "5"});
    tap("grade_R5");
    expectSoundScreen(game);
    EXPECT_EQ(game.text("member_u9.presence"), "");
}

TEST_F(GuildMemberScreens, WhoAppliesMeanwhileIsSeenUnlessSomebodyIsMarked) {
    joinGuild(game);
    open(SHOW_GUILD_VIEW{});
    tap("apply");
    // Files an application on the server under the given id, cloned from a known seeker so that
    // the record is complete. Nothing is tapped, so within two seconds the page must ask for the
    // list by itself.
    const auto apply = [this](const char* uid) {
        game.server.with([uid](localserver::World& world) {
            world.shared["guilds"]["1"]["applies"].set(uid, world.shared["guildSeekers"]["u12"].clone());
            world.shared["guilds"]["1"]["applies"][uid].set("uid", uid);
        });
        game.pass(2s);
    };
    apply("u12");
    EXPECT_TRUE(game.has("apply_u12"));
    tap("apply_u12.select");
    // While somebody is marked, the list is left as it is, so that the mark isn't lost. u13
    // appears only after the refusal has cleared it.
    apply("u13");
    EXPECT_FALSE(game.has("apply_u13"));
    tap("btnRefuse");
    EXPECT_TRUE(game.has("apply_u13") && !game.has("apply_u12"));

    // The page asks again and again while it is open. The number of requests must stop growing
    // once the player is out of the guild.
    const std::size_t asked = game.server.received("Get_APPLY_LIST").size();
    game.server.push("Ack_Be_Kicked_Guild", {});
    game.pass(1s);
    EXPECT_EQ(game.server.received("Get_APPLY_LIST").size(), asked) << "the guild is none of his any more";
}

TEST_F(GuildMemberScreens, LeadersDecideOnTheApplicantsWhomTheyMark) {
    joinGuild(game);
    game.server.with([](localserver::World& world) {
        Data guild = world.shared["guilds"]["1"];
        // Held on to before the list is replaced. u12 is then entered before u11, so the order of
        // the applications differs from that of the ids and the check below can tell them apart.
        const Data second = guild["applies"]["u11"];
        guild.set("applies", Data::map({{"u12", world.shared["guildSeekers"]["u12"].clone()}}));
        guild["applies"].set("u11", second);
    });
    open(SHOW_GUILD_VIEW{});
    tap("apply");
    expectSoundScreen(game);
    // The greater y is higher on the screen, so u12 comes first.
    EXPECT_GT(game.part("apply_u12").screenPosition().y, game.part("apply_u11").screenPosition().y)
        << "in the order of their applications";
    // u12 is tapped twice and so unmarked again. Only u11 is accepted.
    for (const char* button : {"apply_u11.select", "apply_u12.select", "apply_u12.select", "btnAgree"})
        tap(button);
    EXPECT_TRUE(!game.has("apply_u11") && game.has("apply_u12"));
    tap("btnAgree");
    EXPECT_TRUE(game.has("apply_u12")) << "nobody is marked any more";
    tap("apply_u12.select");
    tap("btnRefuse");
    EXPECT_TRUE(game.has("nobody") && !game.has("apply_u12"));
    expectSoundScreen(game);
    EXPECT_TRUE(_GPHC<HGuildCommand>()->applyList().empty());

    // Finds the box anew at each call, as the page may have rebuilt it in between.
    const auto isAutomatic = [&] { return dynamic_cast<CheckBox&>(game.part("approval")).isChecked(); };
    EXPECT_TRUE(isAutomatic());
    // Only one request is refused. The first tap therefore leaves the box checked, and the second
    // goes through and clears it.
    game.server.upset("SET_APPLY_MOUDLE", {.refusal = "msg_code_2"}, 1);
    tap("approval");
    EXPECT_TRUE(isAutomatic()) << "the guild still admits everybody";
    tap("approval");
    EXPECT_FALSE(isAutomatic());
}
