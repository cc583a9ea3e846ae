#pragma once

#include <string>

// What happens to the player's heroes, on `gEvent`. The store has the new values by then. The structs are
// spelled as the tables of tasks and tutorial name the events.

struct addNewHero {
    std::string id;
};
/// Also when experience was added and the level has stayed.
struct heroLvUp {
    std::string id;
};
/// One of the hero's own four skills has risen.
struct heroMaxSkillLvUp {
    std::string id;
};
struct heroLvUpStar {
    std::string id;
};
struct heroLvUpMilitary {
    std::string id;
};

using ADD_NEW_HERO = addNewHero;
using HERO_LVUP = heroLvUp;
using HERO_MAXSKILL_LVUP = heroMaxSkillLvUp;
using HERO_LVUP_STAR = heroLvUpStar;
using HERO_LVUP_MILITARY = heroLvUpMilitary;
