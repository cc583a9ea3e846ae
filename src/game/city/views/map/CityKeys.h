#pragma once

class CityView;

/// Keys for whoever works on the city, on a desktop. The players' builds have none.
void addDeveloperKeys(CityView& map);
