#pragma once

#include "game/city/views/buildings/FloatBtn.h"

class Building;

/// Shortens a work without cost: asks the guild for help, or near the end finishes it.
class WorkBtn : public FloatBtn {
public:
    enum class Kind { Help, Free };

    WorkBtn(BuildingBase& building, Kind kind);

    Kind kind() const { return kind_; }
    void press() const;

private:
    Building& building_;
    Kind kind_;
};
