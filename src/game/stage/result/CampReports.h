#pragma once

#include "base/Words.h"
#include "game/stage/UserBattleMgr.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

/// What one team has dealt and lost.
struct TeamReport {
    // --- The leader: the hero, or in a team without one its kind of soldier
    std::string heroid;
    bool bSoldierLeader = false;
    int lv = 1, star = 0, quality = 1;
    std::optional<int> military_lv;

    std::string soldier;  ///< empty in a team without soldiers
    int soldierLv = 1;
    int dead = 0, hurt = 0, num = 0;

    // --- Whole numbers
    double h_damage = 0;  ///< of the whole team
    double s_damage = 0;  ///< the soldiers' part, at most all of it
};

struct CampReport {
    Words name;
    bool won = false;
    std::vector<TeamReport> teams;
};

/// The two camps of the last battle, team by team.
struct CampReports {
    std::array<CampReport, 2> camps;  ///< the player's first, also when he was the one attacked
    double h_total_damage = 0;        ///< the largest damage of a single team of either camp
};

/// Joins the server's verdict with what is kept of the battle. Only `lastRun`, the statistics of the client's
/// last run of it, knows the soldiers' part of the damage.
CampReports getCampReports(const BattleResult& verdict, const UserBattleMgr::LastBattle& last,
                           const battle::Statistics& lastRun);
