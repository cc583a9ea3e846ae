#pragma once

#include "game/cityfunctions/prison/HPrisonCommand.h"

/// What the prison gives the player now.
struct PrisonSummary {
    int capacity = 0;
    double executeTime = 0;  ///< seconds until a prisoner may be executed
    int highestLv = 0;       ///< of the prisoners
    /// A share, which screens show in per cent, for the highest prisoner. Only a prison of the top level
    /// gives it.
    double attackBonus = 0;
};
PrisonSummary summaryOf(const HPrisonCommand::Prison& prison, int lv);
