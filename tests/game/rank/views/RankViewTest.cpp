// The ranking screen, played by taps.

#include "game/SoundScreen.h"
#include "game/chat/ChatMessages.h"
#include "game/lord/LordGame.h"
#include "game/rank/PagedRanking.h"
#include "ui/screens/NotificationCenter.h"

#include <gtest/gtest.h>

namespace {

// Each test starts with the ranking already open for the veteran. The member game is built before
// the constructor's body runs, so the message that opens the screen finds a running game.
class RankViewTest : public testing::Test {
protected:
    RankViewTest() {
        _GSN(SHOW_RANKVIEW{});
        game.pass(0.7s);
    }
    void tap(const std::string& name) {
        game.tap(name);
        game.pass(0.7s);
    }
    /// Far past the end, which asks for the next page.
    void pull() {
        // The count of requests tells whether a drag had an effect. The loop ends at the first new
        // request, or after twelve drags if the list has no further page, so a pull at the end of
        // a ladder returns as well.
        const std::size_t before = asked();
        for (int drags = 0; drags < 12 && asked() == before; ++drags) {
            game.drag("list", {0, 300});
            game.pass(0.7s);  // the request reaches the server, and its answer lifts the mask
        }
    }
    std::size_t asked() { return game.server.received("Rank_View").size(); }

    LordGame game{"veteran"};
};

}  // namespace

TEST_F(RankViewTest, ALadderIsReadPageByPageToItsEnd) {
    EXPECT_EQ(game.text("own"), "My rank: 4");
    pull();
    EXPECT_EQ(asked(), 1u) << "this one has a single page";
    // The ladder grows to 45 seats on the server before the client first asks for this kind. The
    // added seats are empty records, which is enough to count places.
    game.server.with([](localserver::World& world) {
        std::vector<Data> seats = world.shared["ladders"]["crossArena"]["seats"].values();
        seats.resize(45);
        world.shared["ladders"]["crossArena"].set("seats", Data::list(seats));
    });
    tap("kind3");
    EXPECT_EQ(game.text("place1.guild"), "Guild: Ravens of the Pass");
    EXPECT_FALSE(game.has("place21"));
    pull();
    EXPECT_TRUE(game.has("place21"));
    pull();
    // The page before was the last one, so this pull sends nothing. The four requests are the one
    // at the opening, the first page of kind3 and the two pulls that found a page.
    pull();
    EXPECT_EQ(asked(), 4u);
    EXPECT_TRUE(game.has("place45"));
    expectSoundScreen(game);
    tap("kind1");
    tap("kind3");
    EXPECT_EQ(asked(), 4u) << "what was shown is still there";
}

TEST_F(RankViewTest, RowsLeadToLordsAndGuilds) {
    tap("place2");
    EXPECT_TRUE(game.has("btnMore")) << "another lord's profile";
    game.tap("btnClose");
    game.pass(0.7s);
    tap("tab2");
    tap("kind3");
    EXPECT_EQ(game.text("place1.guild"), "President: Aldous");
    expectSoundScreen(game);
    tap("place1");
    expectSoundScreen(game);
    EXPECT_EQ(game.server.received("GET_GUILD_VIEW_INFO").size(), 1u);

    // The open screen must ask the server again, and its newest request has to carry the type from
    // this message.
    _GSN(UPDATE_RANKVIEW{.index = 1, .type = 3});
    game.pass(0.5s);
    EXPECT_EQ(game.server.received("Rank_View").back()["type"].whole(), 3);
}

TEST(PagedRanking, LaterPagesBringTheirPlaces) {
    PagedRanking ranking;
    // These rows have no rank of their own, so they are numbered by their position: a is 1 and b
    // is 2, the highest key.
    const Data first = Data::list({Data::map({{"uid", "a"}}), Data::map({{"uid", "b"}})});
    EXPECT_EQ(ranking.take(Data::map({{"page", 1}, {"page_max", 2}, {"rank_list", first}})).rbegin()->first,
              2);
    EXPECT_EQ(ranking.ownPlace(), std::nullopt);
    EXPECT_TRUE(ranking.hasNextPage());
    // These rows bring their ranks, once as text and once as a number, and in the wrong order.
    // They are filed by rank, so c is found at 3 although it comes second.
    const Data second =
        Data::list({Data::map({{"uid", "d"}, {"rank", "4"}}), Data::map({{"uid", "c"}, {"rank", 3}})});
    const auto rows =
        ranking.take(Data::map({{"page", 2}, {"page_max", 2}, {"my_rank", 9}, {"rank_list", second}}));
    EXPECT_EQ(rows.at(3)["uid"], "c");
    EXPECT_EQ(ranking.ownPlace(), std::nullopt) << "only the first page tells";
    EXPECT_FALSE(ranking.hasNextPage());
}
