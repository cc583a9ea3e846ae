#pragma once

#include "game/cityfunctions/prison/HPrisonCommand.h"

/// What the prison gives the player now.
struct PrisonSummary {
    int capacity = 0;
    double executeTime = 0;  ///< seconds until a prisoner may be executed
    int highestLv = 0;       ///< of the prisoners
    double attackBonus = 0;  ///< a share, shown in per cent, for the highest prisoner; only the top level gives it
};
PrisonSummary summaryOf(const HPrisonCommand::Prison& prison, int lv);
