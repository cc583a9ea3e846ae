/*
 * Gathers a stream in one string and hands on the whole messages at its front; an incomplete rest
 * stays for the next `read`.
 */
#include "engine/network/FrameBuffer.h"

#include "base/Guard.h"
#include "engine/network/ByteBuffer.h"

bool FrameBuffer::read(std::string_view bytes, const std::function<void(const std::string&)>& handle) {
    constexpr std::size_t head = 4;
    const auto reading = reading_.watch();
    bytes_ += bytes;
    std::size_t start = 0;
    while (bytes_.size() - start >= head) {
        const std::size_t length = ByteBuffer(bytes_.substr(start, head)).read<std::uint32_t>();
        if (length > longest) {
            clear();
            return false;
        }
        if (bytes_.size() - start - head < length) break;
        const std::string message = bytes_.substr(start + head, length);
        start += head + length;
        if (!message.empty()) guarded("message", [&] { handle(message); });
        // After `clear` the string is shorter than `start`, and the unsigned subtraction in the
        // loop condition would wrap; after destruction there is no string at all.
        if (!reading) return true;
    }
    bytes_.erase(0, start);
    return true;
}

void FrameBuffer::clear() {
    bytes_.clear();
    reading_.end();
}
