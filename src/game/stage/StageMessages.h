#pragma once

#include "base/Data.h"
#include "ui/scenes/SceneMessages.h"

#include <cstdint>
#include <string>

/// What a battle begins with.
struct BattleStart {
    Data self_formation;
    Data enemy_formation;
    std::uint64_t seed = 0;
    bool isReplay = false;
    Data replayData;
    Data lord;  ///< the lords of both sides, under "1" and "2"
    std::string mapId;
    bool autoFightLock = false;
    Data extInfo;  ///< what the kind of battle needs besides
};

/// The battle scene stands: the stage fills it and begins.
struct EnterBattleStage {
    const BattleStart& start;
    int selfPos = 1;  ///< the player's side
};
/// Developers try formations: no guide, and nothing reaches the server.
struct IsDirectFight {
    using Answer = bool;
};
/// The player watches battles at double speed.
struct IsBattleFast {
    using Answer = bool;
};

/// The formations of the player's heroes.
struct FormationNor {};
/// The heroes who defend the city wall.
struct FormationDefence {};
