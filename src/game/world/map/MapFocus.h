#pragma once

#include "game/world/SWorldCommand.h"
#include "game/world/WorldMessages.h"

// Where the map goes when somebody sends the player there.

// --- From the city, the player enters the world first
void meshIdGoto(const MapPlace& place);
void marchGoto(const MarchQueueDataStruct& march);
/// To the nearest field of a `ResType`.
void autoCollectRes(const std::string& resType);

/// The nearest field of a `ResType`; without one the nearest of any kind, and (0, 0) when there is none.
MeshId getNearestResMeshId(const SWorldCommand::Cells& cells, const std::string& resType, MeshId from);
/// Where an army is at this time, on the server's clock.
MeshId placeOfMarch(const MarchQueueDataStruct& march, double now);
/// The part of the kingdom in which the cell lies: the server sends the map part by part.
struct MapArea {
    int x = 0, y = 0;
    friend bool operator==(MapArea, MapArea) = default;
};
MapArea getMeshIdAreaIndex(MeshId id);
