#pragma once

#include <bit>
#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

enum class ByteOrder { Big, Little };

/// What the servers' binary records are made of. There are no 64-bit whole numbers on the wire.
template <class T>
concept WireNumber = (std::integral<T> && !std::same_as<T, bool> && sizeof(T) <= 4) ||
                     std::same_as<T, float> || std::same_as<T, double>;
template <class T>
concept WireCount = std::unsigned_integral<T> && WireNumber<T>;

/// Bytes to be read from the front and written at the end.
/// Reading past the end throws `std::out_of_range` and leaves the position where it was.
class ByteBuffer {
public:
    explicit ByteBuffer(std::string bytes = {}, ByteOrder order = ByteOrder::Big)
        : bytes_(std::move(bytes)), order_(order) {}

    const std::string& bytes() const { return bytes_; }
    std::size_t position() const { return position_; }  ///< of the next byte to read; the first one is 1
    void setPosition(std::size_t position);
    std::size_t available() const { return bytes_.size() + 1 - position_; }

    template <WireNumber T>
    T read() {
        return std::bit_cast<T>(static_cast<BitsOf<T>>(take(sizeof(T))));
    }
    std::string readBytes(std::size_t count);
    /// A text behind its length in bytes: `readText<std::uint8_t>()`.
    template <WireCount Count>
    std::string readText() {
        const std::size_t start = position_;
        const Count count = read<Count>();
        if (count > available()) setPosition(start), failAtEnd();
        return readBytes(count);
    }

    template <WireNumber T>
    void write(T value) {
        put(std::bit_cast<BitsOf<T>>(value), sizeof(T));
    }
    void writeBytes(std::string_view bytes) { bytes_ += bytes; }
    /// A text too long for its count throws `std::length_error`.
    template <WireCount Count>
    void writeText(std::string_view text) {
        if (text.size() > static_cast<Count>(-1)) failAsTooLong();
        write(static_cast<Count>(text.size()));
        writeBytes(text);
    }

private:
    template <class T>
    using BitsOf = std::conditional_t<
        sizeof(T) == 1, std::uint8_t,
        std::conditional_t<sizeof(T) == 2, std::uint16_t,
                           std::conditional_t<sizeof(T) == 4, std::uint32_t, std::uint64_t>>>;

    std::uint64_t take(std::size_t count);
    void put(std::uint64_t bits, std::size_t count);
    [[noreturn]] static void failAtEnd();
    [[noreturn]] static void failAsTooLong();

    std::string bytes_;
    ByteOrder order_;
    std::size_t position_ = 1;
};
