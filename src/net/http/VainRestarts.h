#pragma once

#include "base/Data.h"

#include <string>

/// Requests for whose sake the player has started the game again, and which the server has not answered
/// since. Another restart would not help, so he goes on without what they bring. Kept on the device.
class VainRestarts {
public:
    VainRestarts();

    /// Notes a request that lacks its answer. Returns false if an earlier session had noted it: no restart
    /// helps.
    bool mayHelp(const std::string& action);
    void noteAnswer(const std::string& action);

private:
    Data lost_;  ///< by action, whether an earlier session has lost it too
};
