#pragma once

#include "localserver/Clerk.h"
#include "localserver/Codes.h"
#include "localserver/TcpSide.h"
#include "localserver/UdpSide.h"
#include "localserver/WebSide.h"

#include <cstdint>
#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace localserver {

/// All connections of the server. What arrives goes to the clerk, and the answers out over the connection
/// that has such messages. It lives on the server's thread.
class Reception {
public:
    Reception(const Clock& clock, const std::string& assets);
    Reception(const Reception&) = delete;
    Reception& operator=(const Reception&) = delete;

    /// Does what can be done without waiting. True when anything moved.
    bool work();
    bool isSending() const;  ///< what it has given to the system
    /// Sleeps until something arrives, the bell rings or a late answer may be due.
    void waitFor(int bell);

    /// To everybody at the gate, or to the account of that token.
    void push(const std::string& command, const Data& body, const Trouble& trouble = {},
              const std::string& token = {});
    /// What is for one account doesn't reach the side connections on which another one has logged in.
    void pushSide(const std::string& command, const Data& body, const std::string& token = {});

    void open();
    void close();
    void dropPeers();

private:
    void lookAfterPlayers();
    void tell(const std::string& token, const std::string& command, const Data& body);
    void tellPlayer(TcpSide::Peer& peer, const std::string& command, const Data& body,
                    const Trouble& trouble = {});

    WebReply answer(const WebRequest& request);
    Answer act(const std::string& action, const Data& fields);
    using Send = std::function<void(const std::string& frame, const Trouble& trouble)>;
    void hearGate(TcpSide::Peer& peer, std::string_view message);
    void hearSide(std::string_view message, std::string& token, const Send& send);
    void hearMap(TcpSide::Peer& peer, std::string_view message);
    void leave(const char* place, TcpSide::Peer& peer);
    void obey(const std::string& command, const Data& body, const Trouble& trouble, std::string& token,
              const Clerk::Push& push);

    const Clock& clock_;
    const Codes gateCodes_;
    const Codes sideCodes_;
    std::int64_t lookedAfter_ = 0;  ///< the second in which the chores were done last

public:
    const ActionNames actionNames;
    Clerk clerk;
    Observer observer;
    std::map<std::string, std::string> files;  ///< of the update server, by path
    WebSide web;
    TcpSide gate;
    TcpSide side;
    UdpSide udp;
    TcpSide maps;  ///< the shared maps, on which players meet
    const Ports ports;
};

}  // namespace localserver
