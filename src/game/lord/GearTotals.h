#pragma once

#include "base/Words.h"
#include "game/lord/equip/EquipTables.h"

#include <map>
#include <string>
#include <vector>

/// What several pieces of the lord's do together: shares by the kind of target and by the effect's name, in
/// the order in which summaries list them.
using GearTotals = std::map<int, std::map<std::string, double>>;

void addEffects(GearTotals& totals, const std::vector<GearEffect>& effects);
/// "Army attack"
Words nameOfEffect(int target, const std::string& effect);
/// 0.05 is "5.0%".
std::string percentWithDecimal(double share);
