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

    /// Without host or port everything stays as it was.
    void init(const std::string& host, int port, bool binary = false);
    void connect();
    void close();
    SocketState getState() const { return state_; }
    /// False when there is no connection.
    bool sendMsg(const Data& message);

    Signal<> connected, failed, closed;

    // --- What arrives, by its code. A message without one has the code 0.
    void addEventListener(const Scope& owner, SOCKET_STP code,
                          std::function<void(const Data& message)> listener);
    void addEventListener(const Scope& owner, int code, std::function<void(const Data& message)> listener);
    /// The record begins with its code.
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

/// Pushes for many features that don't come over the gate. Without a server in the edition's settings nothing
/// comes here.
class SocketClient : public SocketBase {
public:
    void start();
};
inline constexpr Service<SocketClient> gSocketClient;
