#pragma once

#include "engine/network/Network.h"
#include "localserver/LocalServer.h"

/// True when nothing moves between client and server. Both are always asked, since asking moves them on.
inline bool areQuiet(Network& network, localserver::LocalServer& server) {
    const bool isClientQuiet = network.isQuiet();
    return server.isQuiet() && isClientQuiet;
}
