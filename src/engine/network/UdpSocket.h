#pragma once

#include <cstddef>
#include <deque>
#include <memory>
#include <optional>
#include <string>

class Network;
class SocketLine;

/// Datagrams to and from one server; nobody else's come in. Nothing here waits, and datagrams may get lost.
class UdpSocket {
public:
    static constexpr std::size_t largest = 8192;  ///< bytes; larger datagrams are dropped

    UdpSocket(Network& network, std::string host, int port);
    ~UdpSocket();
    UdpSocket(const UdpSocket&) = delete;
    UdpSocket& operator=(const UdpSocket&) = delete;

    const std::string& host() const { return host_; }
    int port() const { return port_; }

    void send(std::string datagram);
    /// The next one that has arrived, or nothing.
    std::optional<std::string> receive();

private:
    Network& network_;
    const std::string host_;
    const int port_;
    std::shared_ptr<SocketLine> line_;
    std::deque<std::string> arrived_;
};
