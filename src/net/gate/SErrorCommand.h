#pragma once

#include "net/gate/SCommandBase.h"

/// What the gate refuses, and how it ends a login: the account has been taken up elsewhere.
class SErrorCommand : public SCommandBase {
public:
    SErrorCommand();
};
