#pragma once

#include "net/gate/SCommandBase.h"

/// Items and currencies that come over the gate: gifts, and what the player has paid for.
class SItemCommand : public SCommandBase {
public:
    SItemCommand();
};
