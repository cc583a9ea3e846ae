/*
 * Keeps a TCP connection and hands its messages to listeners by code. init() creates the socket
 * and wires its signals, then connect() opens it. Received bytes pass through buffer_, which cuts
 * them into frames; a frame goes to handleMsg() or handleMsgBin(), which look up the listeners in
 * messages_ or records_. Sending depends on state_, which follows the socket's signals.
 */
#include "net/side/SocketBase.h"

#include "base/Json.h"
#include "base/Log.h"
#include "core/Edition.h"
#include "core/player/LoginStep.h"
#include "engine/Engine.h"
#include "engine/network/TcpSocket.h"

#include <utility>

namespace {

constexpr char STREAM_TYPE_BIN = 99;

/// Where the settings name a server, it gets connected with the login.
const LoginStep step{LoginOrder::Gate, "side pushes", [](const Data&) { gSocketClient->start(); }};

}  // namespace

SocketBase::SocketBase() = default;
SocketBase::~SocketBase() = default;

void SocketBase::init(const std::string& host, int port, bool binary) {
    if (host.empty() || port == 0) return log::info("Socket Need Ip and Port !!!");
    if (!gEdition->allowsPlainTcp) return log::error("this edition allows no connection to ", host);
    close();
    // Ending the scope detaches the handlers of the old socket, so that it can't change the state
    // of the new one. Half a frame left in the buffer would spoil the first message of the new
    // connection. The listeners by code stay registered.
    scope_.end();
    buffer_.clear();
    socket_ = std::make_unique<TcpSocket>(engine().machine().network, host, port);
    state_ = SocketState::STATUS_NOT_CONNECTED;
    socket_->connected.connect(scope_, [this] { change(SocketState::STATUS_ALREADY_CONNECTED, connected); });
    socket_->failed.connect(scope_, [this] { change(SocketState::STATUS_NOT_CONNECTED, failed); });
    socket_->closed.connect(scope_, [this] { change(SocketState::STATUS_CLOSED, closed); });
    socket_->received.connect(scope_, [this, binary](const std::string& bytes) {
        const auto handle = [&](const std::string& frame) {
            binary ? handleMsgBin(frame) : handleMsg(frame);
        };
        // Once the buffer refuses a frame, the rest of the stream can't be cut into messages, so
        // the connection is given up.
        if (!buffer_.read(bytes, handle)) socket_->giveUp("a message longer than allowed");
    });
}

void SocketBase::change(SocketState state, const Signal<>& event) {
    // The state is set before the event, so a listener of `connected` can already send:
    // sendBytes() refuses in any other state.
    state_ = state;
    buffer_.clear();
    event();
}

void SocketBase::connect() {
    if (!socket_) return;
    state_ = SocketState::STATUS_ALREADY_IN_PROGRESS;
    socket_->connect();
}

void SocketBase::close() {
    // The state is left alone here; it changes when the socket signals `closed`.
    if (socket_) socket_->close();
}

bool SocketBase::sendBytes(std::string bytes) {
    // Checking the state first also guards the pointer: only a signal of socket_ sets this state,
    // so the socket exists by then.
    if (state_ == SocketState::STATUS_ALREADY_CONNECTED && socket_->send(std::move(bytes))) return true;
    log::info("socket is not connected!!");
    return false;
}

bool SocketBase::sendMsg(const Data& message) {
    ByteBuffer frame;
    frame.writeText<std::uint32_t>(writeJson(message));
    return sendBytes(frame.bytes());
}

void SocketBase::addEventListener(const Scope& owner, SOCKET_STP code,
                                  std::function<void(const Data&)> listener) {
    addEventListener(owner, gProtocolNames->valueOf(code), std::move(listener));
}
void SocketBase::addEventListener(const Scope& owner, int code, std::function<void(const Data&)> listener) {
    messages_[code].connect(owner, std::move(listener));
}
void SocketBase::addRecordListener(const Scope& owner, SOCKET_STP code,
                                   std::function<void(ByteBuffer&)> listener) {
    records_[gProtocolNames->valueOf(code)].connect(owner, std::move(listener));
}

void SocketBase::handleMsg(const std::string& frame) {
    const JsonResult json = readJson(frame);
    if (!json) return log::warn("SOCKET SENDMSG ERROR ! stp:::", json.error);
    // Looking up with find() keeps codes that nobody listens to from adding entries to the map.
    const auto listeners = messages_.find(static_cast<int>(json.data["stp"].whole()));
    if (listeners != messages_.end()) listeners->second(json.data);
}

/// The first byte tells whether a record follows or JSON.
void SocketBase::handleMsgBin(const std::string& frame) {
    // Anything shorter lacks either the type byte or the content after it.
    if (frame.size() < 2) return;
    if (frame[0] != STREAM_TYPE_BIN) return handleMsg(frame.substr(1));
    // Without the cast, a code above 127 would be negative where char is signed: 200 would become
    // -56 and find no listener.
    const auto listeners = records_.find(static_cast<unsigned char>(frame[1]));
    if (listeners == records_.end()) return;
    ByteBuffer record(frame.substr(1));
    listeners->second(record);
}

void SocketClient::start() {
    const std::string& server = gEdition->sideServer;
    const auto colon = server.rfind(':');
    if (colon == std::string::npos) return;
    // "host:9000" is split at its last colon. A port that is no number becomes 0, which init()
    // refuses; connect() then does nothing unless an earlier init() has made a socket.
    init(server.substr(0, colon), static_cast<int>(text::toWhole(server.substr(colon + 1)).value_or(0)));
    connect();
}
