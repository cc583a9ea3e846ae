#pragma once

#include "net/gate/SCommandBase.h"

/// News of the gate for many features. Nothing of it is kept here.
class SManagerCommand : public SCommandBase {
public:
    SManagerCommand();
};
