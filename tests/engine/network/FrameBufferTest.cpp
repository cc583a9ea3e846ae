/*
 * Feeds a byte stream to a FrameBuffer and checks which messages come out. Each message follows
 * its length in four bytes, highest first. What is incomplete waits for the next read, and the
 * handler is called during read() itself, so it may throw, clear the buffer or even destroy it.
 */
#include "engine/network/FrameBuffer.h"

#include "base/LoggedErrors.h"

#include <gtest/gtest.h>

#include <memory>
#include <stdexcept>
#include <vector>

using namespace std::string_literals;

TEST(FrameBuffer, EachMessageComesOnceWhereverTheBytesAreCut) {
    const std::string bytes = "\0\0\0\3one\0\0\0\0\0\0\0\3two\0\0\0\5th"s;
    // Includes both ends, where one of the two reads gets no bytes at all.
    for (std::size_t cut = 0; cut <= bytes.size(); ++cut) {
        FrameBuffer buffer;
        std::string heard;
        const auto hear = [&](const std::string& message) { heard += message + " "; };
        EXPECT_TRUE(buffer.read(bytes.substr(0, cut), hear));
        EXPECT_TRUE(buffer.read(bytes.substr(cut), hear));
        // The empty message between the two isn't passed on; it would leave a second space.
        EXPECT_EQ(heard, "one two ") << cut;
        EXPECT_TRUE(buffer.read("ree", hear));
        EXPECT_EQ(heard, "one two three ") << cut;
    }
}

TEST(FrameBuffer, ABadMessageIsSkippedAndAnEndlessOneEndsTheReading) {
    LoggedErrors errors;
    FrameBuffer buffer;
    std::string heard;
    const auto hear = [&](const std::string& message) {
        if (message == "bad") throw std::runtime_error("unreadable");
        heard += message;
    };
    // The handler's exception is caught and logged once, and the message after it is still heard.
    EXPECT_TRUE(buffer.read("\0\0\0\3bad\0\0\0\2ok"s, hear));
    EXPECT_EQ(heard, "ok");
    EXPECT_EQ(errors.take().size(), 1u);
    // A length this large is refused with false. The rest is dropped, so the next read starts with
    // a fresh length.
    EXPECT_FALSE(buffer.read("\xff\xff\xff\xf0{}"s, hear));
    EXPECT_TRUE(buffer.read("\0\0\0\3new"s, hear));
    EXPECT_EQ(heard, "oknew");
}

TEST(FrameBuffer, AHandlerMayEndTheReading) {
    auto buffer = std::make_unique<FrameBuffer>();
    int heard = 0;
    buffer->read("\0\0\0\1a\0\0\0\1b"s, [&](const std::string&) { ++heard, buffer->clear(); });
    EXPECT_EQ(heard, 1);
    // After the handler has destroyed the buffer, read() must not touch it again, and the second
    // message is not delivered.
    buffer->read("\0\0\0\1a\0\0\0\1b"s, [&](const std::string&) { ++heard, buffer.reset(); });
    EXPECT_EQ(heard, 2);
}
