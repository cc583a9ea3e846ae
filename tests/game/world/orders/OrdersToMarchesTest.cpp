// Orders while the gate is away: none is lost without a word, and each can be given again. Those that cost
// the shield ask first.

#include "game/world/orders/OrdersToMarches.h"

#include "core/language/LangManager.h"
#include "game/buffs/HCityIncreaseCommand.h"
#include "game/cityfunctions/embassy/SEmbassyCommand.h"
#include "game/guild/GuildGame.h"
#include "game/world/SWonderCommand.h"
#include "game/world/SWorldProxy.h"
#include "game/world/TestWorld.h"
#include "net/ProxyManager.h"
#include "net/TestNet.h"
#include "net/http/GameNetwork.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(Orders, EachSaysWhetherItHasLeft) {
    TestNet net;
    net.enterGate();
    const auto& world = *_GPSP<SWorldProxy>();
    const auto& wonders = *_GPSP<SWonderProxy>();
    // Kept as functions, because each order is given twice: once with the socket closed and once
    // after the connection is back.
    const std::function<bool()> orders[] = {
        [&] {
            return world.requestDeliveryDesignPos({2, 4}, "TRANSFER_DESIGNATED");
        },
        [&] { return world.requestDeliveryRandPos(); },
        [&] { return world.requestLaunchMarch({}); },
        [&] { return world.requestMarchAccelerate("m1", "SPD_M1"); },
        [&] { return world.requestMarchRecall("m1"); },
        [&] { return world.goBackCollectRes(1, 2, 4); },
        [&] { return world.goBackStationed(1, 2, 4); },
        [&] { return world.goBackReinforce(1, 2, 4); },
        [&] { return world.goBackCamp(1, 2, 4); },
        [&] { return world.requestCancleMass("r1"); },
        [&] { return world.requestPublisherRepatriate("r1", "u2"); },
        [&] { return wonders.requestWonderRepatriateArmy(1, 101, "u2"); },
        [&] { return wonders.requestWonderDissolution(1, 101); },
        [&] { return wonders.requestWonderWithdrawBySelf(1, 101, "u1"); },
        [&] { return wonders.requestWonderChangeLeader(1, 101); },
        [&] { return _GPSP<SEmbassyProxy>()->requestRepatriate(SEmbassyProxy::StationedForce); },
    };
    for (std::size_t i = 0; i < std::size(orders); ++i) {
        // The second attempt of the round before went through, so the socket has to be closed anew
        // for each order.
        gProxyManager->closeSocket();
        EXPECT_FALSE(orders[i]()) << i;
        EXPECT_EQ(net.prompt(), _T("tcp_msg_10012").text) << i;
        // Half a second is enough for the connection to return, after which the same call must
        // succeed.
        net.pass(0.5);
        EXPECT_TRUE(orders[i]()) << i;
    }
}

TEST(Orders, AMarchThatCannotLeaveKeepsItsWindowAndTheShield) {
    TestWorld game;
    const auto& boosts = *_GPHC<HCityIncreaseCommand>();
    const auto& marches = _GPSC<SWorldCommand>()->marchQueueData();
    // The player may already have marches, so the test compares with this number instead of
    // expecting none.
    const auto before = marches.size();
    constexpr MeshId gruff{90, 200};
    game.open(MOVE_MAP_NODE{gruff});
    game.pass(1s);
    game.open(SHOW_INVESTIGATIONVIEW{{{1, gruff}}});
    game.press("btnScout");
    // The socket closes between the question and the answer, so the order fails at its last step,
    // after the player has agreed to lose the shield. Window, shield and queue must then be as
    // they were.
    gProxyManager->closeSocket();
    game.press("btn1");  // the shield may go
    EXPECT_TRUE(game.has("btnScout"));
    EXPECT_TRUE(boosts.checkHaveShield());
    EXPECT_EQ(marches.size(), before);

    game.pass(1s);
    game.press("btnScout");
    game.press("btn1");
    EXPECT_FALSE(game.has("btnScout"));
    EXPECT_FALSE(boosts.checkHaveShield());
    EXPECT_EQ(marches.size(), before + 1);
}

