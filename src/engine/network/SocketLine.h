#pragma once

#include <cstddef>
#include <deque>
#include <mutex>
#include <string>
#include <vector>

/// An open socket between the frame loop, which leaves and takes bytes, and the network thread, which sends
/// and receives them.
class SocketLine {
public:
    enum class Kind { Stream, Datagrams };
    /// A peer that sends faster than the frame loop takes has to wait.
    static constexpr std::size_t mostWaiting = 4u << 20;

    explicit SocketLine(Kind kind) : kind_(kind) {}
    ~SocketLine();
    SocketLine(const SocketLine&) = delete;
    SocketLine& operator=(const SocketLine&) = delete;

    /// The line owns the socket from now on. What was sent before goes out now.
    void open(int socket);

    // --- Frame loop
    void send(std::string piece);  ///< datagrams that pile up are dropped
    /// Datagrams one by one, a stream in pieces of any size.
    std::vector<std::string> take();
    /// The other side is gone, and everything that it sent has been taken.
    bool isOver() const;

    // --- Network thread
    struct Wish {
        int socket;
        bool read, write;
    };
    Wish wish() const;
    void receive();
    void transmit();

private:
    bool receiveOne();

    const Kind kind_;
    mutable std::mutex mutex_;
    int socket_ = -1;
    bool over_ = false;
    std::deque<std::string> outgoing_;
    std::vector<std::string> arrived_;
    std::size_t waiting_ = 0;
};
