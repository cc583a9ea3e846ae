/*
 * Opens sockets on loopback, keeps a port reserved and turns numbers into big-endian bytes and
 * back. An OwnPort binds one socket that never listens and holds the number for its lifetime.
 * Listeners can therefore come and go on the same port, which works because both sockets set
 * SO_REUSEADDR before they bind.
 */
#include "localserver/Sockets.h"

#include <arpa/inet.h>
#include <linux/sockios.h>
#include <netinet/in.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

namespace localserver {

int openOnLoopback(int type, int& port) {
    const int socket = ::socket(AF_INET, type | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    const int yes = 1;
    ::setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    socklen_t size = sizeof address;
    if (::bind(socket, reinterpret_cast<sockaddr*>(&address), size) != 0 ||
        ::getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size) != 0)
        throw std::runtime_error("no free port on loopback");
    port = ntohs(address.sin_port);
    return socket;
}

// `number_` is declared before `holder_`, so its 0 is in place before openOnLoopback writes the
// chosen port into it.
OwnPort::OwnPort() : holder_(openOnLoopback(SOCK_STREAM, number_)) {}

OwnPort::~OwnPort() { ::close(holder_); }

int OwnPort::listen(int longestQueue) const {
    int port = number_;
    const int listener = openOnLoopback(SOCK_STREAM, port);
    ::listen(listener, longestQueue);
    return listener;
}

// Bytes that are sent but not yet acknowledged don't count, and a failed call counts as nothing
// unsent.
bool hasUnsentBytes(int socket) {
    int bytes = 0;
    return ::ioctl(socket, SIOCOUTQNSD, &bytes) == 0 && bytes > 0;
}

void putNumber(std::string& bytes, std::uint64_t number, int size) {
    for (int shift = 8 * (size - 1); shift >= 0; shift -= 8) bytes += static_cast<char>(number >> shift);
}

std::uint64_t numberAt(std::string_view bytes, std::size_t place, int size) {
    std::uint64_t number = 0;
    // Without the cast to unsigned char a byte like ff could be sign-extended and fill the upper
    // bits with ones. 01 2c gives 1 * 256 + 44 = 300.
    for (const char byte : bytes.substr(place, static_cast<std::size_t>(size)))
        number = number << 8 | static_cast<unsigned char>(byte);
    return number;
}

}  // namespace localserver
