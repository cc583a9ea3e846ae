// The guild's home and what opens from it, played by taps.

#include "engine/widgets/TextField.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMassMessages.h"
#include "game/redtips/RedTips.h"
#include "game/world/WorldMgr.h"
#include "ui/scenes/BaseScene.h"
#include "ui/scenes/SceneMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>

using testing::HasSubstr;

namespace {

// Joining is left to the tests, because the status differs between them and one needs a player
// without a guild.
class GuildHome : public testing::Test {
protected:
    void join(G_M_Status status = G_M_Status::Leader) {
        game.login("veteran");
        joinGuild(game, status);
        game.pass(1s);  // until he has heard of all that waits there
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    // Replaces what the field holds: it is emptied before the tap, since some fields open with a
    // value. Ending the typing leaves the field finished before the next tap.
    void write(const std::string& field, const std::string& text) {
        auto& input = dynamic_cast<TextField&>(game.part(field));
        input.setText("");
        tap(field);
        game.type(text);
        input.endTyping();
    }
    // Sends the message that other screens would send, then gives the page time to appear.
    template <class Show>
    void open(const Show& show) {
        _GSN(show);
        game.pass(0.7s);
    }
    static GuildTips& tips() { return gRedTips->guild; }

    TestGame game;
};

}  // namespace

TEST_F(GuildHome, OpensOnThePageWhereSomethingWaits) {
    join();
    struct Case {
        int applications, helps, rallies;
        const char* sign;  ///< a part of the page
    };
    // The order of the checks shows in the mixed cases. With 2 helps and 1 rally the help page
    // opens, so helps go before rallies. With 1 application and 4 rallies the first page opens, so
    // applications go before rallies too. A rally opens its page only when it is alone, and with
    // nothing waiting the first page is the default.
    for (const auto& [applications, helps, rallies, sign] : {Case{0, 2, 1, "accelerateBtn"},
                                                             {1, 0, 4, "guildShop"},
                                                             {0, 0, 1, "btnJoinMass"},
                                                             {0, 0, 0, "guildShop"}}) {
        SCOPED_TRACE(sign);
        // Joining has filled these counts from the server. They are cleared so that only the three
        // of the case can decide.
        for (RedTip* other : {&tips().msgNums, &tips().giftNums, &tips().massDefense}) other->set(0);
        tips().applyNums.set(applications);
        tips().helpNums.set(helps);
        tips().massAttack.set(rallies);
        tap("UNION");
        EXPECT_TRUE(game.has(sign));
        // Asking again must neither change the page nor put a second one on top, which the single
        // tap on btnClose below would leave behind.
        _GSN(SHOW_GUILD_VIEW{});
        EXPECT_TRUE(game.has(sign)) << "it is open already";
        tap("btnClose");
        EXPECT_FALSE(game.has(sign));
    }
}

TEST_F(GuildHome, LeadersWriteToTheirMembersAndEverybodyOnTheBoard) {
    join();
    tap("UNION");
    tap("btnTranslate");
    EXPECT_THAT(game.text("notice.text"), HasSubstr("[en] Rally at dusk."));
    EXPECT_EQ(game.text("notice.translate"), "Translated");
    // The notice changes while its translation is shown. The new text must appear untranslated,
    // and the next tap must translate it afresh.
    _GPHP<HGuildProxy>()->setGuildMessage({.msg = "Rest tonight.", .type = "inner"});
    game.pass(0.5s);
    EXPECT_EQ(game.text("notice.text"), "Rest tonight.");
    tap("btnTranslate");
    EXPECT_EQ(game.text("notice.text"), "[en] Rest tonight.") << "the old translation doesn't count";

    std::string plan;
    // Thirty sentences make a notice far longer than usual, so that the layout has to stretch.
    for (int day = 1; day <= 30; ++day) plan += text::of("On day ", day, " we take another bridge. ");
    _GPHP<HGuildProxy>()->setGuildMessage({.msg = plan, .type = "inner"});
    game.pass(0.5s);
    EXPECT_GE(game.box("notice.text").y, game.box("notice.bg").y) << "its place grows with it";
    expectSoundScreen(game);

    tap("diplomacy.caption");
    EXPECT_EQ(tips().msgNums.get(), 0);
    // The tags must come out as they were typed, not be taken for formatting of the board.
    write("input", "We <b>agree</b>.");
    tap("chatBtn");
    expectSoundScreen(game);
    EXPECT_THAT(game.tree(), HasSubstr("We <b>agree</b>."));
    EXPECT_EQ(dynamic_cast<TextField&>(game.part("input")).text(), "");
    tap("btnClose");

    tap("posChange");
    write("msg", "Meet at the <river>");
    // 600 is refused with a prompt and the dialog stays open, so that x can be corrected to 140 in
    // place.
    write("x", "600");
    tap("btnSave");
    EXPECT_EQ(game.text("prompt"), _T("err_code_6").text);
    write("x", "140");
    tap("btnSave");
    tap("centerMessage");
    game.pass(3s);
    EXPECT_EQ(gSceneMgr->getScene().getSceneId(), SceneId::WorldScene);
    // Only x was written, so y keeps its 256 and the map is centred on 140, 256.
    EXPECT_EQ(gWorldMgr->getLastCenterMeshId(), (MeshId{140, 256}));
    open(SHOW_GUILD_VIEW{});
    tap("wonder_101.btnEnter");
    EXPECT_FALSE(game.has("btnMain")) << "the map lies behind";
}

TEST_F(GuildHome, APlainMemberEditsNothingAndSeesNoApplications) {
    join(G_M_Status::Member);
    // Three applications wait, yet the tap must only prompt. The count staying at 3 shows that
    // they aren't taken as read.
    tips().applyNums.set(3);
    tap("UNION");
    EXPECT_FALSE(game.has("posChange") || game.has("btnEdit"));
    tap("apply");
    EXPECT_EQ(game.text("prompt"), _T("clan_function_20").text);
    EXPECT_EQ(tips().applyNums.get(), 3);
}

TEST_F(GuildHome, ARallyIsFoundOnItsSide) {
    join();
    tap("UNION");
    open(SHOW_GUILD_MASS_VIEW{});
    EXPECT_TRUE(game.has("rally_1001") && !game.has("guildShop"))
        << "who asks for the rallies sees their tab";
    tap("btnHelpMember");
    expectSoundScreen(game);
    EXPECT_TRUE(game.has("rally_1002") && !game.has("rally_1001"));
    // Leaving the page and coming back must not reset the side to the one that is shown first.
    tap("btnMain");
    tap("btnMass");
    EXPECT_EQ(game.text("rally_1002.nameRed"), "[HLW]Gruff") << "the side is still the chosen one";
    tap("rally_1002.btnBlue");
    EXPECT_FALSE(game.has("btnMass"));
    tap("btnJoin");
    EXPECT_EQ(game.text("desc"), _T("rally_function_55").text) << "Ysolde has room for troops";
}

TEST_F(GuildHome, MembersWhomAnotherPageListsGoWithIt) {
    join();
    tap("UNION");
    tap("btnHelp");
    tap("stationedBtn");
    EXPECT_TRUE(game.has("grade_R5"));
    // The list of members was opened from the help page and lies above the home, so removing the
    // home has to take it along.
    _GSN(REMOVE_GUILD_VIEW{});
    EXPECT_FALSE(game.has("grade_R5"));
}

TEST_F(GuildHome, AWonderWhoseTimeIsOverIsAskedForOnce) {
    join();
    game.server.with([&](localserver::World& world) {
        // The end must fall after the first answer. Rounding down costs less than a second, so
        // more than 2 s remain, and the tap and the pause below use 1.7 s. At 10.9, for example,
        // the end is 13 and the count is taken at 12.6.
        world.shared["cells"]["128,256"]["info"].set("pkEndTime", std::floor(game.clock.now()) + 3);
    });
    tap("UNION");
    game.pass(1s);
    const auto asked = game.server.received("My_GUILD").size();
    // The question sent at the end is refused, so the countdown has nothing new to show. Exactly
    // one more request in ten seconds proves that the screen doesn't repeat it while the time
    // stands at zero.
    game.server.upset("My_GUILD", {.refusal = "word_notAllowed"});
    game.pass(10s);
    EXPECT_EQ(game.server.received("My_GUILD").size(), asked + 1);
    EXPECT_EQ(game.text("wonder_101.timeStr"), "00:00:00");
    tap("btnClose");
    tap("UNION");
    EXPECT_EQ(game.text("wonder_101.timeStr").substr(0, 2), "22") << "the next fight";
}

TEST_F(GuildHome, OnlyPagesOfOtherGuildsOpenForWhoHasNone) {
    game.login();
    // Without a guild neither the home nor the ranking opens, even though the second message
    // carries a guild's id.
    open(SHOW_GUILD_VIEW{});
    open(SHOW_GUILD_HERO_RANKING_VIEW{{.guildId = "1"}});
    EXPECT_FALSE(game.has("btnMain") || game.has("ListView_3"));
    // The same id works once the message also brings the names and the flag. The player's own
    // place is left out, as he isn't in that guild.
    open(
        SHOW_GUILD_HERO_RANKING_VIEW{{.guildId = "1", .guildName = "Ravens", .guildShortName = "RAV"}, true});
    EXPECT_EQ(game.text("unionName"), "[RAV]Ravens");
    EXPECT_TRUE(game.has("rank_u1.rank_1") && !game.has("myrank"));
    expectSoundScreen(game);
}

TEST_F(GuildHome, WhoIsPutOutLosesAllItsScreens) {
    join();
    tap("UNION");
    tap("guildPower");
    EXPECT_EQ(game.text("myrank"), "Place 4");
    // The push arrives while the ranking lies above the home. Both must go, and the red tips must
    // be emptied with them.
    game.server.push("Ack_Be_Kicked_Guild", {});
    game.pass(1s);
    EXPECT_FALSE(game.has("myrank") || game.has("btnMain") || game.has("guildShop"));
    EXPECT_EQ(tips().totalNums.get(), 0);
}
