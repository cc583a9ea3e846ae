#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

class SocketLine;

struct TransferHead {
    int status;
    std::int64_t expected;  ///< bytes that the server announced, or 0
};

struct TransferEnd {
    int status = 0;     ///< of HTTP; 0 when no whole answer came
    std::string error;  ///< why not
    int socket = -1;    ///< of a connection that was asked for alone; the receiver closes it
};

/// One exchange over HTTP. Its callbacks run on the network thread, so they own what they touch.
struct Transfer {
    std::string address;
    std::optional<std::string> body;  ///< makes it a POST
    std::vector<std::string> headers;
    /// The bytes of the answer, unpacked. False ends the transfer.
    std::function<bool(const TransferHead&, std::string_view piece)> received;
    std::function<void(const TransferEnd&)> ended;
    bool onlyConnects = false;  ///< and hands over the socket
};

/// The thread that carries all traffic. The functions may be called from any thread and never wait, but for
/// `isQuiet`.
class NetworkThread {
public:
    using Id = std::uint64_t;

    NetworkThread();
    ~NetworkThread();

    Id start(Transfer transfer);
    /// Only a connection, whose socket `ended` gets.
    Id connect(const std::string& host, int port, std::function<void(const TransferEnd&)> ended);
    /// Without a call to `ended`, unless that is under way already.
    void stop(Id id);

    void watch(std::shared_ptr<SocketLine> line);
    /// Sends what it can still send at once, then lets go of the line.
    void release(std::shared_ptr<SocketLine> line);
    /// Something is to be sent, or there is room again.
    void wake();

    /// See Network.
    bool isQuiet();

private:
    class Loop;
    std::unique_ptr<Loop> loop_;
};
