#pragma once

#include "base/Scope.h"

/// Sends the errors in the log to the game server, each text once.
class ErrorReports {
public:
    ErrorReports();

private:
    Scope scope_;
};
