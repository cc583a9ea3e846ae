#pragma once

#include "base/Signal.h"
#include "core/Services.h"
#include "engine/network/FrameBuffer.h"

#include <map>
#include <memory>
#include <string>

class TcpSocket;

/// The state of a socket connection.
enum class SocketState {
    STATUS_NOT_CONNECTED,
    STATUS_ALREADY_IN_PROGRESS,
    STATUS_ALREADY_CONNECTED,
    STATUS_TIMEOUT,  ///< the last attempt failed; the next one follows by itself
    STATUS_CLOSED,   ///< by either side, or lost
};

/// The connection to the gate server, which stays open while the player is logged in. It logs in by itself.
/// Commands receive its messages (`SCommandBase.h`), proxies send them (`ProxyBase.h`).
class SocketProxy {
public:
    SocketProxy();
    ~SocketProxy();

    /// Sets the address for the next connection.
    void setAddress(std::string host, int port);
    /// Does nothing while connected or connecting.
    void connect();
    /// Closes the connection. Listeners are notified before this returns.
    void close();
    SocketState getState() const { return state_; }

    /// Sends one complete frame. False when there is no connection, and it is dropped.
    bool sendMsg(std::string bytes);
    /// Listens to the messages with this code. The listener receives the body.
    void registerMsgEvent(const Scope& owner, int code,
                          std::function<void(const std::string& body)> listener);

private:
    void init();
    void onConnected();
    void onFailed();
    void onClosed();
    void handleMsg(const std::string& frame);

    std::string host_;
    int port_ = 0;
    SocketState state_ = SocketState::STATUS_NOT_CONNECTED;
    bool isRebuilt_ = false;  ///< the socket has been recreated since the last successful connection
    std::map<int, Signal<const std::string&>> listeners_;
    FrameBuffer buffer_;
    std::unique_ptr<TcpSocket> socket_;
    Scope scope_;
};

inline constexpr Service<SocketProxy> gSocketProxy;
