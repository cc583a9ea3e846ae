/*
 * Passes bytes between two threads through a pair of queues under one mutex. The frame loop fills
 * `outgoing_` and empties `arrived_`; the network thread asks `wish` what to poll for and then
 * calls `transmit` or `receive`. Until `open` gives it a socket, the line wishes for nothing and
 * only gathers what is to be sent.
 */
#include "engine/network/SocketLine.h"

#include "engine/network/UdpSocket.h"

#include <fcntl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <utility>

namespace {

bool isOnlyBusy(int error) { return error == EAGAIN || error == EWOULDBLOCK || error == EINTR; }

}  // namespace

SocketLine::~SocketLine() {
    if (socket_ >= 0) ::close(socket_);
}

// The socket must not block, since sending and receiving go on under the mutex until it reports
// that it is busy.
void SocketLine::open(int socket) {
    ::fcntl(socket, F_SETFL, ::fcntl(socket, F_GETFL) | O_NONBLOCK);
    const std::lock_guard lock(mutex_);
    socket_ = socket;
}

void SocketLine::send(std::string piece) {
    const std::lock_guard lock(mutex_);
    // With 100 datagrams queued, the next is dropped; a stream can't lose a piece and keeps them
    // all.
    if (kind_ == Kind::Stream || outgoing_.size() < 100) outgoing_.push_back(std::move(piece));
}

std::vector<std::string> SocketLine::take() {
    const std::lock_guard lock(mutex_);
    // Makes room again, so `wish` can ask for reading once more.
    waiting_ = 0;
    return std::exchange(arrived_, {});
}

bool SocketLine::isOver() const {
    const std::lock_guard lock(mutex_);
    return over_ && arrived_.empty();
}

SocketLine::Wish SocketLine::wish() const {
    const std::lock_guard lock(mutex_);
    const bool open = socket_ >= 0 && !over_;
    return {socket_, open && waiting_ < mostWaiting, open && !outgoing_.empty()};
}

void SocketLine::receive() {
    const std::lock_guard lock(mutex_);
    // The limit is checked before each piece, so the last one may go beyond it.
    while (!over_ && waiting_ < mostWaiting && receiveOne()) {
    }
}

bool SocketLine::receiveOne() {
    const bool stream = kind_ == Kind::Stream;
    // One byte more than a datagram may have shows that it was too long.
    std::string piece(stream ? 65536 : UdpSocket::largest + 1, '\0');
    const ssize_t size = ::recv(socket_, piece.data(), piece.size(), 0);
    if (size < 0 && isOnlyBusy(errno)) return false;
    // Size 0 is the end of a stream, but a valid empty datagram.
    if (size < 0 || (size == 0 && stream)) {
        over_ = stream;  // a datagram that nobody took is no loss
        return false;
    }
    // A full buffer means a datagram of at least `largest` + 1 bytes. It is dropped, and true lets
    // the reading go on with the next.
    if (!stream && piece.size() == static_cast<std::size_t>(size)) return true;
    piece.resize(static_cast<std::size_t>(size));
    piece.shrink_to_fit();
    waiting_ += piece.size();
    arrived_.push_back(std::move(piece));
    return true;
}

void SocketLine::transmit() {
    const std::lock_guard lock(mutex_);
    while (socket_ >= 0 && !over_ && !outgoing_.empty()) {
        std::string& piece = outgoing_.front();
        const ssize_t size = ::send(socket_, piece.data(), piece.size(), MSG_NOSIGNAL);
        if (size < 0 && isOnlyBusy(errno)) return;
        if (size < 0 && kind_ == Kind::Stream) {
            // What the other side said before it went can still be read; reading then finds the end.
            outgoing_.clear();
            return;
        }
        // A datagram goes whole or, after an error, is given up. A stream may take a part: of 1000
        // bytes with 600 sent, the last 400 stay in front.
        if (kind_ == Kind::Datagrams || static_cast<std::size_t>(size) == piece.size())
            outgoing_.pop_front();
        else
            piece.erase(0, static_cast<std::size_t>(size));
    }
}
