#pragma once

#include "game/camelot/avatars/AvatarLook.h"
#include "net/side/SocketBase.h"
#include "ui/scenes/MgrBase.h"

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

/// The connection to the town in which players walk about. It keeps no state: who shows the town listens to
/// the records and says where the player goes.
///
///     gCamelotMgr->registerActorMove(scope(), [this](const CamelotMove& move) { … });
///     gCamelotMgr->login([this](const CamelotPlayers& there) { … });
class CamelotMgr : public MgrBase {
public:
    /// Where the player stood last.
    GridPoint getLastPos() const;

    using Entered = std::function<void(const CamelotPlayers&)>;
    /// Connects and enters, by default at the last place and as the player's own lord. After a lost
    /// connection it enters there again, and `done` is called again. Does nothing while there is a
    /// connection.
    void login(Entered done = {}, std::optional<GridPoint> place = {}, const std::string& uid = {},
               std::optional<int> level = {});
    void actorChange(const AvatarLook& look);
    void actorMove(const GridPath& path);
    void leave() { closeSocket(); }
    void closeSocket();
    SocketState getState() const { return socket_.getState(); }

    // --- Records. An empty callback is refused.
    void reisterLogin(const Scope& owner, Entered onLogin);
    void registerActorEnter(const Scope& owner, std::function<void(const CamelotPlayer&)> onActorEnter);
    void registerActorMove(const Scope& owner, std::function<void(const CamelotMove&)> onActorMove);
    void registerActorLeave(const Scope& owner, std::function<void(const CamelotLeave&)> onActorLeave);
    /// A new look, name or guild. The record has neither place nor title.
    void registerActorChange(const Scope& owner, std::function<void(const MapPlayer&)> onActorChange);
    void registerRobotNum(const Scope& owner, std::function<void(const CamelotRobots&)> onRobotNumChange);

private:
    /// A request with what all of them have.
    static Data request(SOCKET_STP code);
    void enter(const GridPoint& place, const std::string& uid, std::optional<int> level);

    SocketBase socket_;
    Scope connection_;  ///< of the present login
};

inline constexpr Module<CamelotMgr> gCamelotMgr;
