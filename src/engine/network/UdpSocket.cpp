/*
 * Exchanges datagrams with one server through a SocketLine that the network thread watches. A
 * numeric address is opened in the constructor; otherwise a detached thread looks the name up, so
 * the line can be watched and sent to before it has a socket. receive() moves what the line holds
 * into arrived_ and gives out one datagram a call, oldest first.
 */
#include "engine/network/UdpSocket.h"

#include "engine/network/Network.h"
#include "engine/network/NetworkThread.h"
#include "engine/network/SocketLine.h"

#include <netdb.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>
#include <utility>

namespace {

bool open(SocketLine& line, const std::string& host, int port, int flags) {
    addrinfo wanted{};
    wanted.ai_socktype = SOCK_DGRAM;
    wanted.ai_flags = flags;
    addrinfo* addresses = nullptr;
    if (::getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &addresses) != 0) return false;
    const std::unique_ptr<addrinfo, decltype(&::freeaddrinfo)> owner(addresses, &::freeaddrinfo);
    // Connecting a datagram socket sends nothing, it only fixes the peer. The first address the
    // system accepts is therefore taken, whether or not anybody answers there.
    for (const addrinfo* address = addresses; address; address = address->ai_next) {
        const int socket = ::socket(address->ai_family, SOCK_DGRAM, 0);
        if (socket >= 0 && ::connect(socket, address->ai_addr, address->ai_addrlen) == 0) {
            line.open(socket);
            return true;
        }
        if (socket >= 0) ::close(socket);
    }
    return false;
}

}  // namespace

// The lookup thread shares the line and has its own copies of host and port, so it may outlive
// this object.
UdpSocket::UdpSocket(Network& network, std::string host, int port)
    : network_(network),
      host_(std::move(host)),
      port_(port),
      line_(std::make_shared<SocketLine>(SocketLine::Kind::Datagrams)) {
    // Looking up a name can take seconds.
    if (!open(*line_, host_, port_, AI_NUMERICHOST))
        std::thread([line = line_, host = host_, port] { open(*line, host, port, 0); }).detach();
    network_.thread().watch(line_);
}

UdpSocket::~UdpSocket() { network_.thread().release(line_); }

void UdpSocket::send(std::string datagram) {
    line_->send(std::move(datagram));
    network_.thread().wake();
}

std::optional<std::string> UdpSocket::receive() {
    for (std::string& datagram : line_->take()) arrived_.push_back(std::move(datagram));
    if (arrived_.empty()) return {};
    std::string next = std::move(arrived_.front());
    arrived_.pop_front();
    return next;
}
