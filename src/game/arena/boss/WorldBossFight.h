#pragma once

#include "base/Signal.h"
#include "game/arena/boss/WorldBossRecords.h"

#include <map>
#include <string>
#include <vector>

/// What happens on the map of a running fight. The records of its server change it; whoever shows it follows
/// the signals.
class WorldBossFight {
public:
    // --- Others than the player
    /// Somebody has come, or looks different or stands elsewhere than before.
    Signal<const MapPlayer&> playerCame;
    Signal<const CamelotMove&> playerMoved;
    Signal<const std::string&> playerLeft;

    // --- Bosses
    const std::vector<MapBoss>& bosses() const { return bosses_; }
    const MapBoss* find(const std::string& bossId) const;
    const MapBoss* bigBoss() const;
    /// The big boss shows himself when all others have fallen.
    bool isHidden(const MapBoss& boss) const;
    bool isAnyBossLeft() const;
    /// Some have other health than before.
    Signal<> bossesChanged;
    Signal<const BossHit&> wasHit;

    // --- The player
    const GridPoint& ownPlace() const { return ownPlace_; }
    double reviveTime() const;  ///< seconds until he may go on
    /// He waits now, or no longer does.
    Signal<> reviveChanged;

    // --- Rankings by damage
    const BossRanking& lords() const { return lords_; }
    const BossRanking& guilds() const { return guilds_; }
    Signal<> rankingChanged;

    /// The player stands on the map, with all bosses.
    Signal<> entered;
    /// With true the big boss has fallen; else the time is up.
    Signal<bool> ended;

    // --- What the server tells. What concerns an unknown player or boss is left out.
    /// With `onlyPlayers`, the player himself stays as he is, and the bosses but for their health.
    void take(const BossMapEntry& entry, bool onlyPlayers = false);
    void take(const CamelotPlayer& came) { add(came.player); }
    void take(const CamelotMove& move);
    void take(const CamelotLeave& left);
    void take(const BossHealth& health);
    void take(const BossHit& hit);
    void take(const BossRankings& rankings);
    void take(const BossRevival& revival);
    void setReviveTime(double seconds);
    /// To be called now and then: ends the waiting when its time is over.
    void passTime();
    /// Nobody is there any more.
    void clear();

private:
    void add(const MapPlayer& player);
    void remove(const std::string& uid);
    MapBoss* boss(const std::string& bossId) { return const_cast<MapBoss*>(find(bossId)); }

    std::map<std::string, MapPlayer> players_;
    std::vector<MapBoss> bosses_;
    GridPoint ownPlace_;
    double reviveEnd_ = 0;
    BossRanking lords_, guilds_;
};
