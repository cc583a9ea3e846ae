// What members do for each other, played by taps.

#include "base/Json.h"
#include "core/ServerClock.h"
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/SoundScreen.h"
#include "game/city/CityMgr.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMgr.h"
#include "game/lord/LordGame.h"
#include "game/redtips/RedTips.h"
#include "game/world/WorldMessages.h"
#include "localserver/login/Accounts.h"
#include "ui/widgets/QVProgressBar.h"

#include <gtest/gtest.h>

#include <optional>

namespace {

// Gives the tests a veteran who has joined the guild. The screens are opened by posting their
// messages or by tapping, with a second of game time after each for answers and movement.
class GuildHelpScreens : public testing::Test {
protected:
    // Members are built before the constructor's body runs, so the game is ready when he joins.
    GuildHelpScreens() { joinGuild(game); }

    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }
    template <class Show>
    void open(const Show& show) {
        _GSN(show);
        game.pass(1s);
    }
    const HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }

    LordGame game{"veteran"};
};

}  // namespace

TEST_F(GuildHelpScreens, HelpsBringGoldUntilNobodyNeedsThem) {
    open(SHOW_GUILD_HELP_VIEW{});
    const Rect picture = game.box("accelerateBtn");
    engine().touches().tap({picture.right() + 100, picture.y});  // its whole card opens the page
    game.pass(1s);
    const std::string first = "help_" + guild().getHelpList().begin()->first;
    // The first tap is refused and must leave the button usable. Of the three quick taps that
    // follow just one may reach the server, which makes two requests in all.
    game.server.upset("Help_One", {.refusal = "word_notAllowed"});
    tap(first + ".btnHelp");
    // Taken once and tapped without time passing in between, so the taps come before any answer
    // could remove the entry.
    const Vec2 button = game.box(first + ".btnHelp").centre();
    for (int taps = 0; taps < 3; ++taps) engine().touches().tap(button);
    game.pass(1s);
    EXPECT_EQ(game.server.received("Help_One").size(), 2u)
        << "once more after a refusal, however often he taps";
    EXPECT_FALSE(game.has(first));
    EXPECT_EQ(guild().selfGuild().data->guildGold, 100);
    EXPECT_EQ(gRedTips->guild.helpNums.get(), 2);
    tap("btnHelpAll");
    EXPECT_TRUE(game.has("noHelp"));
    // One help has brought 100 gold; the two remaining ones bring it to 300.
    EXPECT_EQ(dynamic_cast<QVProgressBar&>(game.part("goldBar")).text().text(), "300/1.0k");
    game.pass(2s);
    expectSoundScreen(game);
}

TEST_F(GuildHelpScreens, TheOwnRequestCountsMembersAndTheGoddess) {
    // The help is asked for a work that is already running, since the request is tied to its slot.
    const int slot = gCityMgr->queues.getQueueInfo().begin()->second.build_idu;
    gGuildMgr->help.askGroupHelp(slot, G_H_Help::Building);
    game.pass(1s);
    open(SHOW_GUILD_GOD_HELP_VIEW{});
    const std::string uid = gUser->getModuleData("lordInfo")["uid"].text();
    const auto helps = [&] {
        // The entry's name is built like the request's id: user, then 1 for a building, then the
        // slot.
        return dynamic_cast<QVProgressBar&>(game.part(text::of("help_", uid, "_1_", slot, ".bar")))
            .text()
            .text();
    };
    EXPECT_EQ(helps(), "0/10");
    const Data info =
        Data::map({{"fid", uid}, {"type", 1}, {"idu", slot}, {"end_time", getServerTime() + 600}});
    // One message has two effects: the bar counts one more help, and the queue takes over the end
    // time it carries, 600 seconds from now.
    game.server.push("Ack_Union_Goddess_Help", Data::map({{"msg", writeJson(Data::map({{"info", info}}))}}));
    game.pass(0.5s);
    EXPECT_EQ(helps(), "1/10");
    EXPECT_NEAR(gCityMgr->queues.getQueueInfo().begin()->second.time, getServerTime() + 600, 2);

    tap("btnClose");
    game.server.with([&](localserver::World& world) {
        Data guild = world.shared["guilds"]["1"];
        for (Data request : guild["helps"][uid].values()) {
            // The request is made to look 306 seconds old with three helps counted. The expected 5
            // is these 3 and two more from the goddess.
            request.set("start_time", getServerTime() - 306);
            request.set("current", 3);
            // Listing the members as having helped keeps them from adding to the count while the
            // page opens.
            Data helpers = guild["members"].clone();  // none of them helps any more
            helpers.set(uid, {});
            request.set("helpers", helpers);
        }
    });
    open(SHOW_GUILD_GOD_HELP_VIEW{});
    EXPECT_EQ(helps(), "5/10") << "she has helped twice";
}

