#pragma once

#include "engine/network/Network.h"
#include "engine/network/NetworkThread.h"
#include "localserver/LocalServer.h"

/// True when nothing moves between client and server. Asking moves them on.
inline bool areQuiet(Network& network, localserver::LocalServer& server) {
    // An answer of the client's thread takes long on a busy machine, so it is only asked if it can have work.
    const bool isClientQuiet = network.thread().isIdle() || network.isQuiet();
    if (server.isQuiet()) return isClientQuiet;
    network.thread().wake();  // what the server has sent is still to be taken in
    return false;
}