TEST(Orders, WhoeverJoinsARallyFromTheCityKeepsTheShieldUntilTheServerEndsIt) {
    TestGame game;
    game.login("veteran");
    joinGuild(game, G_M_Status::Member);
    const auto joinRally = [&] {
        // The way from the city to the march button; the pause after each tap gives the next
        // window time to open.
        for (const char* button :
             {"UNION", "btnMass", "rally_1001.btnBlue", "btnJoin", "btnQuick", "btnMarch"}) {
            game.tap(button);
            game.pass(0.7s);
        }
        game.tap("btn1");  // the shield may go
    };
    // Client and server must agree. The wait comes first, so that a client whose line was cut has
    // reconnected and heard the server's state.
    const auto expectShield = [&](bool isUp) {
        game.pass(11s);  // the gate is back
        EXPECT_EQ(_GPHC<HCityIncreaseCommand>()->checkHaveShield(), isUp);
        game.server.with([&](localserver::World& world) {
            const Data& state = world.accounts.at(gNetwork->getToken()).state;
            EXPECT_EQ(state["more"]["boosts"].has("SHIELD_1"), isUp);
        });
    };
    const auto limitRally = [&](int soldiers) {
        game.server.with([&](localserver::World& world) {
            world.shared["rallies"]["1001"]["publisher"].set("total", soldiers);
        });
    };
    // A rally with room for 0 soldiers makes the server refuse the join, so the shield stays
    // although the player has agreed to lose it.
    limitRally(0);
    joinRally();
    expectShield(true);
    limitRally(5000);

    // The order and two heartbeats go unanswered, so the line is dead without having been closed.
    // The minute in the background passes on the clock alone, and the server is calm again before
    // the app returns, so that it can reconnect.
    game.server.upset("Req_March", {.silent = true});
    game.server.upset("Req_Empty_Heart", {.silent = true}, 2);
    joinRally();
    game.window().post(WindowChange::Background);
    game.pass(1s);
    game.clock.pass(60);
    game.server.calm();
    game.window().post(WindowChange::Foreground);
    game.pass(1s);
    EXPECT_EQ(game.text("prompt"), _T("tcp_msg_order").text) << "the line was dead when he left";
    expectShield(true);

    // Here the order does reach the server, and the connections drop before the late answer. The
    // client has to learn from the server after reconnecting that the shield has ended.
    game.server.upset("Req_March", {.late = 5});  // its answer is lost with the line
    joinRally();
    game.server.dropConnections();
    expectShield(false);
}

TEST(Orders, ANestCostsNoShield) {
    TestWorld game;
    const auto& cells = _GPSC<SWorldCommand>()->mapData();
    const auto nest =
        std::ranges::find(cells, TerrainType::Nest, [](const auto& cell) { return cell.second.type; });
    ASSERT_NE(nest, cells.end());
    game.open(SHOW_INVESTIGATIONVIEW{{{1, nest->second.meshId()}}});
    game.press("btnScout");
    // Neither the question nor the window is there: the scout has left at once, without the player
    // being asked about the shield.
    EXPECT_FALSE(game.has("btn1"));
    EXPECT_FALSE(game.has("btnScout"));
    EXPECT_TRUE(_GPHC<HCityIncreaseCommand>()->checkHaveShield());
}

TEST(Orders, AShieldThatCannotBeAskedForDisturbsNobody) {
    constexpr auto boosts = "CityAction.boosts";
    TestWorld game;
    game.window().post(WindowChange::Background);
    game.pass(1s);
    const auto before = game.server.received(boosts).size();
    // Three requests fail with status 500. All are used up within two seconds of the return, the
    // player sees no prompt, and the fourth request succeeds.
    game.server.upset(boosts, {.status = 500}, 3);
    game.window().post(WindowChange::Foreground);
    game.pass(2s);
    EXPECT_EQ(game.server.received(boosts).size(), before + 3);
    EXPECT_FALSE(game.has("restartPrompt"));
    game.pass(30s);
    // Exactly one more in 30 seconds: the client keeps asking after a failure and stops at the
    // first answer.
    EXPECT_EQ(game.server.received(boosts).size(), before + 4) << "until the server answers";
}
