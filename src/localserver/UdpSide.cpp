/*
 * Takes at most one datagram per call of `work` and hands each message in it, which stands behind
 * a length of 32 bits, to the handler.
 */
#include "localserver/UdpSide.h"

#include "localserver/Sockets.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <utility>

namespace localserver {

UdpSide::UdpSide(Handler handler)
    : handler_(std::move(handler)), socket_(openOnLoopback(SOCK_DGRAM, port_)) {}

UdpSide::~UdpSide() { ::close(socket_); }

bool UdpSide::work() {
    std::array<char, 65536> bytes;
    sockaddr_in sender{};
    socklen_t senderSize = sizeof sender;
    const ssize_t size =
        ::recvfrom(socket_, bytes.data(), bytes.size(), 0, reinterpret_cast<sockaddr*>(&sender), &senderSize);
    if (size < 0) return false;

    // Refers to `sender` in this call, so the handler must reply before it returns.
    const Reply reply = [&](const std::string& datagram) {
        ::sendto(socket_, datagram.data(), datagram.size(), 0, reinterpret_cast<const sockaddr*>(&sender),
                 senderSize);
    };
    std::string_view left(bytes.data(), static_cast<std::size_t>(size));
    // The first test keeps the subtraction from wrapping around. A message that the datagram
    // doesn't hold whole is dropped with the rest, as nothing is kept for the next call.
    while (left.size() >= 4 && left.size() - 4 >= numberAt(left, 0, 4)) {
        const std::size_t length = numberAt(left, 0, 4);
        handler_(left.substr(4, length), reply);
        left.remove_prefix(4 + length);
    }
    return true;
}

}  // namespace localserver
