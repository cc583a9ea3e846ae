#pragma once

#include "base/Scope.h"
#include "game/chat/older/ChatTransport.h"

/// Asks the game server for new lines every few seconds, for when there is no chat server.
class ChatHttp : public ChatTransport {
public:
    void connect() override;

private:
    void poll();

    Scope scope_;
};
