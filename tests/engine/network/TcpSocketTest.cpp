/*
 * Connects a TcpSocket to the gate of a local server under a manual clock. The fixture records the
 * socket's signals as words and the received bytes apart from them, so the tests can check the
 * order of events, the time between attempts and the bytes. Pairs of waits, a long one without the
 * event and a short one with it, enclose the moment at which something must happen.
 */
#include "engine/network/TcpSocket.h"

#include "engine/network/Online.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <memory>
#include <string>

namespace {

struct TcpSocketTest : testing::Test {
    Online online;
    Scope scope;
    std::string events;
    std::string bytes;
    // Declared last because open() uses the members above it.
    std::unique_ptr<TcpSocket> socket = open(online.server.ports().gate);

    std::unique_ptr<TcpSocket> open(int port) {
        auto opened = std::make_unique<TcpSocket>(online.network, "127.0.0.1", port);
        opened->connected.connect(scope, [this] { events += "connected "; });
        opened->failed.connect(scope, [this] { events += "failed "; });
        opened->closed.connect(scope, [this] { events += "closed "; });
        opened->received.connect(scope, [this](const std::string& piece) {
            events += "data ";
            bytes += piece;
        });
        return opened;
    }

    std::string eventsOf(double seconds) {
        online.pass(seconds);
        return std::exchange(events, "");
    }
};

TEST_F(TcpSocketTest, TalksWhileConnectedAndIsReadTenTimesASecond) {
    // Without a connection nothing is queued; send() says so by returning false.
    EXPECT_FALSE(socket->send("too early"));
    socket->connect();
    // The second call changes nothing: "connected" is heard once, and only when time passes.
    socket->connect();
    EXPECT_EQ(events, "");
    EXPECT_EQ(eventsOf(0.2), "connected ");

    // The size of 17 is given because the text contains zero bytes. The first four hold the length
    // of the rest, 0x0d = 13.
    socket->send(std::string("\0\0\0\x0d\1\0\0\0\1\0\2\0\0\0\2{}", 17));  // a login without a token
    online.pass(0.2);
    EXPECT_EQ(online.server.received("Req_Login").size(), 1u);
    EXPECT_EQ(bytes, std::string("\0\0\0\x0d\1\0\0\0\0\0\4\0\0\0\2{}", 17));

    events.clear();
    online.server.push("Ack_Red_Tips", Data::map(), {.pieces = 2});
    online.server.push("Ack_Red_Tips", Data::map());
    // A message in two pieces and a whole one are heard as two events only, since what gathers
    // between two reads comes as one.
    EXPECT_EQ(eventsOf(1), "data data ");
    // The answer to the login and the two pushed messages, 17 bytes each.
    EXPECT_EQ(bytes.size(), 3 * 17u);
}

TEST_F(TcpSocketTest, ALostConnectionIsMadeAnewAfterTenSeconds) {
    socket->connect();
    online.pass(0.1);
    online.server.push("Ack_Red_Tips", Data::map(), {.cut = true});
    EXPECT_EQ(eventsOf(0.2), "connected data closed ");
    // Half of the message, 17 / 2 rounded down, is handed over before the loss is announced.
    EXPECT_EQ(bytes.size(), 8u);

    online.server.goAway();
    // The new attempt comes about ten seconds after the loss: not within 9.7, but within the 0.4
    // after that. A failed attempt is followed by the same wait.
    EXPECT_EQ(eventsOf(9.7), "");
    EXPECT_EQ(eventsOf(0.4), "failed ");
    online.server.comeBack();
    EXPECT_EQ(eventsOf(9.7), "");
    EXPECT_EQ(eventsOf(0.4), "connected ");

    bytes.clear();
    online.server.push("Ack_Red_Tips", Data::map());
    EXPECT_EQ(eventsOf(0.2), "data ");
    EXPECT_EQ(bytes.size(), 17u);

    // Ends the connection but not the retries, unlike close().
    socket->giveUp("it makes no sense");
    EXPECT_EQ(eventsOf(9.7), "closed ");
    EXPECT_EQ(eventsOf(0.4), "connected ");
}

TEST_F(TcpSocketTest, CloseIsHeardAtOnceAndEndsTheRetries) {
    // Closing a socket that was never connected is silent.
    socket->close();
    EXPECT_EQ(events, "");
    socket->connect();
    online.pass(0.1);
    EXPECT_EQ(online.server.clientsAtGate(), 1);
    socket->close();
    EXPECT_EQ(events, "connected closed ");
    online.pass(0.1);
    EXPECT_EQ(online.server.clientsAtGate(), 0);
    // Closed before the connection is made, the socket announces the end without a "connected"
    // before it.
    socket->connect();
    socket->close();
    EXPECT_EQ(events, "connected closed closed ");
    events.clear();

    online.server.goAway();
    socket->connect();
    EXPECT_EQ(eventsOf(0.2), "failed ");
    socket->close();
    online.server.comeBack();
    // Thirty seconds would hold several attempts at a server that is back, but close() has ended
    // them.
    EXPECT_EQ(eventsOf(30), "closed ");
}

TEST_F(TcpSocketTest, AServerThatDoesNotAnswerIsGivenUpAfterThreeSeconds) {
    // A full queue of connections that nobody accepts.
    const int deaf = ::socket(AF_INET, SOCK_STREAM, 0);
    // The port stays 0, so the system picks a free one, which getsockname() then reads back.
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    ASSERT_EQ(::bind(deaf, reinterpret_cast<sockaddr*>(&address), size), 0);
    ASSERT_EQ(::listen(deaf, 0), 0);
    ASSERT_EQ(::getsockname(deaf, reinterpret_cast<sockaddr*>(&address), &size), 0);
    // Takes up the queue, so the socket under test gets no reply to its attempt at all, neither a
    // yes nor a refusal.
    const int first = ::socket(AF_INET, SOCK_STREAM, 0);
    ASSERT_EQ(::connect(first, reinterpret_cast<sockaddr*>(&address), size), 0);

    socket = open(ntohs(address.sin_port));
    socket->connect();
    EXPECT_EQ(eventsOf(2.9), "");
    EXPECT_EQ(eventsOf(0.2), "failed ");
    ::close(first);
    ::close(deaf);
}

TEST_F(TcpSocketTest, AListenerMayReplaceTheSocket) {
    for (const char* moment : {"connected", "received", "closed"}) {
        socket = open(online.server.ports().gate);
        // Destroys the socket while it is emitting the signal, so it must not touch itself after
        // its listeners return.
        const auto replace = [&] { socket = open(online.server.ports().gate); };
        if (moment == std::string("connected")) socket->connected.connect(scope, replace);
        if (moment == std::string("received"))
            socket->received.connect(scope, [&](const std::string&) { replace(); });
        if (moment == std::string("closed")) socket->closed.connect(scope, replace);
        socket->connect();
        online.pass(0.1);
        online.server.push("Ack_Red_Tips", Data::map(), {.cut = true});
        // Longer than the ten seconds before a retry. The replacement was never told to connect,
        // so a connection now could only be a leftover of the old socket.
        online.pass(11);
        EXPECT_FALSE(socket->isConnected()) << moment;
    }
}

}  // namespace
