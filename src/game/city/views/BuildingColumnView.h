/*
 * A column with picture, level and optional effects of a building.
 */
#pragma once

#include "engine/nodes/Node.h"
#include "game/city/BuildingMessages.h"

class BuildingColumnView : public Node {
public:
    explicit BuildingColumnView(const BuildingColumn& building);
};
