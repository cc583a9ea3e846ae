/*
 * Packs a command and its body into a frame for the connection of SocketBase.
 */
#include "net/side/SocketProto.h"

namespace {

constexpr std::int32_t frameType = 1;
constexpr std::int32_t SerialIndex = 1;

}  // namespace

bool SocketProto::sendMsg(std::int32_t command, std::string_view body) {
    constexpr std::int32_t headLength = 16;
    const auto length = static_cast<std::int32_t>(body.size());
    ByteBuffer frame;
    // The first number counts the bytes after itself, four numbers of 4 bytes and the body: 10
    // bytes of body give 26, 1, 1, command, 10.
    for (const std::int32_t number : {headLength + length, frameType, SerialIndex, command, length})
        frame.write(number);
    frame.writeBytes(body);
    return sendBytes(frame.bytes());
}

void SocketProto::handleMsg(const std::string& frame) {
    ByteBuffer buffer(frame);
    for (int number = 0; number < 3; ++number) buffer.read<std::int32_t>();
    buffer.readText<std::uint32_t>();
}
