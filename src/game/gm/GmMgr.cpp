/*
 * Asks the game server for the player's servers and passes the decoded answer to the caller. The
 * field tables tie the answer's keys to the members of ServerInfo, and GetServers ties the
 * action's name to that type.
 */
#include "game/gm/GmMgr.h"

#include "net/http/GrantedRequest.h"

#include <utility>

template <>
Fields<ServerInfo::Server> fieldsOf() {
    // An entry needs both ids; without "lv" the level stays 0.
    return {{"back_id", &ServerInfo::Server::back_id, required},
            {"front_id", &ServerInfo::Server::front_id, required},
            {"lv", &ServerInfo::Server::lv}};
}
template <>
Fields<ServerInfo> fieldsOf() {
    return {{"user_server", &ServerInfo::user_server}, {"server", &ServerInfo::server}};
}

namespace {

const ModuleRow<GmMgr> row{19, "GmMgr", "app.Mgr.GmMgr"};

struct GetServers {
    static constexpr auto action = "UserAction.serverInfo";
    using Answer = ServerInfo;
};

}  // namespace

void GmMgr::getServerInfo(std::function<void(const ServerInfo&)> callback) {
    requestGranted(scope(), GetServers{}, [callback = std::move(callback)](const ServerInfo& info) {
        // The callback is empty by default, and calling an empty std::function would throw.
        if (callback) callback(info);
    });
}
