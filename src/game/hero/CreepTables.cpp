/*
 * Defines the three creep tables, whose rows stay untyped Data.
 */
#include "game/hero/CreepTables.h"

const ConfigTable<Data> creeps{"creeps"};
const ConfigTable<Data> creepHeroes{"creeps_hero"};
const ConfigTable<Data> creepSkills{"skill_creeps"};
