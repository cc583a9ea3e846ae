#pragma once

#include <map>
#include <string>

/// What the lord's level adds to a hero, by the hero's stats: "atk_p", "def_p", "def_m", "hp" and "atk_m".
struct LordAtt {
    std::string heroId;
    using Answer = std::map<std::string, double>;
};
