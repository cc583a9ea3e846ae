#pragma once

#include "base/Data.h"
#include "base/Signal.h"
#include "engine/network/ByteBuffer.h"
#include "engine/network/FrameBuffer.h"
#include "net/ProtocolNames.h"
#include "net/gate/SocketProxy.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

class TcpSocket;

/// A connection to one of the servers beside the gate: chat, shared maps, logs. A message is JSON whose "stp"
/// says what it is; servers of shared maps also send binary records (`Protocol.h`). Whoever owns the
/// connection decides when it is opened again.
///
///     socket.init(host, port);
///     socket.addEventListener(scope(), SOCKET_STP{"CHAT_MSG"}, [this](const Data& message) { … });
///     socket.connect();
class SocketBase {
public:
    SocketBase();
    virtual ~SocketBase();

    /// Sets the address. Does nothing if host or port is missing.
    void init(const std::string& host, int port, bool binary = false);
    void connect();
    void close();
    SocketState getState() const { return state_; }
    /// Returns false if there is no connection.
    bool sendMsg(const Data& message);

    Signal<> connected, failed, closed;

    // --- Listeners by message code. A message without a code has the code 0.
    void addEventListener(const Scope& owner, SOCKET_STP code,
                          std::function<void(const Data& message)> listener);
    void addEventListener(const Scope& owner, int code, std::function<void(const Data& message)> listener);
    /// Listens to binary records. The buffer that the listener gets begins with the code.
    void addRecordListener(const Scope& owner, SOCKET_STP code,
                           std::function<void(ByteBuffer& record)> listener);

protected:
    virtual void handleMsg(const std::string& frame);
    bool sendBytes(std::string bytes);

private:
    void handleMsgBin(const std::string& frame);
    void change(SocketState state, const Signal<>& event);

    SocketState state_ = SocketState::STATUS_NOT_CONNECTED;
    std::map<int, Signal<const Data&>> messages_;
    std::map<int, Signal<ByteBuffer&>> records_;
    FrameBuffer buffer_;
    std::unique_ptr<TcpSocket> socket_;
    Scope scope_;
};

/// The connection for the pushes that don't come over the gate. It stays closed if the edition has no
/// `sideServer`.
class SocketClient : public SocketBase {
public:
    void start();
};
inline constexpr Service<SocketClient> gSocketClient;
