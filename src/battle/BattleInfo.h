#pragma once

// What a battle answers when it is asked about its teams and figures. Texts and pointers are good for as
// long as the battle lives.

#include "battle/BattleEnums.h"
#include "battle/tables/Attributes.h"

#include <string_view>
#include <vector>

namespace battle {

struct TeamRecord;

struct TeamInfo {
    TeamNo no = 0;
    TeamKind kind{};
    bool enemy = false;  ///< not of the player's side
    /// The camp and the team's entry in its list, with stars, rank and drops; 0 and null for a wall or
    /// monster.
    int camp = 0;
    const TeamRecord* record = nullptr;
    std::string_view teamId;  ///< names it in casts
    std::string_view heroId;  ///< empty for a team that never had a hero
    int soldierType = 1;      ///< names the sound of its steps
    Cell cell;
    TEAM_DIRECTION direction{};
    TEAM_STATES state{};
    bool removed = false;
    FigureNo hero = 0;               ///< 0 once he is dead
    std::vector<FigureNo> soldiers;  ///< the living ones
    double hp = 0, maxHp = 0;        ///< the hero's, or the wall's
    double anger = 0;
    bool silenced = false;
    bool readyToCast = false;  ///< a cast by hand would need nothing more than a target
};

struct FigureInfo {
    FigureNo no = 0;
    TeamNo team = 0;
    std::string_view id;  ///< as the record names it: "H15", "S2", "C1_1"
    bool isHero = false;
    int slot = 0;
    double hp = 0, maxHp = 0;  ///< `hp` can exceed `maxHp`, and `maxHp` can be 0
    Trajectory tra{};
    int soldierType = 0;  ///< 1 to 5; 0 for a hero
    bool removed = false;
};

}  // namespace battle
