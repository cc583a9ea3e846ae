#pragma once

#include <map>
#include <string>

class CityView;
struct SoldierDataStruct;

/// Puts the parade ground on a new city map, and from then on has the map obey the orders to its figures.
void addCityTroops(CityView& map);
/// The parade ground of the intro story's city, with these soldiers. Its heroes obey `StartAttackMonster`.
void addStoryTroops(CityView& map, const std::map<std::string, SoldierDataStruct>& soldiers);
