/*
 * Follows one lord through a whole stay in Camelot against the local server: he enters, moves,
 * changes his look, loses the connection, is entered anew and leaves. The checks read both sides,
 * the players handed to the callback and the requests that the server received. The callback given
 * to login() stays in use, as it is called again after the reconnect.
 */
#include "game/camelot/avatars/CamelotMgr.h"

#include "game/TestGame.h"
#include "game/lord/UserLordMgr.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {

class CamelotMgrTest : public testing::Test {
protected:
    CamelotMgrTest() { game.login(); }
    std::size_t requests(const char* name) { return game.server.received(name).size(); }

    TestGame game;
    Scope scope;
};

}  // namespace

TEST_F(CamelotMgrTest, HeEntersAmongTheOtherLordsAndAgainAfterACutConnection) {
    std::vector<MapPlayer> there;
    int entered = 0;
    const auto enter = [&] {
        gCamelotMgr->login([&](const CamelotPlayers& players) { there = players.list, ++entered; });
    };
    enter();
    // A second login before the first is answered adds neither a request nor a call of the
    // callback.
    enter();
    game.pass(1s);
    ASSERT_EQ(entered, 1);
    const auto aldous = std::ranges::find(there, "Aldous", &MapPlayer::n);
    ASSERT_NE(aldous, there.end());
    EXPECT_EQ(aldous->look(), (AvatarLook{.clothes = 1004, .mount = 501, .wing = 1204, .weapon = 1104}));
    EXPECT_EQ(aldous->title, "TT10");
    EXPECT_EQ(aldous->g, "Ravens of the Pass");

    gCamelotMgr->actorMove({{51, 60}, {52, 61}});
    gCamelotMgr->actorChange({.clothes = 1001, .weapon = 1101});
    game.pass(0.5s);
    const Data first = game.server.received("CAMELOT_ENTER").front();
    EXPECT_EQ(first["u"].text(), gLordMgr->getLordUid());
    EXPECT_EQ(first["x"].whole(), 50);
    // Lists in Data count from 1 here, so index 2 is the second point, {52, 61}.
    EXPECT_EQ(game.server.received("CAMELOT_MOVE").front()["pt"][2]["y"].whole(), 61);
    EXPECT_EQ(game.server.received("CAMELOT_CHANGE").front()["c"].whole(), 1001);

    game.server.dropConnections();
    game.pass(12s);
    EXPECT_EQ(entered, 2);
    EXPECT_EQ(requests("CAMELOT_ENTER"), 2u) << "one for each connection";
    gCamelotMgr->leave();
    // As long as the wait that brought the second entry, so a further one would show.
    game.pass(12s);
    EXPECT_EQ(requests("CAMELOT_ENTER"), 2u);
    EXPECT_THROW(gCamelotMgr->registerActorMove(scope, {}), std::invalid_argument);
}
