#pragma once

#include "localserver/Sockets.h"
#include "localserver/Trouble.h"

#include <cstdint>
#include <deque>
#include <functional>
#include <list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

class Clock;
struct pollfd;

namespace localserver {

/// One listening port on loopback and its connections. Every message stands behind its length in 32 bits.
class TcpSide {
public:
    class Peer;
    using Handler = std::function<void(Peer&, std::string_view message)>;
    static constexpr std::size_t longestMessage = 1u << 20;

    /// `ended` hears of each connection that its client has closed or lost.
    TcpSide(const Clock& clock, Handler handler, std::function<void(Peer&)> ended = {});
    ~TcpSide();

    int port() const { return port_.number(); }
    void open();
    /// Ends the connections too; the port stays the same after the next `open`.
    void close();
    void dropPeers();

    /// Bytes that are a whole message, its length included, or any others on purpose.
    void send(Peer& peer, const std::string& bytes, const Trouble& trouble = {});
    std::vector<Peer*> peers();

    void watch(std::vector<pollfd>& polls) const;
    /// Does what can be done without waiting. True when that was anything.
    bool work();
    bool isSending() const;  ///< what it has given to the system
    bool hasPlans() const;

private:
    bool accept();
    bool receive(Peer& peer);
    bool transmit(Peer& peer);

    const Clock& clock_;
    Handler handler_;
    std::function<void(Peer&)> ended_;
    OwnPort port_;
    int listener_ = -1;
    std::list<Peer> peers_;
};

/// One client's connection.
class TcpSide::Peer {
public:
    explicit Peer(int socket) : socket_(socket) {}
    ~Peer();
    Peer(const Peer&) = delete;
    Peer& operator=(const Peer&) = delete;

    std::string token;  ///< of the account that has logged in over it

private:
    friend class TcpSide;
    struct Piece {
        double due;
        std::string bytes;
        bool isLast = false;  ///< the connection ends after it
    };
    using Pieces = std::deque<Piece>;

    int socket_;
    bool gone_ = false;
    std::string input_;
    std::multimap<double, Pieces> late_;  ///< messages whose time has not come, by that time
    Pieces output_;
};

}  // namespace localserver
