/*
 * Packs and unpacks zlib streams in memory. Unpacking grows its buffer up to the limit, while
 * packing reserves the worst case and cuts it down.
 */
#include "base/Inflate.h"

#include <zlib.h>
#include <algorithm>

std::optional<std::string> inflated(std::string_view packed, std::size_t limit) {
    z_stream stream{};
    if (inflateInit(&stream) != Z_OK) return std::nullopt;
    stream.next_in = reinterpret_cast<Bytef*>(const_cast<char*>(packed.data()));
    stream.avail_in = static_cast<uInt>(packed.size());

    // One byte more than allowed shows that the stream is too long.
    std::string plain;
    int state = Z_OK;
    while (state == Z_OK && plain.size() <= limit) {
        const auto done = plain.size();
        // With a limit of 10000 the buffer grows to 4096, 8192 and then 10001 bytes.
        plain.resize(std::min(limit + 1, std::max<std::size_t>(done * 2, 4096)));
        stream.next_out = reinterpret_cast<Bytef*>(plain.data() + done);
        stream.avail_out = static_cast<uInt>(plain.size() - done);
        // Input that ends too early gives Z_BUF_ERROR once nothing moves on, which ends the loop
        // without Z_STREAM_END.
        state = inflate(&stream, Z_NO_FLUSH);
        plain.resize(plain.size() - stream.avail_out);
    }
    inflateEnd(&stream);
    return state == Z_STREAM_END && plain.size() <= limit ? std::optional(std::move(plain)) : std::nullopt;
}

std::string deflated(std::string_view plain) {
    auto size = compressBound(plain.size());
    std::string packed(size, '\0');
    compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(plain.data()),
             plain.size());
    // `compress` has replaced the bound in `size` with the real length.
    packed.resize(size);
    return packed;
}