TEST_F(GuildHelpScreens, TheGoddessIsRaisedForDiamondsAndRests) {
    open(SHOW_GUILD_GOD_HELP_VIEW{});
    tap("btnLevelUp");
    EXPECT_EQ(game.text("vipNeeded.text"), _T("copy_tips11", 4).text);
    tap("vipNeeded.btnClose");

    // The level is written on the server and on the player's side, as the test sends no message
    // that would carry it over.
    game.onServer([](Data state) { state["user_info"].set("vip_lv", 4); });
    gUser->getUserInfo().set("vip_lv", 4);
    const double diamonds = gUser->getItem("D");
    tap("btnLevelUp");
    tap("btn1");
    EXPECT_EQ(gUser->getItem("D"), diamonds - 150);
    EXPECT_EQ(game.text("level"), "Lv.4");
    // Compares hours and minutes and leaves out the seconds, which go on changing. A second after
    // the start ten minutes already read as nine.
    EXPECT_EQ(game.text("btnLevelUp").substr(0, 5), "00:09") << "counts down at once";
    game.pass(600s);
    EXPECT_EQ(game.text("btnLevelUp"), _T("word_upgrade").text);

    tap("btnGodRules");
    expectSoundScreen(game);
}

TEST_F(GuildHelpScreens, TroopsGoOnlyWhereAnEmbassyHasRoom) {
    // Stays empty until a march is asked for, so the test can tell a refused tap from an accepted
    // one.
    std::optional<SHOW_ACTIONVIEW> march;
    gNotificationCenter->addEventListener<SHOW_ACTIONVIEW>(
        game.scope, [&](const SHOW_ACTIONVIEW& asked) { march = asked; });
    constexpr MeshId ysolde{114, 236}, corwin{126, 244}, tamsin{134, 238};

    open(SHOW_CHECK_GUILD_HELP_VIEW{.kingdom = 1, .meshId = tamsin});
    EXPECT_EQ(game.text("desc"), _T("rally_function_47").text);
    expectSoundScreen(game);
    tap("btnOk");
    EXPECT_FALSE(game.has("desc"));

    open(SHOW_CHECK_GUILD_HELP_VIEW{.kingdom = 1, .meshId = corwin});
    EXPECT_EQ(game.text("desc"), _T("rally_function_55").text);
    tap("btnOk");
    EXPECT_FALSE(march) << "it is full";
    // Unlike in the first case, the tap on the full embassy's view is followed by an explicit
    // removal, so that the next one starts afresh.
    open(REMOVE_CHECK_GUILD_HELP_VIEW{});

    open(SHOW_CHECK_GUILD_HELP_VIEW{.kingdom = 1, .meshId = ysolde, .name = "Ysolde"});
    // Map data arriving for a different cell must not disturb the open question about this one.
    open(SC_MAP_DETAIL_DATA{});  // of another cell
    tap("btnOk");
    // Ends the test here if nothing was asked, because the lines below read the optional's value.
    ASSERT_TRUE(march);
    EXPECT_EQ(march->canHelpNum, 5000);
    EXPECT_EQ(march->marchType, March_Type::MARCH_TP_HELP);
    EXPECT_FALSE(game.has("desc"));

    // Moves the veteran to another kingdom on the server, while the question below still concerns
    // a lord in kingdom 1.
    game.server.with(
        [](localserver::World& world) { localserver::accountOf(world, "veteran")->state.set("k", 2); });
    open(SHOW_CHECK_GUILD_HELP_VIEW{.kingdom = 1, .meshId = tamsin});
    EXPECT_EQ(game.text("desc"), _T("rally_function_47").text) << "also a lord of another world is told";
}
