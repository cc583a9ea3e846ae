#pragma once

#include "core/tables/ConfigTable.h"

/// Speeds and times of marches: `worldRules["spd_monster"]`.
extern const ConfigTable<double> worldRules;
