#pragma once

#include "base/Scope.h"
#include "core/Services.h"

/// All that belongs to one login: nothing of one account reaches the next. Coming back to the login screen
/// ends the old session and makes a new one.
class Session {
public:
    Session();

private:
    Services services_;
    Scope scope_;
};
