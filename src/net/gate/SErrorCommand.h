#pragma once

#include "net/gate/SCommandBase.h"

/// Handles the gate's refusals, and the forced logout when the account logs in elsewhere.
class SErrorCommand : public SCommandBase {
public:
    SErrorCommand();
};
