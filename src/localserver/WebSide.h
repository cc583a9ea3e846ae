#pragma once

#include "localserver/Sockets.h"
#include "localserver/Trouble.h"

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>

class Clock;
struct MHD_Connection;
struct MHD_Daemon;

namespace localserver {

struct WebRequest {
    std::string path;  ///< without the leading slash
    Data query;        ///< names and values behind the "?"
    Data form;         ///< the same of a posted body
};

struct WebReply {
    int status = 200;
    std::string body;
    bool pack = true;  ///< for clients that can unpack
    Trouble trouble;
};

/// The HTTP port on loopback.
class WebSide {
public:
    using Handler = std::function<WebReply(const WebRequest&)>;
    static constexpr std::size_t longestForm = 4u << 20;

    WebSide(const Clock& clock, Handler handler);
    ~WebSide();
    WebSide(const WebSide&) = delete;
    WebSide& operator=(const WebSide&) = delete;

    int port() const { return port_.number(); }
    void open();
    /// Breaks off all answers; the port stays the same after the next `open`.
    void close();

    int socket() const;  ///< readable when there is work
    /// Does what can be done without waiting. True when that was anything.
    bool work();
    bool isSending() const;  ///< what it has given to the system
    bool hasPlans() const;

private:
    struct Exchange;
    struct Callbacks;

    const Clock& clock_;
    Handler handler_;
    OwnPort port_;
    MHD_Daemon* daemon_ = nullptr;
    std::set<int> sockets_;  ///< of all connections
    /// Answers that go on at this time, or never.
    std::multimap<double, MHD_Connection*> paused_;
};

}  // namespace localserver
