#pragma once

#include "game/chat/older/ChatTransport.h"
#include "net/side/SocketBase.h"

/// The connection to the chat server, which pushes lines and notices. After too many attempts in a row that
/// fail, it tells the manager so.
class ChatSocket : public ChatTransport {
public:
    ChatSocket();
    void connect() override { socket_.connect(); }

private:
    void login();
    void takeLogin(const Data& answer);
    void startHeartBeat();
    void beat();
    void countFailure();

    int failures_ = 0;  ///< since the last connection
    bool isAwaitingBeat_ = false;
    Scope scope_;
    Scope session_;  ///< of the present login at the chat server
    SocketBase socket_;
};
