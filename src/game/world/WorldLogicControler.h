#pragma once

#include "game/general/LogicControler.h"

/// The world's: knows besides what a tap on the map opens.
class WorldLogicControler : public LogicControler {
public:
    void registerLogicMsg() override;
};
