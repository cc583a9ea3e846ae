#pragma once

#include "base/Scoped.h"
#include "core/player/User.h"
#include "game/arena/boss/GridMap.h"
#include "game/arena/boss/WorldBossFight.h"
#include "net/side/SocketBase.h"
#include "ui/scenes/MgrBase.h"

#include <functional>
#include <optional>
#include <string>

/// The world bosses of the event, and the connection to the map on which the players of the server fight
/// them.
class WorldBossMgr : public MgrBase {
public:
    // --- The event. Until the server has told of it, there are no bosses.
    const WorldBossView& view() const { return view_; }
    Signal<> viewChanged;
    /// Calls `arrived` with whether the server has told; the player has read why not.
    void loadView(Scoped<bool> arrived = {});
    /// Asks the server once what follows when a boss has come or gone. For screens that show the times, every
    /// second.
    void followTimes();
    /// Asks the player, and strengthens his strikes against the bosses.
    void inspire();

    // --- The running fight
    WorldBossFight fight;
    /// Takes the player to the map, from any scene. When no fight runs he stays, or comes to the city from a
    /// battle.
    void enterScene();
    /// Of the map; throws when its file is broken, which nobody enters.
    const GridMap& ground();
    static std::string pictureAt(int column, int row);
    double getLeftTime() const;  ///< seconds

    void attackBoss(const std::string& bossId);
    void actorMove(const GridPath& path);
    /// Asks the player, and ends his waiting.
    void reviveNow();

    // --- The connection, which lasts as long as the map is shown
    void openSocket();
    void closeSocket();
    /// After a break, during which others may have come and gone.
    void reLogin();

private:
    bool hasGround();
    void enterMap(const WorldBossEntry& boss);
    void stayAway(bool isOver);
    void login();
    void registerRecords();
    template <class Record>
    void on(SOCKET_STP code, std::vector<Protocol::Field> fields,
            std::function<void(const Record&)> callback);
    template <class Record>
    void onFight(SOCKET_STP code, std::vector<Protocol::Field> fields);
    void playBattle(const BossBattle& battle);

    WorldBossView view_;
    std::optional<GridMap> ground_;
    double fightEnd_ = 0;   ///< server time
    bool hasEnded_ = true;  ///< the player knows that it is over
    SocketBase socket_;
    Scope connection_;
    bool hasEntered_ = false;   ///< since the map was opened
    bool onlyPlayers_ = false;  ///< the next login answer brings nothing else that is new
    bool isStriking_ = false;   ///< from an attack until its refusal, or until he is back from the battle
};

inline constexpr Module<WorldBossMgr> gWorldBossMgr;
