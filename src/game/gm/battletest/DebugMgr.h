#pragma once

#include "base/Data.h"
#include "base/Random.h"
#include "base/Scope.h"
#include "game/gm/battletest/HeroStatistics.h"
#include "game/gm/battletest/StageRange.h"
#include "game/gm/formation/TestFormation.h"

#include <string>
#include <vector>

/// Runs batches of test battles on this device, without the server. They go on as long as the switch
/// "direct_fight" is on: after each battle `DebugMainView` opens again and counts down to the next.
class DebugMgr {
public:
    enum Type { PVE = 0, PVP = 1 };
    /// What is drawn anew before each battle. The drawn values stay in the formation.
    struct Shuffles {
        bool formation = false, heros = false, level = false, soldier = false;
    };
    struct Camps {
        TestFormation self_formation = defaultFormation(), enemy_formation = defaultFormation();
    };

    DebugMgr();

    /// Fights one battle. Nothing is counted when its record is refused.
    void startBattle();
    /// Counts a finished battle, or a finished stage of the range.
    void nextRound();
    bool isRunning() const;

    /// Four fields: see `StageRange::set`.
    bool setBarrier(const std::vector<std::string>& fields) { return stages.set(fields); }

    // --- The formations. Any type but `PVP` means those against the game, of which the enemy's fights nowhere.
    static TestEntry heroTemp(int teamPos, std::string heroId = "H1", std::string soldierId = "S1");
    void setFormation(int type, bool isEnemy, TestFormation list);
    void setSoldier(int type, bool own, int teamPos, TestEntry::Soldier soldier);

    int loop = 10;  ///< battles that are left, or passes over the stages
    Type type = PVP;
    Shuffles config;
    Camps pvp, pve;
    StageRange stages;
    HeroStatistics statistics;

private:
    static TestFormation defaultFormation();
    TestFormation& formation(int type, bool isEnemy);
    void shuffle(TestFormation& formation);
    Data makeCamp(TestFormation& formation);
    void openAgainIn(int scene);
    void keep(const Data& own, const Data& enemy);

    Random random_;
    std::string folder_, formationLog_;
    Scope nextScene_;  ///< of the wait for the way back
};

/// The one of the game that runs, made at its first use.
struct DebugMgrAccess {
    DebugMgr& operator*() const;
    DebugMgr* operator->() const { return &**this; }
};
inline constexpr DebugMgrAccess mDebug;
