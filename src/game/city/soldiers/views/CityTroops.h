#pragma once

class CityView;

/// Puts the parade ground on a new city map, and from then on has the map obey the orders to its figures.
void addCityTroops(CityView& map);
