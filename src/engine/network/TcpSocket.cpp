/*
 * Runs one stream connection as a state machine with a single deadline, next_, which tick()
 * compares with the clock in each frame. connect() hands the work to the network thread, and the
 * answer comes back through the mailbox before it touches the state. Every transition goes through
 * change(), which first tears down what the old state had under way. Failure, loss and giveUp()
 * lead to Waiting, from which the tick connects again; close() leads to Closed and stays there.
 */
#include "engine/network/TcpSocket.h"

#include "base/Clock.h"
#include "base/Log.h"
#include "base/Mailbox.h"
#include "engine/network/Network.h"
#include "engine/network/NetworkThread.h"
#include "engine/network/SocketLine.h"

#include <utility>

TcpSocket::TcpSocket(Network& network, std::string host, int port)
    : network_(network), host_(std::move(host)), port_(port) {
    network.onFrame(scope_, [this] { tick(); });
}

TcpSocket::~TcpSocket() { change(State::Closed); }

void TcpSocket::connect() {
    if (state_ == State::Connecting || state_ == State::Connected) return;
    change(State::Connecting, connectTimeout);
    const auto settle = [this](std::shared_ptr<SocketLine> line) {
        if (!line) {
            change(State::Waiting, retryInterval);
            return failed();
        }
        // change() releases line_, so the new line may be stored only after it. The signal comes
        // last because its listener may close or end the socket.
        change(State::Connected, readInterval);
        line_ = std::move(line);
        network_.thread().watch(line_);
        connected();
    };
    transfer_ = network_.thread().connect(
        host_, port_,
        [settle, attempt = attempt_.watch(), &mailbox = network_.mailbox()](const TransferEnd& end) {
            std::shared_ptr<SocketLine> line;  // closes the socket when nobody waits for it any more
            if (end.socket >= 0) {
                line = std::make_shared<SocketLine>(SocketLine::Kind::Stream);
                line->open(end.socket);
            }
            // The watch is tested when the post runs, not here: a close or a timeout in between
            // has ended attempt_, and the late result is dropped.
            mailbox.post([settle, attempt, line] {
                if (attempt) settle(line);
            });
        });
}

void TcpSocket::close() {
    if (state_ == State::Closed) return;
    change(State::Closed);
    closed();
}

void TcpSocket::giveUp(const std::string& reason) {
    if (!isConnected()) return;
    log::warn("connection to ", host_, ":", port_, " given up: ", reason);
    change(State::Waiting, retryInterval);
    closed();
}

bool TcpSocket::send(std::string bytes) {
    if (!isConnected()) return false;
    line_->send(std::move(bytes));
    network_.thread().wake();
    return true;
}

/// Ends what was under way in the present state.
void TcpSocket::change(State next, double seconds) {
    if (state_ == State::Connecting) network_.thread().stop(transfer_);
    attempt_.end();
    if (line_) network_.thread().release(std::exchange(line_, nullptr));
    state_ = next;
    next_ = network_.clock().steady() + seconds;
}

void TcpSocket::tick() {
    constexpr double rounding = 1e-6;  // three frames of 1/30 s are 0.1 s
    if (state_ == State::Closed || network_.clock().steady() + rounding < next_) return;
    switch (state_) {
        case State::Connected:
            return read();
        case State::Waiting:
            return connect();
        // Only Connecting is left here, so the deadline was the connect timeout.
        default:
            change(State::Waiting, retryInterval);
            failed();
    }
}

void TcpSocket::read() {
    next_ = network_.clock().steady() + readInterval;
    // Local copies, because a listener of `received` may replace line_ or destroy this object.
    const auto line = line_;
    const auto alive = scope_.watch();
    std::string bytes;
    for (const std::string& piece : line->take()) bytes += piece;
    if (bytes.size() >= SocketLine::mostWaiting) network_.thread().wake();
    if (!bytes.empty()) received(bytes);
    // The listener may have closed, replaced or ended the socket.
    if (!alive || line != line_ || !line->isOver()) return;
    change(State::Waiting, retryInterval);
    closed();
}
