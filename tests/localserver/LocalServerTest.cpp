/*
 * Talks to a running local server over both of its ways in, HTTP for actions and a TCP gate for
 * messages, and checks how they work together. An action made for the test changes an account,
 * answers over HTTP and pushes the same data to the gate. The fixture packs and unpacks the frames
 * of the gate and collects what it hears as code and body in one string. An account hears pushes
 * only after its token has been sent to the gate, so the order of `say` and `act` matters.
 */
#include "localserver/LocalServer.h"

#include "base/Text.h"
#include "engine/network/ByteBuffer.h"
#include "engine/network/FrameBuffer.h"
#include "engine/network/Http.h"
#include "engine/network/Online.h"
#include "engine/network/TcpSocket.h"

#include <string>
#include <vector>

namespace {

using localserver::Action;
using localserver::Answer;
using localserver::Caller;

// Gives every caller one coin more and tells the gate.
const Action earn("TestAction.earn", [](Caller& caller, const Data&) -> Answer {
    Data& state = caller.account->state;
    // Missing coins read as 0, so the first call on a new account gives 1.
    state.set("coins", state["coins"].whole() + 1);
    const Data told = Data::map({{"coins", state["coins"]}});
    caller.push("Ack_Item_Num", told);
    return told;
});

struct LocalServerTest : testing::Test {
    // Comes first because the client and the gate below are built on its network.
    Online online;
    Scope scope;
    Http http{online.network};
    TcpSocket gate{online.network, "127.0.0.1", online.server.ports().gate};
    FrameBuffer buffer;
    std::vector<std::string> heard;  ///< code and body of each message of the gate

    LocalServerTest() {
        gate.received.connect(scope, [this](const std::string& bytes) {
            // Bytes may arrive in pieces or several messages at once. The buffer calls back once
            // for each complete frame.
            buffer.read(bytes, [this](const std::string& message) {
                ByteBuffer frame(message);
                // Skips the one-byte and the four-byte field that stand before the code, as `say`
                // writes them. The frame's length is no longer part of the message here.
                frame.readBytes(5);
                const auto code = frame.read<std::uint16_t>();
                heard.push_back(text::of(code, frame.readText<std::uint32_t>()));
            });
        });
        online.server.with([](localserver::World& world) { world.accounts["t1"].token = "t1"; });
        gate.connect();
        online.pass(0.1);
    }

    void say(int code, const std::string& body) {
        ByteBuffer frame;
        // The length counts what follows it: 1 + 4 + 2 bytes, 4 for the body's own length, and the
        // body. For "{}" that makes 13.
        frame.write(static_cast<std::uint32_t>(11 + body.size()));
        frame.write<std::uint8_t>(1);
        frame.write<std::uint32_t>(1);
        frame.write(static_cast<std::uint16_t>(code));
        frame.writeText<std::uint32_t>(body);
        gate.send(frame.bytes());
        online.pass(0.2);
    }

    // Sends the form and lets 0.2 seconds pass, in which the answer has to arrive.
    Data act(const std::string& action, const std::string& form) {
        Data answer;
        http.send(scope, {.address = online.address(action), .body = form},
                  [&](const HttpAnswer& got) { answer = got.json.data; });
        online.pass(0.2);
        return answer;
    }
};

TEST_F(LocalServerTest, AnActionChangesItsAccountAndSpeaksToItAtTheGate) {
    // The action is unknown in the first call and the account in the second, since only "t1"
    // exists.
    EXPECT_EQ(act("TestAction.none", "access_token=t1")["msg"].text(), "err_unknown_action");
    EXPECT_EQ(act("TestAction.earn", "access_token=t2")["msg"].text(), "err_code_3");

    EXPECT_EQ(act("TestAction.earn", "access_token=t1")["info"]["coins"].whole(), 1);
    // The action pushed its data, but nobody has logged in at the gate yet, so nothing is heard.
    EXPECT_TRUE(heard.empty());
    say(2, R"({"token":"t1"})");
    ASSERT_FALSE(heard.empty());
    EXPECT_EQ(heard.front(), "3{}");
    heard.clear();  // of what the features push at a login
    EXPECT_EQ(act("TestAction.earn", "access_token=t1")["info"]["coins"].whole(), 2);
    EXPECT_EQ(heard, std::vector<std::string>{R"(18{"coins":2})"});

    // Upsets a single call. The refused one doesn't reach the action either, as the coins then go
    // from 2 to 3.
    online.server.upset("TestAction.earn", {.refusal = "word_no"});
    EXPECT_EQ(act("TestAction.earn", "access_token=t1")["msg"].text(), "word_no");
    EXPECT_EQ(act("TestAction.earn", "access_token=t1")["info"]["coins"].whole(), 3);
}

TEST_F(LocalServerTest, TheGateAnswersAfterTheLoginAndCopesWithNonsense) {
    // Before a login this gets no answer at all, so the refusal of the wrong token is the one
    // thing heard.
    say(7, "{}");
    say(2, R"({"token":"wrong"})");
    EXPECT_EQ(heard, std::vector<std::string>{"4{}"});

    say(2, R"({"token":"t1"})");
    heard.clear();
    // A frame that announces one byte, too short to hold a code. The size is given because the
    // text contains zero bytes, at which it would otherwise end.
    gate.send(std::string("\0\0\0\1x", 5));
    say(999, "{}");
    say(7, "no JSON");
    say(6, R"({"ct":"5"})");
    const auto now = static_cast<long>(online.clock.now());
    // Of the four messages just two are answered, and the connection lives on through the
    // senseless ones.
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_EQ(heard[0], "9{}");
    // The number after the first colon is the server's time. The clock has moved on since the
    // answer and `now` is cut to whole seconds, hence the tolerance of 1.
    EXPECT_NEAR(std::stod(heard[1].substr(heard[1].find(":") + 1)), now, 1);

    // Announces a frame of about four billion bytes. The gate has to hang up instead of waiting
    // for them.
    gate.send("\xff\xff\xff\xff");
    online.pass(0.2);
    EXPECT_FALSE(gate.isConnected());
}

}  // namespace
