#pragma once

#include "engine/nodes/Node.h"
#include "game/world/WorldRecords.h"

#include <map>
#include <string>

/// The lines and figures of the marches on the map. It belongs to the map.
class MarchMgr {
public:
    struct Layers {
        std::map<March_Line_Type, Node*> lines;
        std::map<std::string, Node*, std::less<>> figures;  ///< by their kinds: "Ordinary", "Truck"
    };

    explicit MarchMgr(Layers layers) : layers_(std::move(layers)) {}

    /// Draws the march, or brings it up to date.
    void addMarch(const MarchDataStruct&) {}
    void removeMarch(const MarchDataStruct&) {}
    /// The map has moved: what of it is on the screen, in its own points.
    void update(const Rect&) {}

    /// The figure that walks there; nothing when the march has none.
    Node* getMarchActionById(const std::string&) const { return nullptr; }

private:
    Layers layers_;
};
