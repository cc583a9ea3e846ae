#pragma once

#include "game/stage/BattleMessages.h"

#include <optional>
#include <string>
#include <vector>

class Data;

// What has to be done with a record before its battle can begin.

/// Nothing, and a prompt, for a record that can't be fought.
std::optional<BattleData> readBattleData(const Data& json);
/// The sheets of all who fight and of the map, and the heroes' portraits.
std::vector<std::string> resourcesOf(const battle::BattleRecord& record, const std::string& mapId);
