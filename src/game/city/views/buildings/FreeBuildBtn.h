#pragma once

#include "game/city/views/buildings/FloatBtn.h"

class Building;

/// Ends a work that has not long to go, for free.
class FreeBuildBtn : public FloatBtn {
public:
    explicit FreeBuildBtn(BuildingBase& building);

    void press() const;

private:
    const Building& building_;
};
