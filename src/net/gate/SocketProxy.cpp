/*
 * Owns the socket to the gate and turns its events into a state, a login and calls to listeners.
 * Received bytes pass through the frame buffer, and each complete frame goes to the listeners of
 * its code. A new connection logs in unless a login is already marked as sent; a closed one clears
 * that mark and tells the rest of the program.
 */
#include "net/gate/SocketProxy.h"

#include "base/Log.h"
#include "core/Edition.h"
#include "core/messages/GlobalEvent.h"
#include "engine/Engine.h"
#include "engine/network/ByteBuffer.h"
#include "engine/network/TcpSocket.h"
#include "net/NetMessages.h"
#include "net/ProxyManager.h"
#include "net/gate/SLoginCommand.h"

#include <utility>

// Defined here because the `unique_ptr` needs the complete `TcpSocket`, which the header only
// declares.
SocketProxy::SocketProxy() = default;
SocketProxy::~SocketProxy() = default;

void SocketProxy::setAddress(std::string host, int port) {
    host_ = std::move(host);
    port_ = port;
}

void SocketProxy::init() {
    // Half a frame from the old connection must not be joined to the first bytes of the new one.
    buffer_.clear();
    scope_.end();
    socket_ = std::make_unique<TcpSocket>(engine().machine().network, host_, port_);
    state_ = SocketState::STATUS_NOT_CONNECTED;
    socket_->connected.connect(scope_, [this] { onConnected(); });
    socket_->failed.connect(scope_, [this] { onFailed(); });
    socket_->closed.connect(scope_, [this] { onClosed(); });
    socket_->received.connect(scope_, [this](const std::string& bytes) {
        if (!buffer_.read(bytes, [this](const std::string& frame) { handleMsg(frame); }))
            socket_->giveUp("the gate announces a frame longer than allowed");
    });
}

void SocketProxy::connect() {
    if (state_ == SocketState::STATUS_ALREADY_CONNECTED || state_ == SocketState::STATUS_ALREADY_IN_PROGRESS)
        return;
    if (host_.empty() || port_ == 0) return log::warn("nobody has told where the gate is");
    if (!gEdition->allowsPlainTcp) return log::error("this edition allows no connection to the gate");
    if (!socket_) init();
    // After a loss the first attempt builds a new socket, which also picks up a changed address.
    // If that closes again without having connected, the same socket is reused, until
    // `onConnected` resets the flag.
    if (state_ == SocketState::STATUS_CLOSED && !std::exchange(isRebuilt_, true)) init();
    // Set before the call, so that a state set by a handler during `connect` is not overwritten.
    state_ = SocketState::STATUS_ALREADY_IN_PROGRESS;
    socket_->connect();
}

void SocketProxy::close() {
    if (socket_) socket_->close();
}

bool SocketProxy::sendMsg(std::string bytes) {
    if (state_ == SocketState::STATUS_ALREADY_CONNECTED && socket_->send(std::move(bytes))) return true;
    log::info("the gate isn't connected, a message is dropped");
    return false;
}

void SocketProxy::registerMsgEvent(const Scope& owner, int code,
                                   std::function<void(const std::string&)> listener) {
    listeners_[code].connect(owner, std::move(listener));
}

void SocketProxy::onConnected() {
    state_ = SocketState::STATUS_ALREADY_CONNECTED;
    isRebuilt_ = false;
    if (gProxyManager->getIsSendLoginRequest()) return;
    _GPSP<SLoginProxy>()->sendLogin();
    gProxyManager->setIsSendLoginRequest(true);
}

void SocketProxy::onFailed() {
    buffer_.clear();
    state_ = SocketState::STATUS_TIMEOUT;
}

void SocketProxy::onClosed() {
    buffer_.clear();
    gProxyManager->setIsSendLoginRequest(false);
    state_ = SocketState::STATUS_CLOSED;
    // Sent last, so that listeners already see the closed state and may connect again from their
    // handler.
    gEvent->dispatchTaskEvent(SOCKET_BREAK_MSG{});
}

/// Type, serial, code, length of the body, body.
void SocketProxy::handleMsg(const std::string& frame) {
    ByteBuffer buffer(frame);
    // Type and serial are not used, but their five bytes must be taken to reach the code.
    buffer.read<std::uint8_t>();
    buffer.read<std::uint32_t>();
    const int code = buffer.read<std::uint16_t>();
    const auto body = buffer.readText<std::uint32_t>();
    // `find` adds no entry for a code that nobody listens to; such a message is dropped.
    if (const auto found = listeners_.find(code); found != listeners_.end()) found->second(body);
}
