/*
 * Feeds raw bytes to a side socket and a record description, and compares what comes out. The
 * fixture's listeners write messages, records and closings into one list, so a test checks their
 * order as well as their content. Each frame starts with a length of four bytes, highest first.
 */
#include "base/Json.h"
#include "base/LoggedErrors.h"
#include "net/TestNet.h"
#include "net/gate/Protocol.h"
#include "net/side/SocketBase.h"
#include "net/side/SocketUDP.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace std::string_literals;
using testing::ElementsAre;

namespace {

class SideSocketTest : public testing::Test {
protected:
    void connect(bool binary) {
        for (const int code : {0, 5, 7})
            socket_.addEventListener(scope_, code, [this, code](const Data&) {
                heard_.push_back("message " + std::to_string(code));
            });
        socket_.addRecordListener(scope_, SOCKET_STP{"CAMELOT_ENTER"}, [this](ByteBuffer& record) {
            heard_.push_back("record of " + std::to_string(record.available()));
        });
        socket_.closed.connect(scope_, [this] { heard_.emplace_back("closed"); });
        socket_.init("127.0.0.1", net_.server.ports().side, binary);
        // Before connecting, a message is refused and not queued.
        EXPECT_FALSE(socket_.sendMsg(Data::map()));
        socket_.connect();
        net_.pass(0.5);
    }
    void arrive(const std::string& bytes) {
        net_.server.pushSideBytes(bytes);
        net_.pass(0.5);
    }

    TestNet net_;
    SocketBase socket_;
    Scope scope_;
    std::vector<std::string> heard_;
};

}  // namespace

// The first body has no "stp" and becomes code 0. The second isn't JSON and is skipped without
// closing the connection. The third announces 9 bytes but brings 8, so it waits for the brace.
TEST_F(SideSocketTest, AMessageWithoutACodeHasTheCodeNought) {
    connect(false);
    arrive("\0\0\0\2{}\0\0\0\3no!\0\0\0\x09{\"stp\":5"s);
    arrive("}");
    EXPECT_THAT(heard_, ElementsAre("message 0", "message 5"));
}

// In a binary connection the first byte of the body tells its kind: 0x63 leads to the record
// listener with the 3 bytes left of 4, and 1 introduces JSON.
TEST_F(SideSocketTest, RecordsAndMessagesShareABinaryConnection) {
    connect(true);
    arrive("\0\0\0\4\x63\7ab\0\0\0\x0a\1{\"stp\":7}"s);
    EXPECT_THAT(heard_, ElementsAre("record of 3", "message 7"));
}

TEST_F(SideSocketTest, AnImpossibleLengthEndsTheConnectionWhichComesBack) {
    connect(false);
    // As a length this is 3,000,000,000, beyond a signed 32-bit integer.
    arrive("\xb2\xd0\x5e\0"s);
    EXPECT_THAT(heard_, ElementsAre("closed"));
    net_.pass(10.5);
    EXPECT_EQ(socket_.getState(), SocketState::STATUS_ALREADY_CONNECTED);
}

TEST(Protocol, ReadsWhatItDescribes) {
    const Protocol point{{defineDesc("x", PT_UShort), defineDesc("y", PT_UShort)}};
    const Protocol move{{defineDesc("stp", PT_UChar), defineDesc("status", PT_UChar, {}, false, 0),
                         defineDesc("kind", PT_UChar, "walk", true), defineDesc("name", PT_MiniString, "?"),
                         defineDesc("path", PT_Array(point))}};
    const auto read = [&](const std::string& bytes) {
        ByteBuffer buffer(bytes);
        return writeJson(move.readStream(buffer));
    };
    // "kind" takes no byte from the stream and keeps "walk". After stp and status come a name of
    // length 0, the two-byte count 2 and four two-byte numbers.
    EXPECT_EQ(read("\7\0\0\0\2\0\x0a\0\x14\0\1\0\2"s),
              R"({"stp":7,"status":0,"kind":"walk","name":"","path":[{"x":10,"y":20},{"x":1,"y":2}]})");
    EXPECT_EQ(read("\7\3\2ab"s), R"({"stp":7,"status":3})") << "the status ends it";
    // The name claims 255 bytes where 2 are left, so it falls back to "?" and the path is left
    // out.
    EXPECT_EQ(read("\7\0\xff"
                   "ab"s),
              R"({"stp":7,"status":0,"kind":"walk","name":"?"})")
        << "it breaks off";
}
