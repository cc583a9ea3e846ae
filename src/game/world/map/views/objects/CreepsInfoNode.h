#pragma once

#include "engine/nodes/Activity.h"
#include "game/world/map/views/objects/MapObject.h"

class Label;

/// The plate of a monster: its level, its name, and a bar on which its health and the time that it stays take
/// turns.
class CreepsInfoNode : public MapObject {
public:
    CreepsInfoNode();
    void setOptions(const MapDataStruct& cell) override;

private:
    void refershInfo();
    void showHealth();
    void showTime();

    Label *level_, *name_, *text_;
    Node* fill_;
    TimerId countDown_ = 0;
    double hp_ = 0;  ///< in percent
    double endTime_ = 0;
};
