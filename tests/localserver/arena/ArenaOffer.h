#pragma once

#include "localserver/LocalServer.h"
#include "localserver/state/Records.h"

#include <vector>

/// Lets everybody who has signed in challenge these places of both arenas.
inline void offerArenaPlaces(localserver::LocalServer& server, const std::vector<int>& places) {
    server.with([&](localserver::World& world) {
        for (auto& [token, account] : world.accounts)
            for (const char* arena : {"arena", "crossArena"})
                localserver::mapAt(account.state["more"], arena)
                    .set("offer", Data::list(std::vector<Data>(places.begin(), places.end())));
    });
}
