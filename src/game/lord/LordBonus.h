#pragma once

/// What a piece of the lord's gear adds to him.
struct LordBonus {
    double t_attack = 0;
    double t_wisdom = 0;
    double t_def = 0;
    double t_hp = 0;
};
