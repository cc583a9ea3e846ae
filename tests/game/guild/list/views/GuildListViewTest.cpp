/*
 * Plays the list of guilds for a player who has none: paging, searching, founding and joining. The
 * fixture opens the list once, and the tests follow the way from a row to the guild's card and on
 * to membership, which they read from HGuildCommand. However the player becomes a member, the list
 * has to close. Changes made directly in the server's world stand for what happens without his
 * doing.
 */
#include "engine/Engine.h"
#include "engine/nodes/Touches.h"
#include "game/guild/GuildGame.h"

#include <gtest/gtest.h>

namespace {

// The game and the helpers for tapping and typing are inherited from GuildPlayer.
class GuildLists : public testing::Test, protected GuildPlayer {
protected:
    GuildLists() {
        game.login("veteran");
        openGuildList();
    }
    // Drags the list and waits for the answer. A positive way asks for the next page, a negative
    // one for the page before.
    void pull(float way) {
        game.drag("list", {0, way}, 0.5s);
        game.pass(1s);
    }
    HGuildCommand& guild() { return *_GPHC<HGuildCommand>(); }
};

}  // namespace

TEST_F(GuildLists, ShowsAPageAtATimeAndKeepsASearchApart) {
    EXPECT_TRUE(game.has("guild_1"));
    EXPECT_EQ(game.text("guild_1.name"), "[RAV]Ravens of the Pass");
    EXPECT_FALSE(game.has("guild_1.language"));
    EXPECT_TRUE(game.has("guild_4.language"));
    EXPECT_FALSE(game.has("guild_6"));
    pull(-150);
    EXPECT_TRUE(game.has("guild_1")) << "there is nothing before the first page";
    pull(200);
    // The new page replaces the old one instead of growing below it, so guild_1 is gone.
    EXPECT_TRUE(game.has("guild_6"));
    EXPECT_FALSE(game.has("guild_1"));

    type("searchName", "oak");
    tap("btnSearch");
    EXPECT_TRUE(game.has("guild_2"));
    EXPECT_FALSE(game.has("guild_1"));
    tap("btnClearName");
    type("searchName", "nobody");
    tap("btnSearch");
    EXPECT_TRUE(game.has("nothing"));
    pull(200);
    EXPECT_TRUE(game.has("guild_1")) << "a search leads back to the first page";
}

TEST_F(GuildLists, SearchesByALanguage) {
    tap("btnLanguage");
    tap("language_de");
    tap("btnConfirm");
    EXPECT_EQ(game.text("guildList.language"), "Deutsch");
    tap("btnSearch");
    EXPECT_TRUE(game.has("guild_4") && game.has("guild_6"));
    EXPECT_FALSE(game.has("guild_1"));
    tap("btnClearLanguage");
    tap("btnSearch");
    EXPECT_TRUE(game.has("guild_1"));
}

TEST_F(GuildLists, TheFounderIsToldAboutHisNamesAndOwnsTheGuild) {
    tap("btnCreate");
    // The field keeps three letters, RAV, which guild_1 already bears. That is why three presses
    // of Backspace empty it further down.
    type("guildShortName", "RAVEN");
    EXPECT_EQ(game.text("illegalTips1"), "Another guild uses this already.");
    type("guildName", "Badgers");
    // Each name is judged by itself: the full one is accepted while the short one is still marked
    // as taken.
    EXPECT_TRUE(game.has("legalTips2") && game.has("illegalTips1"));
    tap("btnChangeLanguage");
    tap("language_fr");
    tap("btnConfirm");
    tap("guildShortName");
    for (int i = 0; i < 3; ++i) game.key("Backspace");
    game.type("BDG");  // the tap on the button ends the typing
    tap("createGuild.btnCreate");
    ASSERT_TRUE(guild().hasGuild());
    const auto& own = *guild().selfGuild().data;
    EXPECT_EQ(own.guildName + own.guildShortName + own.lang, "BadgersBDGfr");
    EXPECT_EQ(own.status, G_M_Status::Leader);
    EXPECT_FALSE(game.has("guildList"));
}

TEST_F(GuildLists, TheCardOfAGuildIsTheWayIn) {
    tap("guild_2.btnJoin");
    EXPECT_EQ(game.text("guildPublic.leader"), "President: Hedda");
    EXPECT_EQ(game.text("publicMessage.text"), "We ask little and keep our word.");
    EXPECT_EQ(game.text("joinBtn"), "Apply");
    // The place of the button is noted before the list of members covers it. The touch then goes
    // to that point on the screen instead of to a named part, so whatever lies on top receives it.
    const Vec2 cross = game.box("guildPublic.btnClose").centre();
    tap("guildPublic.member");
    engine().touches().tap(cross);
    game.pass(0.5s);
    EXPECT_TRUE(game.has("guildPublic")) << "out of reach below the list of members";
    _GSN(REMOVE_GUILD_MEMBER_VIEW{});
    // This guild decides on its applicants, so the tap makes nobody a member and the list stays.
    // guild_4 below takes him at once.
    tap("joinBtn");
    EXPECT_FALSE(guild().hasGuild());
    EXPECT_TRUE(game.has("guildList")) << "he may apply elsewhere, too";
    tap("guild_4.btnJoin");
    EXPECT_EQ(game.text("mainLanguage"), "Language: Deutsch (German)");
    tap("joinBtn");
    EXPECT_EQ(guild().getGid(), "4");
    EXPECT_FALSE(game.has("guildList"));
}

TEST_F(GuildLists, WhoIsAMemberWithoutKnowingItHearsOfItAtTheNextTry) {
    const std::string uid = gUser->getModuleData("lordInfo")["uid"].text();
    game.server.with([&](localserver::World& world) {
        // Enters the player as a member behind the client's back. The record is cloned from an
        // existing member so that it is complete and isn't shared between two ids.
        const Data members = world.shared["guilds"]["2"]["members"];
        Data(members).set(uid, members.values().front().clone());
    });
    tap("guild_4.btnJoin");
    tap("joinBtn");
    // He asked for guild 4, but the answer tells him of guild 2, and the client has to take that
    // over.
    EXPECT_EQ(guild().getGid(), "2");
    EXPECT_FALSE(game.has("guildList"));
}

TEST_F(GuildLists, TheListClosesForWhoIsLetInWhileHeReadsIt) {
    tap("guild_2.btnJoin");
    tap("joinBtn");
    // Long enough for guild 2 to accept him. No tap follows, so the list must close by itself.
    game.pass(65s);
    EXPECT_TRUE(guild().hasGuild());
    EXPECT_FALSE(game.has("guildList"));
}
