#pragma once

#include "base/Random.h"
#include "base/Scope.h"
#include "game/gm/battletest/HeroStatistics.h"
#include "game/gm/battletest/StageRange.h"
#include "game/gm/battletest/TestCamps.h"

enum class SceneId;

/// Runs batches of test battles on this device, without the server. They go on while the switch
/// "direct_fight" is on: after each battle `DebugMainView` opens again and counts down to the next.
class DebugMgr {
public:
    enum Type { PVE = 0, PVP = 1 };
    struct Camps {
        TestFormation self_formation = defaultFormation(), enemy_formation = defaultFormation();
    };

    DebugMgr();

    /// Whether battles are left.
    bool isRunning() const;
    /// Fights one battle of the batch. When its record is refused, nothing is counted and the batch stops.
    void startBattle();
    /// Counts a finished battle, or a finished stage of the range.
    void nextRound();
    /// Takes the stages to fight against from four typed numbers: see `StageRange::set`.
    bool setBarrier(std::string typed);

    // --- The formations. Any type but `PVP` means those against the game, of which the enemy's never fights.
    static TestEntry heroTemp(int teamPos, std::string heroId = "H1", std::string soldierId = "S1");
    TestFormation& formation(int type, bool isEnemy);
    void setFormation(int type, bool isEnemy, TestFormation list);
    void setSoldier(int type, bool own, int teamPos, TestEntry::Soldier soldier);

    std::int64_t loop = 10;  ///< battles that are left, or passes over the stages
    Type type = PVP;
    Shuffles config;
    Camps pvp, pve;
    StageRange stages;
    HeroStatistics statistics;

private:
    static TestFormation defaultFormation();
    void openAgainIn(SceneId scene);
    void keep(const Data& own, const Data& enemy);

    Random random_;
    std::string statisticsFile_, formationLog_;
    Scope nextScene_;  ///< of the wait for the way back
};

/// The one of the game that runs, made at its first use.
struct DebugMgrAccess {
    DebugMgr& operator*() const;
    DebugMgr* operator->() const { return &**this; }
};
inline constexpr DebugMgrAccess mDebug;
