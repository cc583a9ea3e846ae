#pragma once

#include <map>
#include <string>

class CityView;
struct SoldierDataStruct;

/// The parade ground of the intro story's city, with these soldiers. Its heroes obey `StartAttackMonster`.
void addStoryTroops(CityView& map, const std::map<std::string, SoldierDataStruct>& soldiers);
