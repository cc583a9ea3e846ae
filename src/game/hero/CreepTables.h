#pragma once

#include "base/Data.h"
#include "core/tables/ConfigTable.h"

// Wild soldiers ("C5_2"), their heroes ("CH3") and their skills ("SK2101_C1_4"), with the names that battles
// give to what they can.
extern const ConfigTable<Data> creeps;
extern const ConfigTable<Data> creepHeroes;
extern const ConfigTable<Data> creepSkills;
