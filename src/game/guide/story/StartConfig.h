#pragma once

#include "base/Data.h"
#include "game/army/ArmyRecords.h"

#include <map>
#include <string>

/// The city of the intro story: a login's answer that is shipped with the client.
namespace startConfig {

/// The answer's basic info.
const Data& info();
/// Those who stand on its parade ground, by their kinds.
std::map<std::string, SoldierDataStruct> soldiers();

}  // namespace startConfig
