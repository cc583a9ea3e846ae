#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace localserver {

/// A port on loopback for datagrams, each of which holds whole messages behind their lengths.
class UdpSide {
public:
    using Reply = std::function<void(const std::string& datagram)>;
    using Handler = std::function<void(std::string_view message, const Reply& reply)>;

    explicit UdpSide(Handler handler);
    ~UdpSide();
    UdpSide(const UdpSide&) = delete;
    UdpSide& operator=(const UdpSide&) = delete;

    int port() const { return port_; }
    int socket() const { return socket_; }
    /// Does what can be done without waiting. True when that was anything.
    bool work();

private:
    Handler handler_;
    int port_ = 0;
    int socket_;
};

}  // namespace localserver
