#pragma once

#include "engine/nodes/Node.h"

#include <string>

class BuildingBase;

/// What keeps the player out of a building; the default is nothing.
struct BuildingLock {
    bool isClosed = false;  ///< to everybody
    int lord_lv = 0;        ///< the lowest level that opens it
};

/// What tells of a building's level: the plate with an arrow when it can be raised, or a lock.
class BuildingSigns {
public:
    explicit BuildingSigns(BuildingBase& owner) : owner_(owner) {}

    /// As things are now.
    void refresh();
    /// It stands on the map, and has to go with the building.
    void removePlate();
    bool isLocked() const;
    /// Says what opens a locked building.
    void tellLock() const;

private:
    void showLock(bool locked);
    void showPlate(bool hidden);

    BuildingBase& owner_;
    Weak<Node> lock_, plate_;
    std::string plateShows_;
};
