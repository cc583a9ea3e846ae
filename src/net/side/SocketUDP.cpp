/*
 * Exchanges JSON messages over a UDP socket. Sending is immediate, while receiving starts with
 * startReceive(), whose timer polls the socket and passes messages to the listeners of their code.
 */
#include "net/side/SocketUDP.h"

#include "base/Json.h"
#include "base/Log.h"
#include "engine/Engine.h"
#include "engine/network/ByteBuffer.h"
#include "engine/network/FrameBuffer.h"

#include <stdexcept>

SocketUDP::SocketUDP(const std::string& host, int port) {
    if (host.empty() || port == 0) throw std::invalid_argument("host or port is nil!");
    socket_ = std::make_unique<UdpSocket>(engine().machine().network, host, port);
}

bool SocketUDP::sendto(const Data& message) {
    if (!socket_) return false;
    ByteBuffer frame;
    frame.writeText<std::uint32_t>(writeJson(message));
    socket_->send(frame.bytes());
    // True means that the message was handed to the socket, not that it arrived.
    return true;
}

void SocketUDP::startReceive(float interval) {
    // Ends the timer of an earlier call, so that two never poll side by side.
    scope_.end();
    engine().every(scope_, interval, [this] { receive(); });
}

void SocketUDP::close() {
    scope_.end();
    socket_.reset();
}

void SocketUDP::addEventListener(const Scope& owner, int code, std::function<void(const Data&)> listener) {
    listeners_[code].connect(owner, std::move(listener));
}

/// A message may go on in the next datagram, if that is here already.
void SocketUDP::receive() {
    FrameBuffer buffer;
    // A listener may call close(), which destroys socket_. The watch notices that the scope has
    // ended, and the loop stops before it touches the socket again.
    const auto receiving = scope_.watch();
    while (const auto datagram = receiving ? socket_->receive() : std::nullopt)
        if (!buffer.read(*datagram, [this](const std::string& text) { handleMsg(text); })) return;
}

void SocketUDP::handleMsg(const std::string& text) {
    const JsonResult json = readJson(text);
    if (!json) return log::warn("SOCKET SENDMSG ERROR ! stp:::", json.error);
    const auto listeners = listeners_.find(static_cast<int>(json.data["stp"].whole()));
    if (listeners != listeners_.end()) listeners->second(json.data);
}
