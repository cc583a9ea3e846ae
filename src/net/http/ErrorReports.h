#pragma once

#include "base/Scope.h"

/// What the log calls an error goes to the game server, each once.
class ErrorReports {
public:
    ErrorReports();

private:
    Scope scope_;
};
