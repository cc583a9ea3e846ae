/*
 * Accepts clients, cuts their byte streams into messages for the handler and sends answers at
 * their planned times. `send` only plans: the pieces wait in the peer's `late_`, move to `output_`
 * when the message is due and leave from there in order. `work` drives this without blocking: it
 * accepts at most one client, reads and writes for each peer, and last removes those marked
 * `gone_`. The peers stand in a list, so a pointer to one holds while others come and go.
 */
#include "localserver/TcpSide.h"

#include "base/Clock.h"
#include "base/Log.h"
#include "localserver/Sockets.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <utility>

namespace localserver {

TcpSide::Peer::~Peer() { ::close(socket_); }

TcpSide::TcpSide(const Clock& clock, Handler handler, std::function<void(Peer&)> ended)
    : clock_(clock), handler_(std::move(handler)), ended_(std::move(ended)) {
    open();
}

TcpSide::~TcpSide() { close(); }

void TcpSide::open() { listener_ = port_.listen(16); }

void TcpSide::close() {
    dropPeers();
    if (listener_ >= 0) ::close(std::exchange(listener_, -1));
}

void TcpSide::dropPeers() {
    std::list<Peer> dropped;
    // The list is emptied before `ended_` runs, so a callback that sends to all peers no longer
    // finds the dropped ones.
    dropped.swap(peers_);
    if (ended_)
        for (Peer& peer : dropped) ended_(peer);
}

void TcpSide::send(Peer& peer, const std::string& bytes, const Trouble& trouble) {
    if (trouble.silent) return;
    const double due = clock_.steady() + trouble.late;
    const std::size_t length = trouble.cut ? bytes.size() / 2 : bytes.size();
    // Rounded up, so there are never more pieces than asked for: 10 bytes in 3 pieces give (10 +
    // 2) / 3 = 4, and so 4, 4 and 2.
    const std::size_t pieceLength = (length + trouble.pieces - 1) / static_cast<std::size_t>(trouble.pieces);
    Peer::Pieces pieces;
    for (std::size_t start = 0; start < length; start += pieceLength)
        pieces.push_back({due + Trouble::pieceInterval * static_cast<double>(pieces.size()),
                          bytes.substr(start, std::min(pieceLength, length - start))});
    if (pieces.empty()) return;
    pieces.back().isLast = trouble.cut;
    // A multimap keeps equal keys in the order of insertion, so messages due at the same moment
    // don't overtake each other.
    peer.late_.emplace(due, std::move(pieces));
}

std::vector<TcpSide::Peer*> TcpSide::peers() {
    std::vector<Peer*> all;
    for (Peer& peer : peers_) all.push_back(&peer);
    return all;
}

void TcpSide::watch(std::vector<pollfd>& polls) const {
    polls.push_back({listener_, POLLIN, 0});
    for (const Peer& peer : peers_) polls.push_back({peer.socket_, POLLIN, 0});
}

bool TcpSide::isSending() const {
    return std::ranges::any_of(peers_, [](const Peer& peer) { return hasUnsentBytes(peer.socket_); });
}

bool TcpSide::hasPlans() const {
    return std::any_of(peers_.begin(), peers_.end(),
                       [](const Peer& peer) { return !peer.late_.empty() || !peer.output_.empty(); });
}

bool TcpSide::work() {
    bool moved = accept();
    for (Peer& peer : peers_) {
        moved |= receive(peer);
        moved |= transmit(peer);
    }
    std::list<Peer> gone;
    // `peer` steps on before the splice moves its node into `gone`; otherwise the loop would go on
    // in the other list. `ended_` is called only after the loop, when `peers_` is whole again.
    for (auto peer = peers_.begin(); peer != peers_.end();)
        if (const auto each = peer++; each->gone_) gone.splice(gone.end(), peers_, each);
    if (ended_)
        for (Peer& peer : gone) ended_(peer);
    return moved;
}

bool TcpSide::accept() {
    const int socket =
        listener_ < 0 ? -1 : ::accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket < 0) return false;
    const int atOnce = 1;  // small messages don't wait for each other
    ::setsockopt(socket, IPPROTO_TCP, TCP_NODELAY, &atOnce, sizeof atOnce);
    peers_.emplace_back(socket);
    return true;
}

bool TcpSide::receive(Peer& peer) {
    std::array<char, 65536> bytes;
    const ssize_t size = ::recv(peer.socket_, bytes.data(), bytes.size(), 0);
    if (size < 0 && (errno == EAGAIN || errno == EINTR)) return false;
    // Zero means that the client has closed its end; other errors end the connection as well.
    if (size <= 0) return peer.gone_ = true;
    peer.input_.append(bytes.data(), static_cast<std::size_t>(size));

    std::size_t start = 0;
    // One read may bring several messages or only a part of one. After 00 00 00 02 h i 00 00 00 05
    // a, the handler gets "hi", `start` becomes 6, and the last five bytes wait in `input_` for
    // the rest.
    while (peer.input_.size() - start >= 4) {
        const std::size_t length = numberAt(peer.input_, start, 4);
        if (length > longestMessage) {
            log::warn("a client announced a message of ", length, " bytes and was cut off");
            return peer.gone_ = true;
        }
        if (peer.input_.size() - start - 4 < length) break;
        // The view points into `input_`, so it holds only during the call, and the erasing waits
        // until after the loop.
        handler_(peer, std::string_view(peer.input_).substr(start + 4, length));
        start += 4 + length;
    }
    peer.input_.erase(0, start);
    return true;
}

bool TcpSide::transmit(Peer& peer) {
    const double now = clock_.steady();
    while (!peer.late_.empty() && peer.late_.begin()->first <= now) {
        // Pieces go behind those still waiting, so a message that is due doesn't break into one
        // that is leaving slowly.
        for (Peer::Piece& piece : peer.late_.begin()->second) peer.output_.push_back(std::move(piece));
        peer.late_.erase(peer.late_.begin());
    }
    bool moved = false;
    while (!peer.gone_ && !peer.output_.empty() && peer.output_.front().due <= now) {
        Peer::Piece& piece = peer.output_.front();
        // With MSG_NOSIGNAL a lost connection is an error here and not a SIGPIPE, which would end
        // the program.
        const ssize_t size = ::send(peer.socket_, piece.bytes.data(), piece.bytes.size(), MSG_NOSIGNAL);
        if (size < 0 && (errno == EAGAIN || errno == EINTR)) break;
        moved = true;
        // If the system took only some of the bytes, the rest stays at the front, and a last piece
        // ends the connection only once it is sent whole.
        if (size < 0 || (static_cast<std::size_t>(size) == piece.bytes.size() && piece.isLast))
            peer.gone_ = true;
        else if (static_cast<std::size_t>(size) < piece.bytes.size())
            piece.bytes.erase(0, static_cast<std::size_t>(size));
        else
            peer.output_.pop_front();
    }
    return moved;
}

}  // namespace localserver
