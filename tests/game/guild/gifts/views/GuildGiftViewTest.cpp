/*
 * Plays the guild's gift page: opening boxes, clearing them away, and boxes that arrive or run out
 * while it is shown. The fixture's constructor logs in and joins, and a test then places its boxes
 * and opens the page. Box times are set relative to the server's clock, so they hold whenever the
 * test runs.
 */
#include "core/ServerClock.h"
#include "game/SoundScreen.h"
#include "game/guild/GuildGame.h"
#include "game/guild/GuildMessages.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

class GuildGifts : public testing::Test {
protected:
    GuildGifts() {
        game.login();
        joinGuild(game);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(1s);
    }
    void open() {
        _GSN(SHOW_GUILD_VIEW{});
        game.pass(1s);
        tap("gift");
    }

    TestGame game;
};

}  // namespace

TEST_F(GuildGifts, ABoxIsOpenedAndClearedAway) {
    const double now = getServerTime();
    giveBox(game, "open",
            Data::map({{"item", "UB202"}, {"time", now + 9000}, {"reward", Data::map({{"SPD2", 2}})}}));
    giveBox(game, "expired", Data::map({{"type", 1}, {"item", "UB203"}, {"time", now - 60}}));
    open();
    expectSoundScreen(game);
    // A greater y stands higher: the box that can be opened leads, the expired one follows and the
    // one with its reward already taken is last.
    EXPECT_GT(game.box("gift_n1").y, game.box("gift_expired").y);
    EXPECT_GT(game.box("gift_expired").y, game.box("gift_open").y) << "open boxes stand last";
    EXPECT_TRUE(game.has("gift_open.reward_SPD2"));
    const double before = gUser->getItem("SPD2");
    tap("gift_n1.btnOpen");
    EXPECT_EQ(gUser->getItem("SPD2"), before + 1);
    game.pass(5s);
    tap("gift_expired.btnErase");
    EXPECT_FALSE(game.has("gift_expired"));
    // Clears in one tap what the single button has left: n1, opened above, and the box that came
    // already open.
    tap("eliminateBtn");
    EXPECT_TRUE(game.has("nothing"));
    expectSoundScreen(game);
    // With an empty list the button must not send anything to the server.
    tap("getAllBtn");
    EXPECT_EQ(game.server.received("Open_All_Guild_Gift").size(), 0u);
}

TEST_F(GuildGifts, ABoxThatArrivesJoinsTheOpenList) {
    open();
    giveBox(game, "b7", Data::map({{"type", 1}, {"item", "UB205"}, {"time", getServerTime() + 60}}));
    EXPECT_TRUE(game.has("gift_b7.btnOpen"));
}

TEST_F(GuildGifts, ABoxRunsOutBeforeThePlayersEyes) {
    // Opening the page uses two of these four seconds, so the box can still be opened at first.
    // Five seconds later its button has changed without a new visit.
    const double end = getServerTime() + 4;
    game.server.with([&](localserver::World& world) {
        for (auto& [token, account] : world.accounts)
            account.state["more"]["guild"]["gifts"]["n1"].set("time", end);
    });
    open();
    EXPECT_TRUE(game.has("gift_n1.btnOpen"));
    game.pass(5s);
    EXPECT_TRUE(game.has("gift_n1.btnErase") && !game.has("gift_n1.btnOpen"));
    EXPECT_EQ(game.text("gift_n1.time"), _T("word_Expired").text);
}
