#pragma once

#include "game/general/LogicControler.h"

/// The city's second one: what the barracks show when the server trains soldiers.
class BarracksLogicControler : public LogicControler {
public:
    void registerLogicMsg() override;
};
