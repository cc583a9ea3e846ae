#pragma once

#include "base/Data.h"
#include "game/arena/boss/BossFightRecords.h"
#include "game/camelot/avatars/MapRecords.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

// World bosses, as the game server and the server of their map tell of them. Names are finished text.

/// A boss of the event.
struct WorldBossEntry {
    std::string id;  ///< his row of `worldboss_barrier`
    int on = 0;      ///< 1 while he can be fought
    double end = 0;  ///< server time at which his fight ends, or his waiting; 0 when no time is left
    int lv = 0;
    double hp = 0, hp_max = 0;
    /// Who was best in his last fight: the guild's "gname" at 1, a lord's "name" at 2, and at 3 the "name" of
    /// who struck last.
    Data last_data;

    double secondsLeft() const;
    bool isRunning() const { return on == 1 && secondsLeft() > 0; }
};
struct WorldBossView {
    std::map<int, WorldBossEntry> boss_list;  ///< by the boss's number in the event
    int inspire_num = 0;                      ///< how often the player has inspired his troops
    std::string host;                         ///< of the map's server
    int port = 0;

    static WorldBossView read(const Data& info);
    /// Whose fight can be entered now.
    const WorldBossEntry* running() const;
};

/// A boss on the map.
struct MapBoss {
    static constexpr int bigPlace = 3;

    std::string BossId;
    int BossLv = 0;
    std::int64_t BossHp = 0, BossHpMax = 0;
    int BossPos = 0;  ///< his place in `worldboss_general`

    bool isBig() const { return BossPos == bigPlace; }
    bool isFallen() const { return BossHp <= 0; }
    float share() const;  ///< of his health
};

// --- Records of the map's server. Players come, walk and leave as in `MapRecords.h`.
struct BossMapEntry {
    std::vector<MapPlayer> actorList;
    std::vector<MapBoss> bossList;
    int x = 0, y = 0;    ///< where the player stands
    int reviveTime = 0;  ///< seconds until he may go on
};
struct BossBattle {
    std::string attackinfo;  ///< the battle's record as JSON
};
struct BossHealth {
    std::string BossId;
    std::int64_t BossHp = 0;
};
struct BossHit {
    std::string u;
    std::string BossId;
    std::int64_t harm = 0;
};
struct BossRankings {
    std::vector<BossRankRow> personalRank, guildRank;
    BossRankRow myRank, myGuildRank;
};
struct BossRevival {
    std::string BossId;
};
