// The connection to the gate: login, heartbeat, and what ends or mends it.

#include "core/ServerClock.h"
#include "core/language/LangManager.h"
#include "core/messages/GlobalEvent.h"
#include "engine/device/Phone.h"
#include "engine/nodes/Touches.h"
#include "game/world/WorldMessages.h"
#include "net/NetMessages.h"
#include "net/ProxyManager.h"
#include "net/TestNet.h"
#include "net/gate/HeartBeatMgr.h"
#include "net/gate/ProxyBase.h"
#include "net/gate/SHeartBeatCommand.h"
#include "net/gate/SLoginCommand.h"
#include "net/gate/SocketProxy.h"
#include "ui/dialogs/QVMsgBox.h"

#include <gtest/gtest.h>

namespace {

// Each test begins with a connection that has already logged in. The scope is declared after the
// net and so ends before it, taking its listeners along while the net still exists.
class GateTest : public testing::Test {
protected:
    GateTest() { net_.enterGate(); }

    // Counts from the start of the server, so the fixture's own login is included: 1 means that no
    // further login has followed.
    std::size_t count(const char* name) { return net_.server.received(name).size(); }
    static bool isConnected() { return gSocketProxy->getState() == SocketState::STATUS_ALREADY_CONNECTED; }

    TestNet net_;
    Scope scope_;
};

}  // namespace

TEST_F(GateTest, LogsInByItselfAndKeepsAsking) {
    const Data login = net_.server.received("Req_Login").at(0);
    EXPECT_EQ(login["token"].text(), "token");
    EXPECT_TRUE(gProxyManager->getSocketIsLoginSuccess());

    net_.pass(10);
    EXPECT_NEAR(count("Req_Empty_Heart"), 10, 1);
    // The clock is put wrong on purpose. That it is near the server's time again later shows that
    // the heartbeat has corrected it.
    gServerClock->resetServerTime(5);
    net_.pass(21);
    EXPECT_EQ(net_.server.received("Req_Heart_Beat").at(0)["sceneId"].whole(), 10000);
    EXPECT_NEAR(getServerTime(), net_.clock.now(), 3);
    EXPECT_EQ(count("Req_Login"), 1u);
}

TEST_F(GateTest, OneThatNoLongerAnswersIsConnectedAnew) {
    net_.server.upset("Req_Empty_Heart", {.silent = true});
    // After 6 seconds the silence is still borne; after 10 the second login has gone out.
    net_.pass(6);
    EXPECT_EQ(count("Req_Login"), 1u);
    net_.pass(4);
    EXPECT_EQ(count("Req_Login"), 2u);
    // Had the heartbeat of the old connection gone on beside the new one, about 10 pings would
    // come in these 5 seconds.
    const auto pings = count("Req_Empty_Heart");
    net_.pass(5);
    EXPECT_NEAR(count("Req_Empty_Heart") - pings, 5, 1) << "one heartbeat runs, not two";
}

TEST_F(GateTest, ALoginWithoutAnswerIsSentAgainOverANewConnection) {
    net_.server.upset("Req_Login", {.silent = true});
    gProxyManager->closeSocket();
    gProxyManager->connectSocket();
    net_.pass(HeartBeatMgr::loginPatience + 3);
    // One from the fixture, one that stays unanswered, and one over the connection that replaces
    // it.
    EXPECT_EQ(count("Req_Login"), 3u);
    EXPECT_GT(count("Req_Empty_Heart"), 0u);
}

TEST_F(GateTest, ALostOneComesBack) {
    int breaks = 0;
    gEvent->addTaskListener<SOCKET_BREAK_MSG>(scope_, [&](const auto&) { ++breaks; });
    net_.server.dropConnections();
    net_.pass(1);
    EXPECT_EQ(gSocketProxy->getState(), SocketState::STATUS_CLOSED);
    EXPECT_EQ(breaks, 1);
    net_.pass(10);
    EXPECT_TRUE(isConnected());
    EXPECT_EQ(count("Req_Login"), 2u);

    // The length is given because the text would otherwise end at its first zero. The message is
    // skipped without harm to the connection, as the push behind it still sets the time to 77.
    net_.server.pushBytes(std::string("\0\0\0\2xx", 6));  // too short for its head
    net_.server.push("ACK_Heart_Beat", Data::map({{"st", 77}}));
    net_.pass(0.2);
    EXPECT_NEAR(getServerTime(), 77, 1);
    // Bytes like these, unlike the short message before, end the connection.
    net_.server.pushBytes("\xff\xff\xff\xff");
    net_.pass(0.5);
    EXPECT_FALSE(isConnected());
}

TEST_F(GateTest, RestsInTheBackgroundUnlessAPurchaseIsAwaited) {
    const auto visit = [&](const char* event) {
        net_.phone.raise(event);
        net_.pass(0.3);
    };
    // The same event comes twice and only this flag differs, so the flag alone keeps the
    // connection open.
    gProxyManager->setPurchasePending(true);
    visit(Phone::toBackground);
    EXPECT_TRUE(isConnected());
    gProxyManager->setPurchasePending(false);
    visit(Phone::toBackground);
    EXPECT_EQ(gSocketProxy->getState(), SocketState::STATUS_CLOSED);
    visit(Phone::toForeground);
    EXPECT_TRUE(isConnected());
}

