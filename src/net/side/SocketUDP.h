#pragma once

#include "base/Data.h"
#include "base/Signal.h"
#include "engine/network/UdpSocket.h"
#include "engine/nodes/Node.h"

#include <functional>
#include <map>
#include <string>

/// Messages to and from one server as datagrams, each of which holds whole messages. Some may get lost.
class SocketUDP {
public:
    static constexpr float SOCKET_TICK_TIME = 0.1f;

    SocketUDP(const std::string& host, int port);

    bool sendto(const Data& message);
    void startReceive(float interval = SOCKET_TICK_TIME);
    /// Closes the socket; nothing is sent or received afterwards.
    void close();

    /// Listens to the messages whose "stp" is `code`; a message without one has the code 0.
    void addEventListener(const Scope& owner, int code, std::function<void(const Data& message)> listener);

private:
    void receive();
    void handleMsg(const std::string& text);

    std::unique_ptr<UdpSocket> socket_;
    std::map<int, Signal<const Data&>> listeners_;
    Scope scope_;
};
