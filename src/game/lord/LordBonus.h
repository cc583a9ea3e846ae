#pragma once

/// What a piece of the lord's gear adds to him.
struct LordBonus {
    double t_attack = 0;
    double t_wisdom = 0;
    double t_def = 0;
    double t_hp = 0;
};

/// The four with their names, in the order in which screens list them.
struct LordAttribute {
    const char* name;  ///< a text key
    double LordBonus::*value;
};
inline constexpr LordAttribute lordAttributes[] = {
    {"boss_attack", &LordBonus::t_attack},
    {"boss_wisdom", &LordBonus::t_wisdom},
    {"boss_def", &LordBonus::t_def},
    {"boss_hp", &LordBonus::t_hp},
};
