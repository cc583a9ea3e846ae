#pragma once

// What can be given to a battle between two frames, and what it answers.

#include "battle/BattleRecord.h"

#include <string_view>

namespace battle {

struct SkillInfo;

/// A developer's switches. A battle fought with any of them doesn't rerun without it.
struct Switches {
    bool noAttack = false;      ///< teams that are fighting strike no more
    bool noMove = false;        ///< no team moves or picks an opponent
    bool noHurt = false;        ///< hits take no hit points
    bool g_debug_test = false;  ///< the player's teams cast their ultimates by themselves too
    bool open = false;          ///< casts by hand need no anger, and the `debug…` operations work
};

enum class CastRefusal : std::uint8_t {
    None,
    UnknownTeam,  ///< no team of the player's on the field has that id
    NotReady,     ///< too little anger, silenced, no living hero with an ultimate, or its cast is waiting
    NoTarget,
    OutsideBattle,  ///< after the end, or recorded for a frame below 0
    InReplay,       ///< only the record casts there
};
/// For the log: "the team is not ready".
std::string_view describe(CastRefusal refusal);

/// An ultimate that has picked its targets and will be released just before the next frame.
struct Cast {
    CastRefusal refusal = CastRefusal::None;  ///< with any other, the rest is empty and nothing has changed
    TeamNo team = 0;
    const SkillInfo* skill = nullptr;
    std::vector<TeamNo> enemyTargets, ownTargets;
    double leadIn = 0;       ///< seconds for which a stage holds the next frame back; no battle time
    double playingTime = 0;  ///< seconds from now until the hit, the lead-in included

    explicit operator bool() const { return refusal == CastRefusal::None; }
};

/// A cast of the record that a replay could not make.
struct SkippedCast {
    RecordedCast cast;
    CastRefusal why{};
};

/// An obstacle on the player's side.
struct WallOrder {
    int row = 1;  ///< 1 to 3
    int column = 0;
    double hp = 0;
    double time = 15;  ///< seconds that it stands
};

/// A hero without soldiers who fights for 15 seconds.
struct MonsterOrder {
    int row = 1;
    int column = 0;
    std::string heroId;
    bool enemy = false;
    int teamPos = 0;  ///< under which the statistics count it; with 0 they don't
    // --- Factors on the hero's attributes
    double atk_p_coff = 1, def_p_coff = 1, def_m_coff = 1, hp_coff = 1;
    double atkjudge_coff = 1;  ///< crit, aegis, both their resistances, and hit
    double atk_params_coff = 1;
};

}  // namespace battle
