/*
 * Converts between numbers and their bytes in either byte order, and checks each read against what
 * is left before the position moves.
 */
#include "engine/network/ByteBuffer.h"

#include <stdexcept>

// Positions count from 1; one past the last byte is allowed and means that all is read.
void ByteBuffer::setPosition(std::size_t position) {
    if (position < 1 || position > bytes_.size() + 1) failAtEnd();
    position_ = position;
}

std::string ByteBuffer::readBytes(std::size_t count) {
    if (count > available()) failAtEnd();
    position_ += count;
    return bytes_.substr(position_ - count - 1, count);
}

std::uint64_t ByteBuffer::take(std::size_t count) {
    if (count > available()) failAtEnd();
    const std::size_t start = position_ - 1;
    std::uint64_t bits = 0;
    for (std::size_t i = 0; i < count; ++i) {
        // Takes the highest byte first: 0x1234 is stored as 12 34 in big order and 34 12 in little
        // order, which is read from its end.
        const std::size_t place = order_ == ByteOrder::Big ? i : count - 1 - i;
        bits = bits << 8 | static_cast<std::uint8_t>(bytes_[start + place]);
    }
    position_ += count;
    return bits;
}

void ByteBuffer::put(std::uint64_t bits, std::size_t count) {
    for (std::size_t i = 0; i < count; ++i) {
        const std::size_t place = order_ == ByteOrder::Big ? count - 1 - i : i;
        bytes_ += static_cast<char>(bits >> (8 * place));
    }
}

void ByteBuffer::failAtEnd() { throw std::out_of_range("read past the end of the bytes"); }

void ByteBuffer::failAsTooLong() { throw std::length_error("text too long for its count"); }
