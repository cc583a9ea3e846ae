#pragma once

class Scope;
class WorldMap;

/// Keys for whoever works on the world map, on a desktop. The players' builds have none.
void addDeveloperKeys(WorldMap& map, const Scope& shown);