TEST_F(GateTest, ErrorsAreShown) {
    net_.server.push("ACK_ERROR_CODE", Data::map({{"code", 12}, {"msg", "abc"}}));
    net_.pass(0.2);
    // The prompt is the code followed directly by the message, and such an error leaves the
    // connection open.
    EXPECT_EQ(net_.prompt(), "12abc");
    EXPECT_TRUE(isConnected());
}

TEST_F(GateTest, WhoIsPlayedElsewhereWaitsForThePlayer) {
    net_.server.push("ACK_ERROR_CODE", Data::map({{"kick", 1}}));
    net_.pass(1);
    // Coming to the foreground normally reconnects; after a kick it must not. Only the tap on the
    // box's button leads on, back to the boot.
    net_.phone.raise(Phone::toForeground);
    net_.pass(1);
    EXPECT_FALSE(isConnected()) << "the other device plays on";
    EXPECT_EQ(gApp->takeWay(), MyApp::Way::On);
    const auto* box = dynamic_cast<QVMsgBox*>(net_.scene().child("fatalBox"));
    ASSERT_TRUE(box);
    net_.engine.touches().tap(box->getButtons().at(0)->getCenterRect().centre());
    net_.pass(0.2);
    EXPECT_EQ(gApp->takeWay(), MyApp::Way::ToBoot);
}

TEST_F(GateTest, NothingGoesOutBeforeTheLoginIsTaken) {
    net_.server.push("Ack_Login_Failued", Data::map());
    net_.pass(0.2);
    // An unchanged serial shows that the refused request was not even numbered.
    const auto serial = gNetworkRun->gateSerial;
    _GPSP<SHeartBeatProxy>()->requestHeartBeat();
    EXPECT_EQ(net_.prompt(), "error socket is not logined state");
    EXPECT_EQ(gNetworkRun->gateSerial, serial);
}

TEST_F(GateTest, AnOrderThatMayBeLostIsToldOf) {
    // True once the order has been handed to a connection, which does not mean that it arrived;
    // false when there is none.
    const auto order = [] { return sendOrder({"Req_March_Recall"}); };
    const auto orderAndLeave = [&] {
        gHeartBeat->sendEmptyHeart();  // whose answer proves nothing
        EXPECT_TRUE(order());
        net_.pass(0.3);
        net_.phone.raise(Phone::toBackground);
        net_.phone.raise(Phone::toForeground);
        net_.pass(0.5);
    };
    orderAndLeave();
    EXPECT_NE(net_.prompt(), _T("tcp_msg_order").text) << "the ping that follows an order was answered";
    // Two pings stay unanswered, so that the one sent by hand cannot use up the silence meant for
    // the one behind the order.
    net_.server.upset("Req_Empty_Heart", {.silent = true}, 2);
    orderAndLeave();
    EXPECT_EQ(net_.prompt(), _T("tcp_msg_order").text) << "nobody knows whether the line still works";
    net_.server.calm();

    net_.server.dropConnections();
    net_.pass(0.5);
    // This order never left, so the player reads another text than for one whose fate is unknown.
    EXPECT_FALSE(order());
    EXPECT_EQ(net_.prompt(), _T("tcp_msg_10012").text);
    net_.pass(1);
    EXPECT_TRUE(order());
    net_.server.dropConnections();
    net_.pass(0.5);
    EXPECT_EQ(net_.prompt(), _T("tcp_msg_order").text);
    net_.pass(11);
    // Both come from orderAndLeave. The refused order never went out and the last one was lost
    // with its connection; neither is repeated.
    EXPECT_EQ(count("Req_March_Recall"), 2u) << "the player decides whether to give it again";
}

TEST(FrameRate, TheLowestAndTheAverageTravelWithTheNextRequest) {
    TestNet net;
    gHeartBeat->getTimeOut();
    // One full round of frames makes one value. 0.5 / 30 seconds a frame is 60 frames a second,
    // 0.75 / 30 is 40.
    const auto frames = [&](float seconds) {
        for (int i = 0; i < HeartBeatMgr::FPS_STATISTICS_RATE; ++i) net.frame(seconds);
    };
    frames(0.5f / 30);
    EXPECT_NEAR(gNetwork->getExtendData("fpsMin").number(), 60, 0.1);
    EXPECT_FALSE(gNetwork->getExtendData("fps"));
    frames(0.75f / 30);
    EXPECT_NEAR(gNetwork->getExtendData("fpsMin").number(), 40, 0.1);
    // The mean of the two rounds' rates, (60 + 40) / 2. Frames divided by total time would give
    // 48.
    EXPECT_NEAR(gNetwork->getExtendData("fps").number(), 50, 0.1);
}

TEST_F(GateTest, WhoWantsIntoTheWorldWithoutItBringsItBack) {
    EXPECT_TRUE(checkCanEnterWorld());
    gProxyManager->closeSocket();
    // The refused question itself starts the reconnection: nothing else here asks for one after
    // the close.
    EXPECT_FALSE(checkCanEnterWorld());
    net_.pass(0.5);
    EXPECT_TRUE(checkCanEnterWorld());
    EXPECT_EQ(count("Req_Login"), 2u);
}
