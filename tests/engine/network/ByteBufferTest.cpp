/*
 * Writes numbers and texts into a buffer and reads them back in both byte orders, then tries the
 * limits of reading, positioning and text lengths. Reading has a position of its own that starts
 * at the first byte, so what was written can be read without rewinding.
 */
#include "engine/network/ByteBuffer.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

using namespace std::string_literals;

TEST(ByteBuffer, WritesInTheChosenOrderAndReadsItBack) {
    // The expected start holds the first three values: 0x1234, -2 as 0xfffe and the smallest
    // 32-bit number as 0x80000000. The s suffix keeps the zero bytes inside the strings.
    for (const auto& [order, start] : {std::pair{ByteOrder::Big, "\x12\x34\xff\xfe\x80\0\0\0"s},
                                       std::pair{ByteOrder::Little, "\x34\x12\xfe\xff\0\0\0\x80"s}}) {
        ByteBuffer buffer("", order);
        buffer.write<std::uint16_t>(0x1234);
        buffer.write<std::int16_t>(-2);
        buffer.write(std::numeric_limits<std::int32_t>::min());
        buffer.write<std::int8_t>(-1);
        buffer.write(0.15f);
        buffer.write(-1e300);
        buffer.writeText<std::uint8_t>("");
        buffer.writeText<std::uint32_t>("año");
        EXPECT_EQ(buffer.bytes().substr(0, start.size()), start);

        EXPECT_EQ(buffer.read<std::uint16_t>(), 0x1234);
        EXPECT_EQ(buffer.read<std::int16_t>(), -2);
        EXPECT_EQ(buffer.read<std::int32_t>(), std::numeric_limits<std::int32_t>::min());
        // Written as the signed byte -1, read unsigned as 255: the buffer stores bits and no
        // types.
        EXPECT_EQ(buffer.read<std::uint8_t>(), 255);
        EXPECT_EQ(buffer.read<float>(), 0.15f);
        EXPECT_EQ(buffer.read<double>(), -1e300);
        EXPECT_EQ(buffer.readText<std::uint8_t>(), "");
        EXPECT_EQ(buffer.readText<std::uint32_t>(), "año");
        EXPECT_EQ(buffer.available(), 0u);
    }
}

TEST(ByteBuffer, PositionsCountFromOneAndTheEndIsAnError) {
    // Four bytes of a huge length, which is the same in either byte order, then a length of 5 with
    // only two bytes after it.
    ByteBuffer buffer("\xff\xff\xff\xff\x05ok"s);
    EXPECT_EQ(buffer.available(), 7u);
    EXPECT_THROW(buffer.readText<std::uint32_t>(), std::out_of_range);
    // A failed read leaves the position where it was, before the length, so the caller can try
    // again.
    EXPECT_EQ(buffer.position(), 1u);

    buffer.setPosition(5);
    EXPECT_THROW(buffer.readText<std::uint8_t>(), std::out_of_range);
    EXPECT_THROW(buffer.read<std::uint32_t>(), std::out_of_range);
    // Both failures above left the position at 5, so the length byte is still there to be read.
    EXPECT_EQ(buffer.read<std::uint8_t>(), 5);
    EXPECT_EQ(buffer.readBytes(2), "ok");
    // One past the last of the 7 bytes is a valid position with nothing left to read; 9 and 0 are
    // outside.
    buffer.setPosition(8);
    EXPECT_THROW(buffer.read<std::uint8_t>(), std::out_of_range);
    EXPECT_THROW(buffer.setPosition(9), std::out_of_range);
    EXPECT_THROW(buffer.setPosition(0), std::out_of_range);
    // A length of 256 doesn't fit into one byte, whose largest value is 255.
    EXPECT_THROW(buffer.writeText<std::uint8_t>(std::string(256, 'x')), std::length_error);
}
