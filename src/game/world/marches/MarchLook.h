#pragma once

#include "game/world/marches/MarchRecords.h"

/// The figures that walk along the lines.
enum class MarchFigure {
    Ordinary,
    Senior,  ///< a large army of the player
    Truck,
    Investigation,
    CreepMarch,   ///< on the way to a monster
    CreepAttack,  ///< fights it
    LordGoHome,
    MassWalkAction,  ///< a rally that has set out
};

/// How the map shows a march.
struct MarchLook {
    March_Line_Type colour{};
    bool isOurs = false;  ///< the player or his guild has a part in it: its line is drawn along the whole way
    MarchFigure figure{};

    static MarchLook of(const MarchDataStruct& march);
};
