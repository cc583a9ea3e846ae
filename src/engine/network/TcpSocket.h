#pragma once

#include "base/Signal.h"

#include <cstdint>
#include <memory>
#include <string>

class Network;
class SocketLine;

/// A connection to one server that tries again by itself 10 s after a failure or a loss, until it is closed.
/// Ending the socket closes it without an event.
class TcpSocket {
public:
    static constexpr double readInterval = 0.1;
    static constexpr double connectTimeout = 3;
    static constexpr double retryInterval = 10;

    TcpSocket(Network& network, std::string host, int port);
    ~TcpSocket();
    TcpSocket(const TcpSocket&) = delete;
    TcpSocket& operator=(const TcpSocket&) = delete;

    /// Does nothing while connected or connecting. `connected` or `failed` follow in a later frame.
    void connect();
    /// Ends the connection, the attempt or the waiting for the next one; raises `closed` before it returns.
    void close();
    /// What arrives makes no sense: the connection counts as lost.
    void giveUp(const std::string& reason);

    /// False when there is no connection.
    bool send(std::string bytes);
    bool isConnected() const { return state_ == State::Connected; }

    Signal<> connected;
    Signal<> failed;  ///< an attempt that came to nothing
    Signal<> closed;  ///< by either side
    /// What has arrived since the last reading, cut anywhere.
    Signal<const std::string&> received;

private:
    enum class State { Closed, Connecting, Connected, Waiting };

    void change(State next, double seconds = 0);
    void tick();
    void read();

    Network& network_;
    const std::string host_;
    const int port_;
    State state_ = State::Closed;
    double next_ = 0;  ///< when the attempt has failed, the next one begins or the bytes are read
    std::uint64_t transfer_ = 0;
    Scope attempt_;
    std::shared_ptr<SocketLine> line_;
    Scope scope_;
};
